using Jix.Util;

/// <summary>Time and scores of a two-player defence. Who leads is marked.</summary>
public sealed class BattleMatchDefenceTime_ConditionCtrl : Component
{
    const float Leading = 1.35f, Pulse = 1.5f;

    public Text? Text_Time, Text_Me_Name, Text_Me_Score, Text_Other_Name, Text_Other_Score;
    public RectTransform Progress_BG;
    public RectTransform? Progress_Me, Progress_Other, Progress_Light;
    public BattleMatchDefenceTime_InfoCtrl? mInfoCtrl;

    float allwidth, height;
    int score_me, score_other;
    Text? t_name;
    Tween? seq_name;

    protected override void Awake()
    {
        allwidth = Progress_BG.Rect.Width;
        height = Progress_Me ? Progress_Me.Rect.Height : 0;
        update_progress();
    }

    static void Write(Text? text, string value) { if (text) text.Value = value; }
    static void WriteName(Text? text, string name) { if (text) text.Plain = name; }

    public void SetTime(int time) => Write(Text_Time, Utils.FormatString("{0:D2}:{1:D2}", time / 60, time % 60));
    public void SetMeName(string name) => WriteName(Text_Me_Name, name);
    public void SetOtherName(string name) => WriteName(Text_Other_Name, name);
    public void SetMeScore(int value)
    {
        Write(Text_Me_Score, (score_me = value).ToString());
        update_progress();
    }
    public void SetOtherScore(int value)
    {
        Write(Text_Other_Score, (score_other = value).ToString());
        update_progress();
    }
    /// <summary>When both are level, both have won.</summary>
    public bool isWin() => score_me >= score_other;
    public void ShowInfo(string eventname, object? body) { if (mInfoCtrl) mInfoCtrl.ShowInfo(eventname, body); }

    void update_progress()
    {
        if (!Progress_Me || !Progress_Other || !Progress_Light) return;
        long all = (long)score_me + score_other;
        float mine = all == 0 ? allwidth / 2 : allwidth * score_me / all;
        Progress_Me.SizeDelta = new(mine, height);
        Progress_Other.SizeDelta = new(allwidth - mine, height);
        Progress_Light.AnchoredPosition = new(mine - allwidth / 2, 0);
        if (score_other != 0) Mark(score_me == score_other ? null : score_me > score_other ? Text_Me_Name : Text_Other_Name);
    }

    void Mark(Text? leader)
    {
        if (leader == t_name) return;
        KillSeq();
        if (t_name) (t_name.Transform.LocalScale, t_name.Transform.EulerAngles) = (Vector3.One, Vector3.Zero);
        t_name = leader;
        if (!leader) return;
        leader.Transform.LocalScale = new(Leading);
        seq_name = leader.Transform.ScaleTo(new(Pulse), .1f).With(leader.Transform.ShakeRotation(5, .1f)).Ease(Ease.OutQuad).Loop(true).Real();
    }

    public void KillSeq() => seq_name?.Kill();
    protected override void OnDestroy() => KillSeq();
}

/// <summary>What the other player has just done.</summary>
public sealed class BattleMatchDefenceTime_InfoCtrl : Component
{
    const string Clip = "Card_InfoShow";
    const float Shown = 3;

    public Animation ani;
    public Text Text_Content;
    public Image Image_Icon;
    Tween? seq;

    protected override void Awake() => ani.GameObject.Active = false;

    public void ShowInfo(string eventname, object? body)
    {
        ani.GameObject.Active = true;
        show(true);
        bool learned = eventname == MatchDefenceTime_other_learn_skill;
        Image_Icon.GameObject.Active = learned;
        Text_Content.Value = Tell(eventname switch
        {
            MatchDefenceTime_other_learn_skill => "学习了",
            MatchDefenceTime_other_dead => "死了",
            MatchDefenceTime_other_lost => "掉线了",
            _ => "复活了",
        });
        float icon = 0;
        if (learned)
        {
            Image_Icon.Sprite = SpriteManager.GetSkillIconByID(body as int? ?? 0);
            icon = Image_Icon.RectTransform.Rect.Width;
            Image_Icon.RectTransform.AnchoredPosition = new(Text_Content.PreferredWidth / 2, 0);
        }
        Text_Content.RectTransform.AnchoredPosition = new(-icon / 2, 0);
        KillSequence();
        seq = new Tween().Wait(Shown).Call(() => show(false));
    }

    public void show(bool value)
    {
        ani.Play(Clip);
        if (ani[Clip] is not { } state) return;
        (state.Time, state.Speed) = value ? (0, 1) : (state.Length, -1);
    }
    public void KillSequence() => seq?.Kill();
    protected override void OnDestroy() => KillSequence();
}

/// <summary>The seconds until the hero rises again.</summary>
public sealed class BattleMatchDefenceTime_DeadCtrl : Component
{
    public GameObject child;
    public Text Text_DeadContent, Text_DeadTime;
    int mCurrentTime;
    Tween? seq;

    public void Show(bool value) => child.Active = value;
    public void SetTime(int time) => Text_DeadTime.Value = time.ToString();
    public void SetTime(int time, System.Action callback)
    {
        KillSequence();
        SetTime(mCurrentTime = time);
        seq = new Tween().Wait(1).Call(() =>
        {
            if (--mCurrentTime > 0)
            {
                SetTime(mCurrentTime);
                return;
            }
            KillSequence();
            callback();
            Show(false);
        }).Loop().Real();
    }
    public void KillSequence() => seq?.Kill();
    public void OnLanguageChange() => Text_DeadContent.Value = Tell("复活倒计时");
}
