namespace Vexmoor.Core;

/// <summary>The plain base of pooled classes. The pool resets nothing: whoever takes an object sets every field.</summary>
public class PoolObject : IPoolObject
{
    public uint PoolVersion { get; set; }

    public virtual void OnAlloc()
    {
    }

    public virtual void OnRecycle()
    {
    }
}
