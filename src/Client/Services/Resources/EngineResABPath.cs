namespace Vexmoor.Client;

/// <summary>Where the asset of a key lies: "a/b" is the asset "b" of the bundle "a/b", and "a/b:c" its asset "c".</summary>
public sealed record EngineResABPath(string ResName, string ABName, string AssetName)
{
    public static EngineResABPath Of(string key)
    {
        string[] parts = key.Split(':');
        string asset = parts[parts.Length == 2 ? 1 : 0];
        return new EngineResABPath(key, $"ArtResources/{parts[0]}.ab", asset[(asset.LastIndexOf('/') + 1)..]);
    }
}
