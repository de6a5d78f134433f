/// <summary>Events that everybody may hear.</summary>
public enum EventDefine { TimeScale = 35 }
