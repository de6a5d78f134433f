// The signs that lead out of a won room.
public sealed partial class GuideManager
{
    GameObject? currentobj;

    public void LoadGuideObj()
    {
        RemoveLastGuide();
        if (ResourceManager.Load<GameObject>("Game/Map/Guide/GuideArrow") is not { } template) return;
        currentobj = template.Instantiate();
        GameLogic.Release.Mode.RoomGenerate?.AddGuildToMap(currentobj);
    }

    public void RemoveLastGuide()
    {
        if (currentobj) currentobj.Destroy();
        currentobj = null;
    }
}
