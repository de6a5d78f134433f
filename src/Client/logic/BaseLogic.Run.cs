using ClientLogic.Data;

namespace ClientLogic.Logic;

public partial class BaseLogic
{
    /// <summary>Keeps a number in the player's place on the server.</summary>
    public void UpdateCustomData(int type, int value, bool reset) => Later();
    public void Game_IsAllowGetOblation(bool is_get) => Later();
    public PlayerDBVipBox GetVipBox() => Later(new PlayerDBVipBox());
}
