using ClientLogic.NetPacket;

namespace ClientLogic.Logic;

/// <summary>Items, equipment and other players' data.</summary>
public sealed partial class ItemLogic(LogicClient client) : ClientLogicBase(client)
{
    public static int GetLogicType() => 2;

    /// <summary>The last one the server sent.</summary>
    public PDOtherPlayerInfoResult OtherPlayer = new();
}
