using System;
using System.Collections.Generic;
using ClientLogic.GameCommon;
using static ClientLogic.GameCommon.CUSTOM_DATA_LIST_DEFINE;

// Windows register their own controls as the steps of a guide; one step at a time is lit, and only it can be touched.
public sealed partial class GuideManager
{
    /// <summary>A step: what to touch, what the touch does, and the windows that stay open meanwhile.</summary>
    public sealed class GuideData
    {
        public int index;
        public RectTransform? t;
        public Action? action;
        List<WindowID>? winIDs;

        public List<WindowID> GetWinIDs() => winIDs ??= new();
        public void AddWinID(WindowID id) { if (!GetWinIDs().Contains(id)) winIDs!.Add(id); }
        public override string ToString() => $"index:{index},t:{(t ? t.Name : "")}";
    }

    /// <summary>One feature's guide. How far it is follows the account.</summary>
    public abstract class GuideUIBase(CUSTOM_DATA_LIST_DEFINE slot, int guidecount)
    {
        const int NotStarted = 0, Started = 1, Guiding = 2, Done = 3;

        readonly Dictionary<int, GuideData> mGuideList = new();
        GuideOneCtrl? mGuideOneCtrl;
        bool left;

        /// <summary>0 not started, 1 started, 2 guiding, 3 done.</summary>
        public int process
        {
            get => Save.CustomData[(int)slot];
            set => Save.base_lg.UpdateCustomData((int)slot, value, false);
        }

        public abstract bool GetCanStartGuide();
        /// <summary>Whether a player who arrives needs it no more.</summary>
        protected virtual bool IsKnown => false;

        /// <summary>One of its steps keeps all other touches away.</summary>
        public bool IsLit => mGuideOneCtrl && mGuideOneCtrl.GameObject.Active;

        /// <summary>Whether there is anything else to do.</summary>
        protected virtual bool CanLeave => true;

        /// <summary>The player comes to the main screen.</summary>
        public virtual void Visit() => left = false;

        /// <summary>The player would rather do something else, and hears no more of it until the next visit.</summary>
        public void Leave()
        {
            if (!IsLit || !CanLeave) return;
            left = true;
            show_guide(false);
        }

        public void Init()
        {
            if (process != Done && IsKnown) process = Done;
            if (IsGuideOver()) show_guide(false);
        }

        public void DeInit()
        {
            if (!mGuideOneCtrl) return;
            show_guide(false);
            mGuideOneCtrl.GameObject.Destroy();
        }

        /// <summary>Begins if its time has come.</summary>
        public void StartGuide()
        {
            if (!HasPlayer || process != NotStarted || !GetCanStartGuide()) return;
            process = Started;
            Debug.LogFormat("StartGuide:{0}", this);
        }

        /// <summary>Shows the first step of a guide that has begun, unless another one is at work.</summary>
        public bool CheckGuide()
        {
            if (process != Started || WindowUI.IsWindowOpened(WindowID.WindowID_Guide)) return false;
            process = Guiding;
            WindowUI.ShowWindow(WindowID.WindowID_Guide);
            TryGoNext(0);
            return true;
        }

        public void SetGuiding() => process = Guiding;
        public bool IsGuiding() => process == Guiding;
        public bool IsGuideOver() => process is NotStarted or Done;

        /// <summary>A control that is a step, should it come to that.</summary>
        public GuideData AddNext(int index, Transform t, Action? act, WindowID wid, WindowID widParent)
        {
            var data = new GuideData { index = index, t = t as RectTransform, action = act };
            data.AddWinID(wid);
            data.AddWinID(widParent);
            return mGuideList[index] = data;
        }

        /// <summary>The same, and shows it.</summary>
        public GuideData GoNext(int index, Transform t, Action? act, WindowID wid, WindowID widParent)
        {
            var data = AddNext(index, t, act, wid, widParent);
            GoNext(data);
            return data;
        }

        void GoNext(GuideData data)
        {
            if (!IsGuiding() || !data.t || left) return;
            show_guide(true);
            mGuideOneCtrl!.Init(data, () => show_guide(false), Leave);
        }

        public void TryGoNext(int index)
        {
            if (mGuideList.GetValueOrDefault(index) is { } data) GoNext(data);
        }

        /// <summary>The player has done this step. The next window shows the next one.</summary>
        public void CurrentOver(int index)
        {
            show_guide(false);
            if (index + 1 != guidecount || !IsGuiding()) return;
            process = Done;
            WindowUI.CloseWindow(WindowID.WindowID_Guide);
        }

        void show_guide(bool value)
        {
            if (!mGuideOneCtrl)
            {
                if (!value) return;
                mGuideOneCtrl = CInstance<UIResourceCreator>.Instance.Get<GuideOneCtrl>("UIPanel/GuideUI/guide", GameNode.m_FrontMask);
                mGuideOneCtrl.GameObject.Name = GetType().Name;
            }
            if (!value && !mGuideOneCtrl.GameObject.Active) return;
            mGuideOneCtrl.GameObject.Active = Save.IsGuideNow = value;
            EventSystemCtrl.SetDragEnable(!value);
        }
    }

    public sealed class GuideCard() : GuideUIBase(GuideCardProcess, 1)
    {
        public override bool GetCanStartGuide() => process != 3;
    }

    public sealed class GuideBaby() : GuideUIBase(GuideBabyProcess, 2)
    {
        public override bool GetCanStartGuide() => !IsKnown;
        protected override bool IsKnown => Save.GetGameRunData().BabyList.GetSize() > 0;
    }

    public sealed class GuideWord() : GuideUIBase(GuideWordProcess, 2)
    {
        public override bool GetCanStartGuide() => true;
        protected override bool CanLeave => !GameLogic.Hold.Guide.GetNeedGuide();
    }

    public sealed class GuideEquip() : GuideUIBase(GuideEquipProcess, 3)
    {
        const int Places = 8, Other = 8;

        public override bool GetCanStartGuide() => IsHaveEquip;
        protected override bool IsKnown => IsHaveEquip;

        /// <summary>Something of the player's can be worn, or has been improved.</summary>
        public bool IsHaveEquip
        {
            get
            {
                for (int place = 0; place < Places; place++)
                    if (Save.GetEquipSlotLevel(place) > 1 || Save.GetEquipStarLevel(place) > 0 || Save.GetSuitExpNum(place) > 0) return true;
                return Save.GetHaveEquips(true).Count > 1 && Save.GetHaveEquips(false).Exists(one => one.Position != Other);
            }
        }
    }

    /// <summary>Its steps are the types of the buildings.</summary>
    public sealed class GuideTribe() : GuideUIBase(GuideTribeProcess, 7)
    {
        int building;

        public override bool GetCanStartGuide() => true;

        public override void Visit()
        {
            base.Visit();
            building = 0;
        }

        /// <summary>One building a visit: then the road calls again.</summary>
        public bool HasTime => building == 0;
        public bool HasTimeFor(int type) => HasTime || building == type;
        public void Begin(int type) => building = type;
    }
}
