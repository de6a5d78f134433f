using System;
using ClientLogic.GameCommon;
using ClientNet.Common;
using ClientNet.Common.Collection;

namespace ClientLogic.GameCommon
{
    public enum LOGIC_OBJ_BEHAVIOR_STATUS
    {
        LOGIC_OBJ_COMBAT, LOGIC_OBJ_DIE, LOGIC_OBJ_COPY, LOGIC_OBJ_MOVING, LOGIC_OBJ_PRE_DIE, LOGIC_OBJ_CHANGE_MODEL, LOGIC_OBJ_COMBAT_FORM,
        LOGIC_OBJ_RIDE, LOGIC_OBJ_TRANSMISSION, LOGIC_OBJ_VEHICLE, LOGIC_OBJ_FORM, BEHAVIOR_STATUS_NUM = 17,
    }

    public enum LOGIC_OBJ_BEHAVIOR : byte
    {
        BEHAVIOR_NPC_SERV, BEHAVIOR_EQUIP, BEHAVIOR_MOVE_TO, BEHAVIOR_ITEM_SORT, BEHAVIOR_USE_SKILL, BEHAVIOR_TELEPORT,
        BEHAVIOR_SWAP_BRANCH, BEHAVIOR_CHANGE_MODEL, BEHAVIOR_RIDE, BEHAVIOR_VEHICLE, BEHAVIOR_NUM,
    }

    public enum COMBAT_STATUS
    {
        CS_DISABLE_MOVE, CS_GOD, CS_SILENT, CS_HURTBACK, CS_HURTFLY, CS_UNCTONROL, CS_BECONTROL, CS_UNBEND, CS_RUSH, CS_NUM,
    }

    public enum CAMP_RELATION_TYPE { CAMP_ENEMY = -1, CAMP_NEUTRAL, CAMP_FRIEND }

    public enum COMBAT_ACTION_TYPE : byte
    {
        CA_USE_SKILL, CA_ADD_FRIEND_EFFECT, CA_ADD_NEUTRAL_EFFECT, CA_ADD_ENEMY_EFFECT, CA_MOVE, CA_BEATBACK, CAT_CONTROL, CA_NUM,
    }

    public enum MONSTER_TYPE : byte
    {
        MONSTER_TYPE_NORNAL, MONSTER_TYPE_SEARCH_ENEMY, MONSTER_TYPE_NPC, MONSTER_TYPE_SUMMOR, MONSTER_TYPE_ROBOT,
        MONSTER_TYPE_VEHICLE, MONSTER_TYPE_SUMMOR2, MONSTER_TYPE_SUMMOR3,
    }

    public enum PLAYER_RELIVE_TYPE : byte
    {
        PLAYER_RELIVE_LOCAL, PLAYER_RELIVE_RETURN, PLAYER_RELIVE_CUSTOM, PLAYER_RELIVE_POINT, PLAYER_RELIVE_BACK_PUB_SCENE,
    }
}

namespace ClientLogic.NetPacket
{
    using static COMBAT_ACTION_TYPE;
    using static LOGIC_OBJ_BEHAVIOR_STATUS;

    /// <summary>What every fighting object has. Only the flagged fields travel.</summary>
    public sealed class PDLogicObjBaseInfo : PacketBody
    {
        /// <summary>The flags, and the fields that follow them.</summary>
        public enum VAR_LIST
        {
            VAR_ObjID, VAR_MaxHP, VAR_CurHP, VAR_StoreNum, VAR_StoreMaxNum, VAR_Dir, VAR_DestPos, VAR_Level, VAR_Speed, VAR_TemplateID, VAR_ModelID,
            VAR_BehaviorFlag, VAR_CombatStatus, VAR_Branch, VAR_Fighting, VAR_FormID, VAR_NUM,
        }

        static readonly PDLogicObjBaseInfo m_Ins = new(), _Default = new();

