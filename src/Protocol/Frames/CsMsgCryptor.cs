using System.Security.Cryptography;

namespace Vexmoor.Protocol;

/// <summary>The cipher of one connection: AES-128 in CBC mode, each frame on its own, with the key as the initial vector.</summary>
public sealed class CsMsgCryptor : IDisposable
{
    public const int KeyLength = 16;
    private const int BlockLength = 16;

    private readonly Aes _aes = Aes.Create();
    private byte[] _key = [];

    /// <exception cref="ArgumentException">The new key does not have 16 bytes; the old one stays.</exception>
    public byte[] CryptKey
    {
        get => _key;
        set
        {
            if (value.Length != KeyLength)
            {
                throw new ArgumentException($"A connection key has {KeyLength} bytes, not {value.Length}.", nameof(value));
            }

            _key = [.. value];
            _aes.Key = _key;
        }
    }

    private byte[] InitialVector => _key.Length > 0 ? _key : throw new InvalidOperationException("Set CryptKey before the first frame.");

    public static int EncryptedLength(int plainLength) => BlockLength * (plainLength / BlockLength + 1);

    public int Encrypt(ReadOnlySpan<byte> source, Span<byte> output) => _aes.EncryptCbc(source, InitialVector, output);

    /// <summary>Returns the plain length. <paramref name="output"/> needs as much room as <paramref name="source"/>.</summary>
    /// <exception cref="CryptographicException">The bytes are damaged or were encrypted with another key.</exception>
    public int Decrypt(ReadOnlySpan<byte> source, Span<byte> output)
    {
        // Peers only promise the last byte of the padding.
        int length = _aes.DecryptCbc(source, InitialVector, output, PaddingMode.None);
        int padding = length == 0 ? 0 : output[length - 1];
        if (padding is < 1 or > BlockLength)
        {
            throw new CryptographicException("The body is damaged or was encrypted with another key.");
        }

        return length - padding;
    }

    public void Dispose() => _aes.Dispose();
}
