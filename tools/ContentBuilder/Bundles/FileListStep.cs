using System.Text;

namespace Vexmoor.ContentBuilder;

/// <summary>Lists what a resource update may replace, as "path|digest|size" of the bytes that lie in the download folder.</summary>
public sealed class FileListStep : IContentStep
{
    private static readonly string[] Listed = [ABPlatform.GetBaseRelativePath(), "Config/"];

    public string Name => "files";

    public IReadOnlyList<string> Inputs => [];

    public int Stage => int.MaxValue;

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        IEnumerable<string> files = Listed.Select(folder => Path.Combine(context.OutputFolder, folder)).Where(Directory.Exists)
            .SelectMany(folder => Directory.GetFiles(folder, "*", SearchOption.AllDirectories))
            .Select(file => Path.GetRelativePath(context.OutputFolder, file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal);
        context.AddFile(ResUtility.FilesName,
            Encoding.UTF8.GetBytes(string.Concat(files.Select(file => Line(file, Stored(context.OutputFolder, file)) + '\n'))));
    }

    /// <summary>A file as it lies in the download folder and on the server.</summary>
    public static byte[] Stored(string contentFolder, string file)
    {
        byte[] bytes = File.ReadAllBytes(Path.Combine(contentFolder, file));
        if (!file.StartsWith(ABPlatform.GetBaseRelativePath(), StringComparison.Ordinal))
        {
            ResUtility.XorEncode(bytes);
        }

        return bytes;
    }

    public static string Line(string file, byte[] stored) => $"{file}|{Utility.GetMd5(stored).ToLowerInvariant()}|{stored.Length}";
}
