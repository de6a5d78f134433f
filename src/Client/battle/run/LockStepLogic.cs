/// <summary>The battle's clock: whole logic steps of equal length, whatever the picture does, and the share of the next one for drawing.</summary>
public sealed class LockStepLogic
{
    public static int g_uGameLogicFrame;
    static readonly Fix64 g_fixFrameLen = Fix64.FromRaw(273);

    float m_fAccumilatedTime, m_fNextGameTime, m_fFrameLen, m_fInterpolation;

    public LockStepLogic() => init();

    void init()
    {
        m_fFrameLen = (float)g_fixFrameLen;
        m_fAccumilatedTime = m_fNextGameTime = m_fInterpolation = 0;
    }

    /// <summary>Starts the clock of a new run.</summary>
    public void StartLogic()
    {
        init();
        g_uGameLogicFrame = 0;
    }

    /// <summary>Once a frame: runs the steps that are due.</summary>
    public void updateLogic()
    {
        if (GameLogic.Paused || Time.Scale <= 0 || !GameLogic.InGame) return;
        m_fAccumilatedTime += Time.Delta;
        while (m_fAccumilatedTime > m_fNextGameTime)
        {
            frameLockLogic();
            m_fNextGameTime += m_fFrameLen;
            g_uGameLogicFrame++;
        }
        m_fInterpolation = (m_fAccumilatedTime + m_fFrameLen - m_fNextGameTime) / m_fFrameLen;
        updateRenderPosition(m_fInterpolation);
    }

    // bullets and goods first, then entities
    static void frameLockLogic()
    {
        GameLogic.Release.Bullet.HeartBeat_Widget();
        GameLogic.Release.Entity.HeartBeat_Widget();
    }

    static void updateRenderPosition(float m_fInterpolation)
    {
        GameLogic.Release.Bullet.HeartBeat_RenderPosition(m_fInterpolation);
        GameLogic.Release.Entity.HeartBeat_RenderPosition(m_fInterpolation);
    }
}
