/*
 * Puts loose files and bundles where a resource update would leave them, so that derived tests can
 * read them through the game's own loaders. Loose files go in scrambled by default, bundles plain.
 * Install packs the templates first, then the manifest that links them, and only then has the
 * loader reload, because Entry looks keys up in what the loader knows.
 */
using System.Text;

namespace Vexmoor.Client.Tests;

/// <summary>A test that puts files into the download folder, as a resource update would.</summary>
public abstract class DownloadTest : ClientTest
{
    protected static string Download(string name, byte[] bytes, bool scrambled = true)
    {
        if (scrambled)
        {
            // Changes the caller's array in place, so an array passed here no longer holds the
            // plain bytes afterwards.
            ResUtility.XorEncode(bytes);
        }

        SafeFile.Write(ResUtility.DataPath + name, bytes);
        return ResUtility.DataPath + name;
    }

    protected static string DownloadBundleFile(string fileName, byte[] bytes) =>
        Download(ABPlatform.GetBaseRelativePath() + fileName, bytes, scrambled: false);

    /// <summary>Replaces all bundles by these, each holding one template and needing the bundles of the keys it names.</summary>
    protected static void Install(params (string Key, string Xml, string[] Needs)[] templates)
    {
        foreach ((string key, string xml, _) in templates)
        {
            Pack(ABPlatform.GetAbMd5Name(BundleOf(key)), EngineResABPath.Of(key).AssetName, nameof(Template), MarkupXml.Parse(xml).Write);
        }

        var manifest =
            new AssetBundleManifest(templates.ToDictionary(one => BundleOf(one.Key), one => one.Needs.Select(BundleOf).ToArray()));
        Pack(ABPlatform.ManifestName, AssetBundleManifest.AssetName, nameof(AssetBundleManifest), manifest.Write);
        ABLoader.Instance.Reload();
    }

    protected static ABLoadEntry Entry(string key) => ABLoaderVersion.Instance.Entries[BundleOf(key)];

    protected static byte[] Utf8(string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>
    /// Builds a new array with the lowest bit of one byte flipped; index must lie inside the array.
    /// </summary>
    protected static byte[] WithFlippedBit(byte[] bytes, int index) =>
        [.. bytes[..index], (byte)(bytes[index] ^ 1), .. bytes[(index + 1)..]];

    /// <summary>
    /// The manifest and Entry share this normalized name; with two spellings an installed key would
    /// not be found.
    /// </summary>
    private static string BundleOf(string key) => ABTool.Normalize(EngineResABPath.Of(key).ABName);

    private static void Pack(string fileName, string name, string kind, Action<BinaryWriter> write)
    {
        var stream = new MemoryStream();
        write(new BinaryWriter(stream));
        DownloadBundleFile(fileName, BundleFormat.Write([new BundleItem(name, kind, stream.ToArray())]));
    }
}
