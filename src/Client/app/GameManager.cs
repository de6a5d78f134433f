using Com.Base;

namespace Com.Manager
{
    public sealed partial class GameManager : BaseManager
    {
        bool canSteer = true;
        public bool IsJobEnable { get; private set; } = true;

        /// <summary>How far the battle's room is.</summary>
        public RoomState RoomState { get; private set; }
        public void SetRoomState(RoomState state) => RoomState = state;
        public void SetRunning() => RoomState = RoomState.Runing;

        public GameObject? MoveJoy => GameLogic.Release.Mode.GetMoveJoy();

        public void StartGame()
        {
            RoomState = RoomState.Wait;     // until the hero has landed
            IsJobEnable = canSteer = true;
            UpdateJoy();
        }
        public void EndGame()
        {
            if (CameraControlM.Instance) CameraControlM.Instance.CameraPositionZero();
            RemoveJoy();
        }
        public void RemoveJoy()
        {
            if (MoveJoy) MoveJoy.Destroy();
        }

        public void ShowJoy(bool show)
        {
            Debug.LogFormat("ShowJoy:{0}", show);
            if (MoveJoy) MoveJoy.Active = show;
        }

        /// <summary>Switches the player's control of the hero.</summary>
        public void JoyEnable(bool enable)
        {
            canSteer = enable;
            UpdateJoy();
        }

        /// <summary>Under a window he stands, whatever else happens.</summary>
        public void UpdateJoy()
        {
            bool enable = canSteer && !WindowUI.CoversRun;
            if (enable == IsJobEnable) return;
            IsJobEnable = enable;
            if (!GameLogic.Self) return;
            EntityHero hero = GameLogic.Self;
            if (enable)
            {
                hero.m_MoveCtrl.RegisterJoyEvent();
                hero.m_AttackCtrl.RegisterJoyEvent();
            }
            else
            {
                hero.m_MoveCtrl.RemoveJoyEvent();
                hero.m_AttackCtrl.RemoveJoyEvent();
                hero.m_MoveCtrl.OnMoveEnd();
                hero.m_AttackCtrl.OnMoveEnd();
            }
            ShowJoy(enable);
        }

        public void DeInit()
        {
            GameLogic.SetGameState(EGameState.Over);
            GameLogic.Release.Release();
        }
        public void Release() { }

        /// <summary>What scripts have chosen for the next run.</summary>
        public (int talentId, int skillId, int sickId) HeirChoose { get; private set; }
        public void SaveHeirChooseData(int talentId, int skillId, int sickId) => HeirChoose = (talentId, skillId, sickId);
    }
}

public enum RoomState { Invalid, Wait, Runing, Throughing, Boss, Over }
