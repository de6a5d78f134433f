// The signs that lead out of a won room.
public sealed partial class GuideManager
{
    GameObject? currentobj;

    public void LoadGuideObj()
    {
        RemoveLastGuide();
        if (ResourceManager.Load<GameObject>("Game/Map/Guide/GuideArrow") is not { } template) return;
        // first the place, then the signs: rooms are longer than their plan
        currentobj = new GameObject("Exits");
        GameLogic.Release.Mode.RoomGenerate?.AddGuildToMap(currentobj);
        template.Instantiate(currentobj.Transform);
    }

    public void RemoveLastGuide()
    {
        if (currentobj) currentobj.Destroy();
        currentobj = null;
    }
}
