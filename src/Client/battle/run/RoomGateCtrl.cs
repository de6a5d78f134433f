using System;
using Jix.Util;
using TableTool;

/// <summary>The picture of a door: open or shut, with the glow of an open one.</summary>
public sealed class RoomGateCtrl : Component
{
    public SpriteRenderer? gata1;
    GameObject? open;
    bool made;

    public void OpenDoor(bool value, bool isUp, bool isLeft, bool isRight)
    {
        if (!gata1) return;
        if (!made) CreateEffect(isLeft ? 90 : isRight ? -90 : 0);
        gata1!.Sprite = SpriteManager.GetMap((value ? "gateopen" : "gateclose") + (isUp ? "" : "2"));
        if (open) open!.Active = value;
    }

    void CreateEffect(float turn)
    {
        made = true;
        gata1!.SortingOrder = 1000;
        string path = Utils.FormatString("Game/Map/DoorEffect/dooreffect{0:D2}", LocalModelManager.Instance.Stage_Level_stagechapter.GetStyleID());
        if (Resources.Load<GameObject>(path) is not { } template)
        {
            Debug.LogWarningFormat("DoorEffect is null path:{0}", path);
            return;
        }
        open = template.Instantiate(gata1.Transform);
        open.Active = false;
        open.Transform.LocalEulerAngles = new(0, 0, turn);
    }
}
