namespace Common;

/// <summary>One field of a character's logic.</summary>
public interface ICharacterLogic
{
    bool Init();
    void CleanUp();
    void PreLoad();
    void OnLoad();
    void HeartBeat(uint tick);
    bool IsEnableHeartBeart();
}

/// <summary>A character's logic by number. A subclass fills the slots.</summary>
public class ObjLogicBox(int max_logic_id)
{
    protected readonly ICharacterLogic?[] m_Logic = new ICharacterLogic?[max_logic_id], m_HeartBeatLogic = new ICharacterLogic?[max_logic_id];
    protected int m_HeartBeatLogicNum;

    public virtual ICharacterLogic? GetLogic(int logic_id) => (uint)logic_id < (uint)m_Logic.Length ? m_Logic[logic_id] : null;
    public virtual void Init() { foreach (var logic in m_Logic) logic?.Init(); }
    public virtual void CleanUp() { foreach (var logic in m_Logic) logic?.CleanUp(); }
    public virtual void PreLoad() { foreach (var logic in m_Logic) logic?.PreLoad(); }
    public virtual void OnLoad() { foreach (var logic in m_Logic) logic?.OnLoad(); }
    public virtual void HeartBeat(uint tick) { for (int i = 0; i < m_HeartBeatLogicNum; i++) m_HeartBeatLogic[i]?.HeartBeat(tick); }
}
