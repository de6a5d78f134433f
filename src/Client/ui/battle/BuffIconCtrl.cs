/// <summary>The icons of what ails an entity, on its bar.</summary>
public sealed partial class BuffIconCtrl : Component
{
    public void AddUIBuffEffect(string attribute) => Later();
    public void RemoveUIBuffEffect(string attribute) => Later();
}
