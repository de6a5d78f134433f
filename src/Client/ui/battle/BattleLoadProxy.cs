using System;

/// <summary>What happens behind the curtain between two rooms.</summary>
public sealed class BattleLoadProxy(object data) : Proxy(nameof(BattleLoadProxy), data)
{
    public enum LoadingType { eMiss, eFirstBattle }

    public sealed class BattleLoadData
    {
        public Action? LoadingDo, LoadEnd1Do, LoadEnd2Do;
        public LoadingType loadingType;
        /// <summary>Where it leads; the chosen chapter when nothing is said.</summary>
        public string? Title;
        /// <summary>With a picture on the curtain.</summary>
        public bool showLoading => loadingType == LoadingType.eFirstBattle;
    }
}
