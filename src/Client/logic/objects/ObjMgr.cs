namespace ClientLogic.GameCommon;

/// <summary>Numbers the objects that the client makes itself; the server's ids are lower.</summary>
public static class ObjMgr
{
    const uint MIN_OBJ_ID = 0xF0000000;
    static uint NewIDIndex = MIN_OBJ_ID;

    public static uint NewObjID()
    {
        var id = System.Math.Max(NewIDIndex, MIN_OBJ_ID); // it starts over after the highest
        NewIDIndex = id + 1;
        return id;
    }

    public static bool IsClientObjID(uint obj_id) => obj_id is >= MIN_OBJ_ID and < uint.MaxValue;
}
