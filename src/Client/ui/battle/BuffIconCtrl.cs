/// <summary>The icons of what an entity suffers from, beside its bar.</summary>
public partial class BuffIconCtrl : Component
{
    public void AddUIBuffEffect(string attribute) => Later();
    public void RemoveUIBuffEffect(string attribute) => Later();
}
