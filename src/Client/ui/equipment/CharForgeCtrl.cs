using System;

/// <summary>The forge on the hero's page, as soon as it stands: the same panels as in the camp.</summary>
public sealed class CharForgeCtrl : TribeTabsCtrl
{
    const float TabsWidth = 610;

    public Toggle Role_Btn, Equip_Btn, starUp_Btn, Gem_Btn, Forge_Btn;
    public RedNodeCtrl ForgeRed;

    /// <summary>One of its tabs was chosen.</summary>
    public Action? onShown { get; set; }

    static LocalSave Save => LocalSave.Instance;

    protected override void OnInit()
    {
        base.OnInit();
        OnForge(Forge_Btn, Gem_Btn);
        mBuildType = Building.Forge;
    }

    protected override void OnOpen()
    {
        int level = Save.GetBuildData(Building.Forge).Level;
        foreach (var tab in new[] { Gem_Btn, All_Btn, Build_Btn }) tab.GameObject.Active = level > 0;
        Forge_Btn.GameObject.Active = HasAnvil;
        FitTabs([Role_Btn, Equip_Btn, starUp_Btn, Gem_Btn, Forge_Btn, All_Btn, Build_Btn], TabsWidth);
        ForgeRed.Warn(Save.HasGift(Building.Forge));
    }

    protected override void OnShown() => onShown?.Invoke();
}
