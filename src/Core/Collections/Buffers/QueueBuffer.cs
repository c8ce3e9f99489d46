namespace Vexmoor.Core;

/// <summary>A queue of bytes in one array that never grows by itself; unread bytes move to the front when room is needed.</summary>
public sealed class QueueBuffer(int bufferLength)
{
    private byte[] _bytes = new byte[bufferLength];

    /// <summary>While set, the queued bytes are neither moved nor skipped.</summary>
    public bool LockRead { get; set; }

    public byte[] Bytes => _bytes;

    public int StartOffset { get; private set; }

    public int EndOffset { get; private set; }

    public int Length => EndOffset - StartOffset;

    /// <summary>The room behind the last queued byte.</summary>
    public int LeftLength => Capicity - EndOffset;

    public bool Empty => Length == 0;

    public int Capicity
    {
        get => _bytes.Length;
        set => Array.Resize(ref _bytes, value);
    }

    public byte this[int idx] => _bytes[StartOffset + idx];

    public void EnsureCapicity(int capicity) => Capicity = Math.Max(Capicity, capicity);

    /// <summary>Moves the queued bytes to the front; false when they are locked elsewhere.</summary>
    public bool AdjustOffset()
    {
        if (StartOffset > 0 && !LockRead)
        {
            Array.Copy(_bytes, StartOffset, _bytes, 0, Length);
            EndOffset = Length;
            StartOffset = 0;
        }

        return StartOffset == 0;
    }

    public void Clear() => StartOffset = EndOffset = 0;

    public bool Enqueue(byte[] bytes) => Enqueue(bytes, 0, bytes.Length);

    public bool Enqueue(byte[] bytes, int offset, int length)
    {
        if (LeftLength < length)
        {
            AdjustOffset();
        }

        return bytes.AsSpan(offset, length).TryCopyTo(_bytes.AsSpan(EndOffset)) && Enqueue(length);
    }

    /// <summary>Accepts bytes that the caller has already written at <see cref="EndOffset"/>.</summary>
    public bool Enqueue(int length)
    {
        if (LeftLength < length)
        {
            return false;
        }

        EndOffset += length;
        return true;
    }

    /// <summary>Skips bytes that the caller has read in place.</summary>
    public bool Dequeue(int length)
    {
        if (LockRead || Length < length)
        {
            return false;
        }

        StartOffset += length;
        return true;
    }

    /// <summary>Copies bytes out, whether or not the queue is locked.</summary>
    public bool Dequeue(byte[]? bytes, int offset, int length)
    {
        if (bytes is null || length > bytes.Length - offset || Length < length)
        {
            return false;
        }

        Array.Copy(_bytes, StartOffset, bytes, offset, length);
        StartOffset += length;
        return true;
    }
}
