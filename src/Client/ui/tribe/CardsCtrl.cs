using System.Collections.Generic;

/// <summary>All talents side by side, the player's or another one's, and a word about the next level of each.</summary>
public sealed class CardsCtrl : Component
{
    const float TipsBelow = 145;

    /// <summary>The template of a card.</summary>
    public string cell = "UIPanel/CardUI/CardOne";
    public Transform cardContent;
    public GameObject tipsparent;
    public Text tipstitle, tipsDesc;
    public ButtonCtrl tipsCloseBtn;

    readonly List<CardOneCtrl> mCardList = new();

    protected override void Awake() => tipsCloseBtn.onClick = () => tipsparent.Active = false;

    public void Open(List<LocalSave.CardOne> cards, bool other)
    {
        tipsparent.Active = false;
        while (mCardList.Count < cards.Count)
        {
            var card = CInstance<UIResourceCreator>.Instance.Get<CardOneCtrl>(cell, cardContent);
            card.GameObject.Name = cards[mCardList.Count].CardID.ToString();
            card.tipsBtn.onClick = () => OpenTips(card);
            mCardList.Add(card);
        }
        for (int i = 0; i < cards.Count; i++) mCardList[i].InitCard(cards[i], other);
    }

    /// <param name="learned">The card that has just grown, -1 for none.</param>
    public void UpdateAllCard(int learned)
    {
        foreach (var card in mCardList)
        {
            if (card.carddata.CardID == learned) card.OnPlayEffect();
            card.UpdateUI();
        }
    }

    void OpenTips(CardOneCtrl cell)
    {
        var card = cell.carddata;
        tipsparent.Active = true;
        tipstitle.Value = Tell("天赋名称" + card.CardID);
        string next = card.IsMaxLevel ? Tell("天赋技能_达到最大等级") : Tell("天赋技能_下一级", card.level + 1, Tell("天赋描述" + card.CardID, card.GetNextDesc()).Replace('\n', ' '));
        tipsDesc.Value = card.level > 0 ? Tell("天赋详情" + card.CardID, card.GetCurrentDesc()) + "\n" + next
            : Tell("天赋详情" + card.CardID, card.GetNextDesc()) + "\n" + Tell("需要的总点数", card.data!.LevelNeed);
        tipsparent.Transform.Position = tipsparent.Transform.Position with { Y = cell.Transform.Position.Y - TipsBelow };
    }
}
