/*
 * Holds the starting data of monsters and special objects between the arrival of a message and the
 * creation of the object. The base class keeps what both share, and each subclass adds the message
 * itself and its own fields. CleanUp puts an instance back to its unset state and CopyFrom fills
 * it from another of the same class; both call the base version first, so a new field has to be
 * added to both methods of its class.
 */
using ClientLogic.Common.ConfigBase;
using ClientLogic.GameCommon;
using ClientLogic.NetPacket;
using ClientNet.Common.Collection;

namespace ClientLogic.ObjClient;

/// <summary>Everything needed to create an object, with the message it came from.</summary>
public abstract class SingleLogicData
{
    public readonly CustomBitArray DependType = new(4);
    public RowData? TemplateConfig;
    public uint LifeTime, MasterID, TopMasterID;

    /// <summary>
    /// Calls the override of the subclass before the constructor body of that subclass has run.
    /// This works because C# runs the field initializers of the subclass first, so Data and Pos
    /// exist already; whatever CleanUp touches must be created in an initializer.
    /// </summary>
    protected SingleLogicData() => CleanUp();

    public virtual void CleanUp()
    {
        DependType.CleanUp();
        TemplateConfig = null;
        // Unset is the highest number here, not 0.
        LifeTime = MasterID = TopMasterID = uint.MaxValue;
    }

    /// <summary>From one of the same class.</summary>
    public virtual void CopyFrom(SingleLogicData src)
    {
        // The bits are copied into the existing array, while the template row is shared with the
        // source.
        DependType.CopyFrom(src.DependType);
        (TemplateConfig, LifeTime, MasterID, TopMasterID) = (src.TemplateConfig, src.LifeTime, src.MasterID, src.TopMasterID);
    }
}

public sealed class MonsterInitData : SingleLogicData
{
    public readonly PDNewMonster Data = new();
    public RowData? InstanceConfig;
    public string ScriptFile = "";
    public uint SummorID;

    public override void CleanUp()
    {
        base.CleanUp();
        Data.CleanUp();
        InstanceConfig = null;
        ScriptFile = "";
        SummorID = uint.MaxValue;
    }

    public override void CopyFrom(SingleLogicData src)
    {
        base.CopyFrom(src);
        // A source of another class throws here, after the common fields have been overwritten.
        var from = (MonsterInitData)src;
        Data.CopyFrom(from.Data);
        (InstanceConfig, ScriptFile, SummorID) = (from.InstanceConfig, from.ScriptFile, from.SummorID);
    }
}

public sealed class SpecialObjInitData : SingleLogicData
{
    public readonly PDNewSpecialObj Data = new();
    public readonly POS Pos = new();
    public string Name = "";
    public int InstanceID, CreateGroupID;
    public uint SourceID;
    public byte SourceType;
    public long SourceKey;
    public float Dir;
    public ushort CampID;

    public override void CleanUp()
    {
        base.CleanUp();
        Data.CleanUp();
        Pos.CleanUp();
        Name = "";
        // Signed numbers are unset at -1 and unsigned ones at their highest value; only the
        // direction goes back to 0.
        InstanceID = CreateGroupID = -1;
        SourceID = uint.MaxValue;
        SourceType = byte.MaxValue;
        SourceKey = -1;
        Dir = 0;
        CampID = ushort.MaxValue;
    }

    public override void CopyFrom(SingleLogicData src)
    {
        base.CopyFrom(src);
        var from = (SpecialObjInitData)src;
        Data.CopyFrom(from.Data);
        Pos.CopyFrom(from.Pos);
        (Name, InstanceID, CreateGroupID, SourceID) = (from.Name, from.InstanceID, from.CreateGroupID, from.SourceID);
        (SourceType, SourceKey, Dir, CampID) = (from.SourceType, from.SourceKey, from.Dir, from.CampID);
    }
}
