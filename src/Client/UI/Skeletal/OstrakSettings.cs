namespace Vexmoor.Client;

/// <summary>A named filter of animations.</summary>
public sealed class AnimFilterInfo
{
    public string Key = "";
    public string Val = "";
}

/// <summary>Settings for tools that work on rigs.</summary>
public sealed class OstrakSettings : Asset, IDescribedAsset
{
    public AnimFilterInfo[] AnimFilters = [];

    /// <summary>None when the content has no such asset.</summary>
    public static OstrakSettings? Instance =>
        Assets.Contains(nameof(OstrakSettings), typeof(OstrakSettings)) ? Assets.Load<OstrakSettings>(nameof(OstrakSettings)) : null;

    public string[] AnimFilterKeys => Array.ConvertAll(AnimFilters, filter => filter.Key);

    public string? GetAnimFilter(string key) => Array.Find(AnimFilters, filter => filter.Key == key)?.Val;
}