        // the statuses that forbid each behaviour, and the actions that each combat status blocks
        static readonly LOGIC_OBJ_BEHAVIOR_STATUS[][] forbidden =
        [
            [], [LOGIC_OBJ_COMBAT, LOGIC_OBJ_DIE], [LOGIC_OBJ_DIE, LOGIC_OBJ_PRE_DIE, LOGIC_OBJ_TRANSMISSION, LOGIC_OBJ_VEHICLE], [],
            [LOGIC_OBJ_DIE, LOGIC_OBJ_TRANSMISSION], [LOGIC_OBJ_DIE, LOGIC_OBJ_PRE_DIE], [LOGIC_OBJ_DIE, LOGIC_OBJ_PRE_DIE],
            [LOGIC_OBJ_DIE, LOGIC_OBJ_TRANSMISSION], [LOGIC_OBJ_DIE, LOGIC_OBJ_TRANSMISSION],
            [LOGIC_OBJ_DIE, LOGIC_OBJ_PRE_DIE, LOGIC_OBJ_TRANSMISSION],
        ];
        static readonly COMBAT_ACTION_TYPE[][] blocked =
        [
            [CA_MOVE, CA_BEATBACK, CAT_CONTROL], [CA_ADD_ENEMY_EFFECT, CA_BEATBACK, CAT_CONTROL], [CA_USE_SKILL],
            [CA_USE_SKILL, CA_MOVE, CA_BEATBACK, CAT_CONTROL], [CA_USE_SKILL, CA_MOVE, CAT_CONTROL], [CA_BEATBACK, CAT_CONTROL],
            [CA_USE_SKILL, CA_MOVE, CA_BEATBACK, CAT_CONTROL],
        ];

        public readonly CustomBitArray UpdateFlag = new((int)VAR_LIST.VAR_NUM), BehaviorFlag = new(17), CombatStatus = new(9);
        public uint ObjID;
        public int MaxHP, CurHP, StoreNum, StoreMaxNum, TemplateID, ModelID, Fighting;
        public float Dir;
        public readonly POS DestPos = new();
        public ushort Level, Speed, FormID;
        public byte Branch;

        public static PDLogicObjBaseInfo GetIns() => m_Ins;
        public static PDLogicObjBaseInfo Default() => _Default;
        public override bool IsValid() => ValueHelper.IS_VALID(ObjID);
        public bool GetCombatStatus(int idx) => CombatStatus[idx];
        public bool GetBehaviorFlag(int idx) => BehaviorFlag[idx];
        public long GetRealHP() => (long)MaxHP * Math.Max(StoreNum, 0) + CurHP;
        public long GetRealMaxHP() => (long)MaxHP * Math.Max(StoreMaxNum, 0) + MaxHP;

        public bool CanBehavior(byte behavior) =>
            behavior < forbidden.Length && !Array.Exists(forbidden[behavior], status => BehaviorFlag[(int)status]);

        public bool CanAction(byte combat_action)
        {
            if (combat_action >= (byte)CA_NUM) return false;
            for (var status = 0; status < blocked.Length; status++)
                if (CombatStatus[status] && Array.IndexOf(blocked[status], (COMBAT_ACTION_TYPE)combat_action) >= 0) return false;
            return true;
        }

        public bool CanUseSkill() => CanAction((byte)CA_USE_SKILL) && CanBehavior((byte)LOGIC_OBJ_BEHAVIOR.BEHAVIOR_USE_SKILL);
        public bool CanMove() => CanAction((byte)CA_MOVE) && CanBehavior((byte)LOGIC_OBJ_BEHAVIOR.BEHAVIOR_MOVE_TO);

        public void CreateUpdateFlag()
        {
            UpdateFlag.CleanUp();
            CreateUpdateFlag(_Default);
        }

        /// <summary>Adds the flags of what differs; the id always travels, and so does the destination.</summary>
        public void CreateUpdateFlag(PDLogicObjBaseInfo _default)
        {
            Span<bool> differs =
            [
                true, MaxHP != _default.MaxHP, CurHP != _default.CurHP, StoreNum != _default.StoreNum, StoreMaxNum != _default.StoreMaxNum,
                Dir != _default.Dir, DestPos != _default.DestPos, Level != _default.Level, Speed != _default.Speed, TemplateID != _default.TemplateID,
                ModelID != _default.ModelID, BehaviorFlag != _default.BehaviorFlag, CombatStatus != _default.CombatStatus, Branch != _default.Branch,
                Fighting != _default.Fighting, FormID != _default.FormID,
            ];
            for (var i = 0; i < differs.Length; i++)
                if (differs[i]) UpdateFlag[i] = true;
        }

        public void CopyChanged(PDLogicObjBaseInfo src) => FieldList.Copy(src, this, true);

        public override string ToString() =>
            $"ObjID:{ObjID}\r\nMaxHP:{MaxHP}\r\nCurHP:{CurHP}\r\nStoreNum:{StoreNum}\r\nStoreMaxNum:{StoreMaxNum}\r\nDir:{Dir}\r\nDestPos:{DestPos}\r\n" +
            $"Level:{Level}\r\nSpeed:{Speed}\r\nTempalteID:{TemplateID}\r\nModelID:{ModelID}\r\nBranch:{Branch}\r\nFighting:{Fighting}\r\nFormID:{FormID}\r\n";

