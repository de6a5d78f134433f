using System.Collections.Generic;

/// <summary>The talents that the Old Tree teaches.</summary>
public sealed class TribeCardCtrl : TribeBaseCtrl
{
    public CardsCtrl mCards;
    public Text Talent_Info, TalentKeyNum;
    public ButtonCtrl ReSet_Button;

    /// <summary>The cards that are nothing new.</summary>
    readonly HashSet<int> known = new();

    protected override void OnInit() => ReSet_Button.onClick = () => WindowUI.ShowWindow(WindowID.WindowID_Card);

    protected override void OnOpen()
    {
        foreach (var card in Save.GetWearCards()) known.Add(card.CardID);
        mCards.Open(Save.GetCardsList(), false);
    }

    void UpdateTalentInfo()
    {
        int learned = Save.GetCardTotalLevel();
        Talent_Info.Value = Tell("已分配天赋总点数") + Tell("：") + learned;
        TalentKeyNum.Value = Save.userInfo.Show_TalentKey.ToString();
    }

    public override void OnHandleNotification(Notification notification)
    {
        switch (notification.Name)
        {
            case Reset_Talent_OnCall:
                mCards.UpdateAllCard(-1);
                break;
            case Add_Talent_Point_OnCall when notification.Body is int card:
                mCards.UpdateAllCard(card);
                if (Save.Card_Have(card) && known.Add(card)) Celebrate(card);
                break;
            case PUB_UI_UPDATE_CURRENCY: mCards.UpdateAllCard(-1); break;
            default: return;
        }
        UpdateTalentInfo();
    }

    static void Celebrate(int card) => WindowUI.ShowWindow(WindowID.WindowID_CardLevelUp, new CardLevelUpProxy(Save.GetCardByID(card)!));

    protected override void OnLanguageChange()
    {
        mCards.UpdateAllCard(-1);
        UpdateTalentInfo();
    }
}
