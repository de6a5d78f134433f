using System.Collections.Generic;
using System.Globalization;
using TableTool;

// The gods whom the hero follows, and what lies on him for some rooms.
public partial class BattleLevelUICtrl
{
    public Transform CursesTran, GodIconTran;
    public CursesItemctrl CursesItem;
    public GameObject GodIconItem;

    readonly Dictionary<int, CursesItemctrl> mCursesDict = new();
    readonly Dictionary<int, GameObject> mGodIconDict = new();
    Tween? seq, seq2;

    void updateCursesNum()
    {
        var curses = new List<(int Skill, int Left)>();
        foreach (var (skill, passed) in Memory.specskillids)
            if (LocalModelManager.Instance.Skill_skill.GetBeanById(skill) is { SkillType: CardSource.Wizard, CondRoomNum: > 0 } row) curses.Add((skill, row.CondRoomNum - passed));
        curses.Sort((a, b) => b.Left.CompareTo(a.Left));

        var over = new List<int>(mCursesDict.Keys);
        over.RemoveAll(skill => curses.Exists(curse => curse.Skill == skill));
        for (int i = over.Count - 1; i >= 0; i--)
        {
            if (mCursesDict.Remove(over[i], out var icon) && icon) icon.onClose(i == over.Count - 1);
        }
        seq?.Kill();
        if (over.Count > 0)
        {
            seq2?.Kill();
            seq2 = new Tween().Wait(1).Call(() => Announce(over));
            seq = new Tween().Wait(1.5f).Call(() => ShowCurses(curses));
        }
        else ShowCurses(curses);
    }

    /// <summary>What has become of a curse.</summary>
    static void Announce(List<int> over)
    {
        foreach (int skill in over)
            if (Memory.specskillidsnew.Remove(skill, out int after))
                CInstance<TipsManager>.Instance.ShowSkill(after, skill == over[0]);
    }

    void ShowCurses(List<(int Skill, int Left)> curses)
    {
        foreach (var icon in mCursesDict.Values) if (icon) icon.GameObject.Destroy();
        mCursesDict.Clear();
        foreach (var (skill, left) in curses)
        {
            var icon = CursesItem.GameObject.Instantiate(CursesTran).GetComponent<CursesItemctrl>()!;
            icon.GameObject.Active = true;
            icon.Init(skill, left);
            mCursesDict.Add(skill, icon);
        }
    }

    void UpdateGodList()
    {
        if (!Hero) return;
        float more = (float)GameLogic.SelfAttribute.GodNumDmgPercent.Value * 100;
        foreach (int god in Hero.GodList)
        {
            if (!mGodIconDict.TryGetValue(god, out var icon))
            {
                mGodIconDict.Add(god, icon = GodIconItem.Instantiate(GodIconTran));
                icon.Active = true;
                icon.GetComponentInChildren<ButtonCtrl>()!.onClick = () => Rest(god);
                if (LocalModelManager.Instance.RoomConfig.GetRoomIcon(god) is { Length: > 0 } name)
                    icon.Transform.Find("Icon")!.GetComponent<Image>()!.Sprite = SpriteManager.GetUICommon(name);
            }
            icon.Transform.Find("damage")!.GetComponent<Text>()!.Value = more > 0 ? more.ToString("G7", CultureInfo.InvariantCulture) + "%" : "";
        }
    }

    void CloseRows()
    {
        seq?.Kill();
        seq2?.Kill();
        foreach (var icon in mCursesDict.Values) if (icon) icon.GameObject.Destroy();
        foreach (var icon in mGodIconDict.Values) if (icon) icon.Destroy();
        mCursesDict.Clear();
        mGodIconDict.Clear();
    }
}
