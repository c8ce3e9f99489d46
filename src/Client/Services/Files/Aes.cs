using System.Security.Cryptography;

namespace Vexmoor.Client;

/// <summary>
/// AES in CBC mode whose 16-byte key is also its initialisation vector, as the servers have it. Equal texts give equal cipher texts,
/// so use it for nothing new. Each call gives the number of bytes written, and 0 on any failure.
/// </summary>
public static class Aes
{
    private const int KeyLength = 16;

    public static int Encrypt(byte[] key, byte[] src, byte[] output) => Encrypt(key, src, 0, src.Length, output, 0);

    public static int Decrypt(byte[] key, byte[] src, byte[] output) => Decrypt(key, src, 0, src.Length, output, 0);

    public static int Encrypt(byte[] key, byte[] src, int srcOffset, int srcLength, byte[] output, int outputOffset) =>
        Run(key, cipher => cipher.EncryptCbc(src.AsSpan(srcOffset, srcLength), key, output.AsSpan(outputOffset)));

    /// <summary>Writes as much as fits.</summary>
    public static int Decrypt(byte[] key, byte[] src, int srcOffset, int srcLength, byte[] output, int outputOffset) => Run(key, cipher =>
    {
        byte[] plain = cipher.DecryptCbc(src.AsSpan(srcOffset, srcLength), key);
        int length = Math.Min(plain.Length, output.Length - outputOffset);
        Array.Copy(plain, 0, output, outputOffset, length);
        return length;
    });

    private static int Run(byte[] key, Func<SymmetricAlgorithm, int> work)
    {
        if (key.Length != KeyLength)
        {
            return 0;
        }

        try
        {
            using var cipher = System.Security.Cryptography.Aes.Create();
            cipher.Key = key;
            return work(cipher);
        }
        catch (Exception exception) when (exception is CryptographicException or ArgumentException)
        {
            return 0;
        }
    }
}
