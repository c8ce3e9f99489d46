using System.Diagnostics.CodeAnalysis;
using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Vexmoor.Protocol;

/// <summary>All that a game needs to reach a server, written as "192.168.0.7:3060/0123456789abcdef".</summary>
/// <param name="Address">Of the content server, which names all other addresses.</param>
/// <param name="Key">The first key of every connection: 16 letters and digits.</param>
public sealed record Invitation(IPEndPoint Address, string Key)
{
    /// <summary>One line, in a player's folder (the server to go to) and in a running server's own.</summary>
    public const string FileName = "invitation.txt";

    /// <summary>The login parameter that holds the account's secret: 32 bytes in hexadecimal.</summary>
    public const string SecretParameter = "secret";

    public const int SecretLength = 32;

    public string ContentUrl => $"http://{Address}";

    /// <summary>Tells servers apart, also after a change of address, without giving the key away.</summary>
    public string ServerName => Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(Key)), 0, 8);

    public static bool TryParse(string? text, [NotNullWhen(true)] out Invitation? invitation)
    {
        invitation = null;
        if (text?.Trim().Split('/') is [var address, { Length: CsMsgCryptor.KeyLength } key]
            && key.All(char.IsAsciiLetterOrDigit)
            && IPEndPoint.TryParse(address, out IPEndPoint? endPoint)
            && endPoint.Port != 0)
        {
            invitation = new Invitation(endPoint, key);
        }

        return invitation != null;
    }

    /// <summary>Null when the folder holds none that can be read.</summary>
    public static Invitation? ReadFrom(string folder)
    {
        try
        {
            return TryParse(SharedFile.Read(Path.Combine(folder, FileName)), out Invitation? invitation) ? invitation : null;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <summary>Whole or not at all, and for the folder's owner alone.</summary>
    public void WriteTo(string folder) => SharedFile.Write(Path.Combine(folder, FileName), $"{this}\n");

    public static void RemoveFrom(string folder) => SharedFile.Delete(Path.Combine(folder, FileName));

    public override string ToString() => $"{Address}/{Key}";
}
