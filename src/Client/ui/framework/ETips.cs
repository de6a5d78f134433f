/// <summary>Short messages; the name is the id of the text.</summary>
public enum ETips
{
    Tips_ScoreNotEnough = 9, Tips_EquipMaterialNotEnough = 10,
    Tips_GoldNotEnough = 1000, Tips_DiamondNotEnough, Tips_KeyNotEnough, Tips_PurchaseSuccess, Tips_StageDiscountChange,
    Tips_DiamondNotEnoughBuy, Tips_GameCenter_Login, Tips_ShopNotReady, Tips_MailAlreadyGot = 1010, Tips_BlackShopBuy = 1020,
    Tips_AlreadyBuy = 2001,
    Tips_NetError = 3001, Tips_NetReconnect, Tips_AdNotReady, Tips_SameEquipWeared, Tips_NeedNet, Tips_CombineError,
}
