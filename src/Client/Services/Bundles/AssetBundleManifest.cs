/*
 * Stores the manifest as a count, then each bundle's name and a single string of its dependencies;
 * Read and Write must agree on this layout.
 */
namespace Vexmoor.Client;

/// <summary>Names every bundle, each with all the bundles that it needs, directly or through others.</summary>
public sealed class AssetBundleManifest(IReadOnlyDictionary<string, string[]> bundles) : Asset, IStoredAsset
{
    public const string AssetName = "AssetBundleManifest";

    public IReadOnlyDictionary<string, string[]> Bundles => bundles;

    public static Asset Read(BinaryReader reader)
    {
        // Keeps the file's order for a later Write.
        var read = new OrderedDictionary<string, string[]>();
        for (int count = reader.ReadInt32(); count > 0; count--)
        {
            // No dependencies means an empty string, which a plain split would turn into one empty
            // name.
            read[reader.ReadString()] = reader.ReadString().Split('\n', StringSplitOptions.RemoveEmptyEntries);
        }

        return new AssetBundleManifest(read);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(bundles.Count);
        foreach ((string name, string[] dependencies) in bundles)
        {
            writer.Write(name);
            // A name containing '\n' would be read back as two.
            writer.Write(string.Join('\n', dependencies));
        }
    }
}
