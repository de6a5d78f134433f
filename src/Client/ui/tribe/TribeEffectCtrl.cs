using System.Collections.Generic;

/// <summary>Five signs before a building that has just grown, with the levels' numbers: as many burn as its level goes beyond the last five.</summary>
public sealed class TribeEffectCtrl : Component
{
    const int Light = 10008024, AllLights = 10008025;

    /// <summary>Each with what burns on it as its child.</summary>
    public List<RectTransform> ItemList;

    const float Shine = 5;

    int mBuildType;
    bool shines;

    public static bool HasLights(int building) => building is Building.Hearth or (>= Building.WoodHut and <= Building.Forge);

    int Level => LocalSave.Instance.GetBuildData(mBuildType).Level;

    public void Init(int id)
    {
        mBuildType = id;
        ShowEffect(false);
    }

    public void ShowEffect(bool all)
    {
        for (int i = 0; i < ItemList.Count; i++)
        {
            ItemList[i].GameObject.Active = shines;
            ItemList[i].GetChild(0).GameObject.Active = all || i < Level % ItemList.Count;
            ItemList[i].GetComponentInChildren<Text>()!.Value = $"{(Level - 1) / ItemList.Count * ItemList.Count + i + 1}";
        }
    }

    /// <summary>The building has grown. Every fifth time the player watches all of them burn, unless a window hides it.</summary>
    public void Celebrate()
    {
        bool all = Level % ItemList.Count == 0 && !WindowUI.IsWindowOpened(WindowID.WindowID_TribeInfo);
        shines = true;
        new Tween().Wait(all ? Shine + 2 : Shine).Call(() =>
        {
            shines = false;
            if (this) ShowEffect(false);
        }).Real();
        WindowUI.ShowMask(true);
        ShowEffect(all);
        GameLogic.PlayUIEffect(Light, ItemList[(Level + ItemList.Count - 1) % ItemList.Count], null);
        var show = new Tween().Real();
        if (all) show.Wait(2).Call(() => GameLogic.PlayUIEffect(AllLights, Transform, null)).Wait(3).Call(() => ShowEffect(false)).Wait(2);
        else show.Wait(.3f);
        show.Call(() =>
        {
            WindowUI.ShowMask(false);
            Announce(mBuildType);
        });
    }

    public static void Announce(int building) => WindowUI.ShowInTurn(WindowID.WindowID_BuildSuccess, () => new BuildSuccessProxy(new() { mBuildType = building }));
}
