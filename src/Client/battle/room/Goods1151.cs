using System.Collections.Generic;
using Com.Core;
using Jix.Util;

/// <summary>One of a pair of doors that lead to each other.</summary>
public sealed class Goods1151 : GoodsBase
{
    public enum DoorState { eNormal, eThrough }

    /// <summary>The doors of the room.</summary>
    public static Door1151? DoorData { get; set; }

    DoorState state;
    public void SetState(DoorState value) => state = value;

    protected override void StartInit()
    {
        base.StartInit();
        (DoorData ??= new()).AddDoor(this);
    }

    // it rests in a won room: on the way to the gate nobody wants to be sent back
    public override void ChildTriggerEnter(GameObject o) { if (state == DoorState.eNormal && HeroOf(o) is { } hero) DoorData?.GotoDoor(this, hero); }
    public override void ChildTriggetExit(GameObject o) { if (state == DoorState.eThrough && HeroOf(o) != null) state = DoorState.eNormal; }

    /// <summary>Knows which doors belong together, and takes the hero through.</summary>
    public sealed class Door1151
    {
        readonly List<Goods1151> Doors = new();
        readonly ActionBasic action = new();

        public Door1151() => GameLogic.Release.Mode.OnGotoNextRoom += OnGotoNextRoom;

        public void AddDoor(Goods1151 door)
        {
            Doors.Add(door);
            action.DeInit();
            action.Init(false);
        }

        public Goods1151? GetOtherDoor(Goods1151 door) => Doors.Find(d => d != door) ?? (Doors.Count > 0 ? Doors[0] : null);

        public void GotoDoor(Goods1151 door, EntityHero hero)
        {
            GameLogic.PlayEffect(3200001, door.Transform.Position);
            hero.ShowEntity(false);
            Facade.GameMgr.JoyEnable(false);
            Goods1151? other = GetOtherDoor(door);
            if (!other)
            {
                Debug.LogWarning(Utils.FormatString("otherDoor is null:{0}", door.ClassID));
                other = door;
            }
            other.SetState(DoorState.eThrough);
            Vector3 place = other.Transform.Position;
            action.AddActionWaitDelegate(0.4f, () => hero.SetPosition(place));
            action.AddActionWaitDelegate(0.5f, () => GameLogic.PlayEffect(3200001, place));
            action.AddActionWaitDelegate(0.1f, () =>
            {
                hero.ShowEntity(true);
                Facade.GameMgr.JoyEnable(true);
            });
        }

        void OnGotoNextRoom(RoomGenerateBase.Room room) => Clear();
        public void Clear()
        {
            Doors.Clear();
            action.DeInit();
        }
        public void DeInit()
        {
            Clear();
            GameLogic.Release.Mode.OnGotoNextRoom -= OnGotoNextRoom;
        }
    }
}
