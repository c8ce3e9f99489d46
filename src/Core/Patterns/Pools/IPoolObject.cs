namespace Vexmoor.Core;

/// <summary>An object that its pool tells when it is handed out and given back.</summary>
public interface IPoolObject : IVersionObject
{
    void OnAlloc();

    /// <summary>Runs before the version changes, so handles to the object still read.</summary>
    void OnRecycle();
}
