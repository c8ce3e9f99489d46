/*
 * Checks the shared pool of byte arrays and the two buffer types tested with it: which array is
 * handed out, when its content is wiped, and when a queue may move its bytes.
 */
namespace Vexmoor.Core.Tests;

public class BufferTests
{
    /// <summary>
    /// The pool is static, so arrays freed by an earlier test could otherwise be handed out here.
    /// </summary>
    public BufferTests() => BufferAllocator.ClearAll();

    [Fact]
    public void TheShortestFittingArrayIsReusedOldestFirst()
    {
        byte[][] arrays = [new byte[16], new byte[8], new byte[32], new byte[16]];
        Array.ForEach(arrays, BufferAllocator.Free);

        // For 9 bytes both arrays of 16 fit better than the one of 32, and the one freed first
        // wins.
        Assert.Same(arrays[0], BufferAllocator.Alloc(9));
        Assert.Same(arrays[3], BufferAllocator.Alloc(16));
        Assert.Equal(1_024, BufferAllocator.Alloc(1_000).Length);
        Assert.Empty(BufferAllocator.Alloc(-3));
        Assert.Throws<ArgumentOutOfRangeException>(() => BufferAllocator.Alloc(BufferAllocator.MaxLength + 1));
    }

    [Fact]
    public void AnArrayHasOneUserAndSecretsAreWiped()
    {
        var buffer = new ByteBuffer(8, secret: true) { [0] = 42 };
        byte[] bytes = buffer;
        using var log = new LogCapture();
        buffer.Dispose();
        buffer.Dispose();
        // The array is already back in the pool. Releasing it again must not file it twice, or two
        // later callers would share it.
        BufferAllocator.Free(bytes);

        Assert.Equal(0, bytes[0]);
        Assert.NotSame(BufferAllocator.Alloc(8), BufferAllocator.Alloc(8));
        Assert.Single(log.Entries);
    }

    [Fact]
    public void AQueueMakesRoomUnlessItIsLocked()
    {
        var queue = new QueueBuffer(5);
        byte[] read = new byte[4];
        queue.Enqueue([1, 2, 3, 4]);
        queue.Dequeue(3);
        queue.LockRead = true;
        // One byte is left at the end of the used part, and one place is free behind it. Three
        // more bytes fit into 5 only if that byte moves to the front, which the lock forbids.
        Assert.False(queue.Enqueue([5, 6, 7]) || queue.Dequeue(1));

        queue.LockRead = false;
        // Given just a count, the queue makes no room, even when unlocked.
        Assert.False(queue.Enqueue(3));
        Assert.True(queue.Enqueue([5, 6, 7]) && queue.Dequeue(read, 0, 4));
        Assert.Equal([4, 5, 6, 7], read);
    }
}
