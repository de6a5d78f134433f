/// <summary>The tables of one battle's room events.</summary>
public sealed partial class GameFormManager
{
    public void InitData() => Later();
    public void Release() => Later();
}