        protected override void Fields(ref FieldList f)
        {
            f.Part(UpdateFlag);
            if (f.Has(UpdateFlag, 0)) f.Id(ref ObjID);
            if (f.Has(UpdateFlag, 1)) f.Num(ref MaxHP, 1);
            if (f.Has(UpdateFlag, 2)) f.Num(ref CurHP);
            if (f.Has(UpdateFlag, 3)) f.Num(ref StoreNum);
            if (f.Has(UpdateFlag, 4)) f.Num(ref StoreMaxNum);
            if (f.Has(UpdateFlag, 5)) f.Num(ref Dir);
            if (f.Has(UpdateFlag, 6)) f.Part(DestPos);
            if (f.Has(UpdateFlag, 7)) f.Num(ref Level);
            if (f.Has(UpdateFlag, 8)) f.Num(ref Speed);
            if (f.Has(UpdateFlag, 9)) f.Id(ref TemplateID);
            if (f.Has(UpdateFlag, 10)) f.Id(ref ModelID);
            if (f.Has(UpdateFlag, 11)) f.Part(BehaviorFlag);
            if (f.Has(UpdateFlag, 12)) f.Part(CombatStatus);
            if (f.Has(UpdateFlag, 13)) f.Id(ref Branch);
            if (f.Has(UpdateFlag, 14)) f.Num(ref Fighting);
            if (f.Has(UpdateFlag, 15)) f.Id(ref FormID);
        }
    }

    public sealed class PDNewMonster : PacketBody
    {
        public readonly CustomArrayByte Name = new(101);
        public readonly POS Pos = new();
        public byte MonsterType;
        public uint MasterID, TopMasterID, VehicleOwnerID;
        public ushort RobotIndex;
        public ulong OwnerGUID;
        public readonly CustomBitArray NpcServiceFlag = new(3);
        public readonly PDLogicObjBaseInfo BaseInfo = new();

        protected override void Fields(ref FieldList f)
        {
            f.Part(Name); f.Part(Pos); f.Num(ref MonsterType); f.Id(ref MasterID); f.Id(ref TopMasterID); f.Id(ref RobotIndex);
            f.Id(ref OwnerGUID); f.Id(ref VehicleOwnerID); f.Part(NpcServiceFlag); f.Part(BaseInfo);
        }
    }

    public sealed class ClientInterludeAction : Record
    {
        public ushort ActionID;
        public uint ElaspedTick;
        public bool IsTimeout() => ValueHelper.IS_INVALID_ID(ElaspedTick);
        public void SetTimeout() => ElaspedTick = uint.MaxValue;

        protected override void Fields(ref FieldList f)
        {
            f.Id(ref ActionID); f.Id(ref ElaspedTick);
        }
    }

    public sealed class PDMonsterModelInfo : PacketBody
    {
        public int ModelID;
        public uint ObjID, CreateTime;
        public readonly CustomBitArray NpcServiceFlag = new(3);
        public readonly ClientInterludeAction ActionInfo = new();
        public ulong OwnerGUID;
        public override bool IsValid() => ValueHelper.IS_VALID(ObjID);

        protected override void Fields(ref FieldList f)
        {
            f.Id(ref ModelID); f.Id(ref ObjID); f.Id(ref CreateTime); f.Part(NpcServiceFlag); f.Part(ActionInfo); f.Id(ref OwnerGUID);
        }
    }

    public sealed class PDNewSpecialObj : PacketBody
    {
        public uint ObjID, MasterID, TopMasterID, LifeTime;
        public readonly POS Pos = new(), DestPos = new();
        public float Dir;
        public int MoveSpeed, ModelID, TemplatelID;
        public byte Status;
        public readonly CustomArrayByte Name = new(101);
        public ulong InteractiveObj;

        protected override void Fields(ref FieldList f)
        {
            f.Id(ref ObjID); f.Part(Pos); f.Part(DestPos); f.Num(ref Dir); f.Num(ref MoveSpeed); f.Id(ref ModelID); f.Id(ref TemplatelID);
            f.Num(ref Status); f.Part(Name); f.Id(ref InteractiveObj); f.Id(ref MasterID); f.Id(ref TopMasterID); f.Num(ref LifeTime);
        }
    }

    public sealed class PDSpecialObjBaseInfo : PacketBody
    {
        public uint ObjID;
        public int ModelID;
        public byte Status;

        protected override void Fields(ref FieldList f)
        {
            f.Id(ref ObjID); f.Id(ref ModelID); f.Num(ref Status);
        }
    }

    public sealed class PDNewDisplayBox : PacketBody
    {
        public uint ObjID, ItemID;
        public readonly POS Pos = new();
        public int ItemNum;

        protected override void Fields(ref FieldList f)
        {
            f.Id(ref ObjID); f.Part(Pos); f.Id(ref ItemID); f.Num(ref ItemNum);
        }
    }
}
