using ClientLogic.NetPacket;

namespace ClientLogic.Logic;

/// <summary>Items, equipment and other players' data.</summary>
public partial class ItemLogic
{
    /// <summary>The last one the server sent.</summary>
    public PDOtherPlayerInfoResult OtherPlayer = new();
}
