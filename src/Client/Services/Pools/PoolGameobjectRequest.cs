namespace Vexmoor.Client;

/// <summary>A caller's wait for a pool's template. It is used again once it was served or cancelled, so drop it then.</summary>
public sealed class PoolGameobjectRequest
{
    public GameObjectPool? Pool { get; internal set; }

    public bool Cancelled { get; internal set; }

    internal bool CanWait { get; set; }

    internal Action? ReadyCallback { get; set; }

    public void Cancel() => (Cancelled, ReadyCallback) = (true, null);

    internal void NotifyReady()
    {
        Action? callback = ReadyCallback;
        ReadyCallback = null;
        Guarded.Call(callback);
    }
}
