/*
 * Checks that a pool hands out returned objects again, last one first, and that handles notice
 * when their object has gone back. Token can run an action in its recycle hook, which lets a test
 * look at a handle in the middle of Recycle.
 */
namespace Vexmoor.Core.Tests;

public class PoolTests
{
    private readonly ObjectPool<Token> _pool = new();

    [Fact]
    public void TheLastObjectGivenBackComesFirstUntilThePoolsAreEmptied()
    {
        (Token? a, Token? b) = (_pool.Alloc(), _pool.Alloc());
        List<Token> both = [a, b];
        _pool.RecycleList(both);
        _pool.RecycleObject("not a token");
        Assert.Empty(both);
        Assert.Same(b, _pool.Alloc());

        ObjectPoolManager.Clear();
        Assert.NotSame(a, _pool.Alloc());
    }

    [Fact]
    public void HandlesEndAfterTheRecycleHook()
    {
        Token token = _pool.Alloc();
        PoolObjectHandle<Token> handle = token;
        bool readInHook = false;
        token.Recycling = () => readInHook = handle.HasValue;
        _pool.Recycle(token);

        Assert.True(readInHook);
        Assert.Same(token, _pool.Alloc());
        // The same token is in use again, yet the old handle stays empty because it belongs to the
        // earlier use.
        Assert.Null(handle.Value);
    }

    [Fact]
    public void AnObjectGivenBackTwiceIsHandedOutOnce()
    {
        Token token = _pool.Alloc();
        using var log = new LogCapture();
        _pool.Recycle(token);
        _pool.Recycle(token);

        // Were the token stored twice, both calls would return it.
        Assert.NotSame(_pool.Alloc(), _pool.Alloc());
        Assert.Equal(1u, token.PoolVersion);
        Assert.Single(log.Entries);
    }

    [Fact]
    public void DeadEntriesOfAHandleListReadAsNullUntilItIsTrimmed()
    {
        Token a = _pool.Alloc();
        Token b = _pool.Alloc();
        Token c = _pool.Alloc();
        PoolObjectHandleList<Token> list = [a, b, c];
        _pool.Recycle(b);

        // The dead entry keeps its place, so the other indexes hold until Trim closes the gap and
        // moves c from 2 to 1.
        Assert.Equal([a, null, c], list);
        Assert.Equal((-1, 1, 8), (list.IndexOf(b), list.IndexOf(null), list.Capacity));
        list.Trim();
        Assert.Equal([a, c], list);
    }

    private sealed class Token : PoolObject
    {
        public Action? Recycling { get; set; }

        public override void OnRecycle() => Recycling?.Invoke();
    }
}
