namespace Vexmoor.Simulation;

/// <summary>A board's pool for objects that buffs and sequences refer to without a handle: each rests until the board is cleared.</summary>
internal sealed class RoundPool<TBase>
    where TBase : class
{
    private const int MaxResting = 4096;

    private readonly ClassPools<TBase> _free = new();
    private readonly List<TBase> _resting = [];

    public TBase? Alloc(Type type) => _free.Alloc(type);

    /// <summary>What runaway records use up beyond a fixed number is left to the garbage collector.</summary>
    public void Retire(TBase item)
    {
        if (_resting.Count < MaxResting)
        {
            _resting.Add(item);
        }
    }

    public void ReleaseRetired()
    {
        foreach (TBase item in _resting)
        {
            _free.Recycle(item);
        }

        _resting.Clear();
    }
}
