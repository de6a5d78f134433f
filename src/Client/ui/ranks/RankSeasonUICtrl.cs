/// <summary>Welcomes the player to a new season.</summary>
[Window(Layer.eFront, Template = "MainUI/newseason/seasonuipanel")]
public sealed class RankSeasonUICtrl : MediatorCtrlBase
{
    const int Effect = 10008054;

    public Text Title_Text, Rank_Text, Desc_Text;
    public ButtonCtrl Button_Sure;

    GameObject? mEffectObj;

    protected override void OnInit() => Button_Sure.onClick = Leave;

    protected override void OnOpen() => mEffectObj = GameLogic.PlayUIEffect(Effect, Transform, mEffectObj);

    protected override void OnLanguageChange()
    {
        int SeasonNum = LocalSave.Instance.RankSeasonNum;
        Title_Text.Value = Tell("第{0}赛季", SeasonNum);
        Rank_Text.Value = SeasonNum.ToString();
        Desc_Text.Value = Tell("欢迎来到第{0}赛季！快来查看赛季奖励吧~", SeasonNum);
    }
}
