using System;
using System.Collections.Generic;

/// <summary>A speed that changes from phase to phase, linearly within each.</summary>
public sealed class KeySpeedAnimation(List<KeySpeedAnimation.KeyInfo> keyList, Action<int, float, float>? onUpdate)
{
    public sealed class KeyInfo { public float spdFrom, spdTo, time; }

    int phaseIndex;
    float timeCount;
    public float speed { get; private set; }

    public void Reset() => (phaseIndex, timeCount, speed) = (0, 0, 0);

    /// <summary>True once every phase is over.</summary>
    public bool Update(float deltaTime)
    {
        if (phaseIndex >= keyList.Count) return true;
        timeCount += deltaTime;
        var key = keyList[phaseIndex];
        if (timeCount >= key.time)
        {
            timeCount -= key.time;
            phaseIndex++;
            return false;
        }
        speed = key.spdFrom + (key.spdTo - key.spdFrom) * timeCount / key.time;
        onUpdate?.Invoke(phaseIndex, speed, deltaTime);
        return false;
    }

    public float GetTotalLength()
    {
        float length = 0;
        foreach (var key in keyList) length += (key.spdFrom + key.spdTo) / 2 * key.time;
        return length;
    }
}
