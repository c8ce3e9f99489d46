using System.Security.Cryptography;
using System.Text;

namespace Vexmoor.Client;

/// <summary>Names and paths of bundles.</summary>
public static class ABTool
{
    /// <summary>The name as the manifest lists it: in lower case, with ".ab" at its end and nowhere else.</summary>
    public static string Normalize(string name) => name.Replace(".ab", "").ToLowerInvariant() + ".ab";

    public static string GetMD5String(string text, Encoding? encoding = null) => HashAlgorithmByString(text, "MD5", encoding);

    /// <summary>The text's digest by an algorithm such as "MD5" or "SHA256". The default encoding is UTF-8.</summary>
    public static string HashAlgorithmByString(string text, string hashName, Encoding? encoding = null) =>
        ToHEXString(CryptographicOperations.HashData(new HashAlgorithmName(hashName), (encoding ?? Encoding.UTF8).GetBytes(text)));

    public static string ToHEXString(byte[] bytes) => Convert.ToHexStringLower(bytes);

    public static string PathCombine(params string?[] paths) => PathCombine('/', paths);

    /// <summary>Joins the pieces with one separator between two, whichever kind of slash they are written with.</summary>
    public static string PathCombine(char separator, params string?[] paths)
    {
        var joined = new StringBuilder();
        for (int i = 0; i < paths.Length; i++)
        {
            if (paths[i]?.Replace(separator == '\\' ? '/' : '\\', separator) is not { Length: > 0 } piece)
            {
                continue;
            }

            if (i > 0 && piece[0] != separator)
            {
                joined.Append(separator);
            }

            joined.Append(piece, 0, piece.Length - (piece[^1] == separator ? 1 : 0));
        }

        return joined.ToString();
    }

    public static string GetParentPath(string path) => Path.GetDirectoryName(path) ?? "";

    public static bool PathIsSame(string path1, string path2) => Path.GetFullPath(path1) == Path.GetFullPath(path2);
}
