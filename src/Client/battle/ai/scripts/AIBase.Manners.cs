using System;

// How a boss changes: with a share of its life it loses a plug of wool, listens, and fights on in its next manner.
public abstract partial class AIBase
{
    /// <summary>The manner that a boss fights in, from 0 on.</summary>
    protected int Manner { get; private set; }
    bool listens;
    GameObject? steam;

    /// <summary>For a boss's OnUpdate: below each of these shares of its life the next manner begins.</summary>
    protected void ChangeAt(params ReadOnlySpan<float> shares)
    {
        if (Manner >= shares.Length || !IsAlive() || m_Entity.m_EntityData.GetHPPercent() > shares[Manner]) return;
        Manner++;
        listens = true;
        if (actionList.Count > 0) actionList[actionIndex].ForceEnd();
        RemoveAttack();
        m_Entity.m_Weapon?.UnInstall();      // with the mark of a blow that doesn't come
        ReRandomAI();
    }

    /// <summary>The first step of each later manner: the wool flies, and perhaps something else that it had on, which is seen to fall; for a while it only listens.</summary>
    protected ActionBase? Listen(string also = "", int falls = 0)
    {
        if (!listens) return null;
        listens = false;
        const int Wool = 3500046;
        return Seq(Pose("Dizzy"), Do(() =>
        {
            m_Entity.PlayEffect(Wool);
            m_Entity.m_Body.Lose("woolR");
            m_Entity.m_Body.Lose(also);
            if (falls > 0) m_Entity.PlayEffect(falls);
            Outburst();
        }), Wait(500), Pose("Idle"));
    }

    /// <summary>Nobody misses that a boss fights on in another way: the room shakes, and he says why.</summary>
    protected void Outburst()
    {
        GameLogic.PlayEffect(ConstString.Effect.Roar, m_Entity.position);
        if (!steam) steam = m_Entity.PlayEffect(ConstString.Effect.Rage);
        GameNode.CameraShake(CameraShakeType.BridgeDown);
        Speech.Say(m_Entity, "BossTurns_");
    }
}
