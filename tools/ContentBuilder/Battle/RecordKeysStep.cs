using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Fails the build where a battle record names a model, an effect or a sound that no bundle holds.</summary>
public sealed class RecordKeysStep : IContentStep
{
    public const string KeysFile = ".names/keys of battle records.json";

    public string Name => "record-keys";

    public IReadOnlyList<string> Inputs => [];

    public int Stage => 3;

    public bool ReadsClient => true;

    public void Build(BuildContext context) => Check(
        context, JsonSerializer.Deserialize<NamedKey[]>(File.ReadAllBytes(Path.Combine(context.OutputFolder, KeysFile)))!,
        [.. context.KnownNames(BundleStep.KeyNames)!, .. context.KnownNames(AudioManager.ClipNames)!]);

    /// <summary>A key with a skin slot must exist in its default variant.</summary>
    public static void Check(BuildContext context, IEnumerable<NamedKey> named, string[] known)
    {
        foreach (NamedKey key in named.Where(
            key => !known.Contains(SkinUtility.ToNormalResPath(key.Key), StringComparer.OrdinalIgnoreCase)))
        {
            context.Error(key.File, key.Line, Spelling.Unknown(BundleStep.KeyNames, key.Key, known));
        }
    }
}

/// <summary>A resource key, and where it was written.</summary>
public sealed record NamedKey(string Key, string File, int Line);
