namespace ClientLogic.GameCommon;

/// <summary>Numbers the objects of battles.</summary>
public static class ObjMgr
{
    static uint last = 0xEFFFFFFF;
    public static uint NewObjID() => ++last;
}
