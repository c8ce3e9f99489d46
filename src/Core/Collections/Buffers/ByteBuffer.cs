namespace Vexmoor.Core;

/// <summary>The one owner of a cached byte array for the span of a <c>using</c>.</summary>
/// <param name="length">The least length; the array may be longer.</param>
/// <param name="secret">The array will hold login data or keys, and is wiped before others can get it.</param>
public sealed class ByteBuffer(int length, bool secret = false) : IDisposable
{
    /// <summary>Null after disposal.</summary>
    public byte[] Buffer { get; private set; } = BufferAllocator.Alloc(length);

    public byte this[int index]
    {
        get => Buffer[index];
        set => Buffer[index] = value;
    }

    public static implicit operator byte[](ByteBuffer buffer) => buffer.Buffer;

    public void Dispose()
    {
        if (secret)
        {
            Buffer.AsSpan().Clear();
        }

        BufferAllocator.Free(Buffer);
        Buffer = null!;
    }
}
