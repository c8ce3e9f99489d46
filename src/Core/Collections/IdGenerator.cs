namespace Vexmoor.Core;

/// <summary>Hands out ids from 1 and reuses returned ones, the latest first. The sequence is part of the match's state.</summary>
public sealed class IdGenerator
{
    private readonly Stack<uint> _free = [];
    private uint _maxId;

    public uint Get() => _free.TryPop(out uint id) ? id : ++_maxId;

    public void Return(uint id) => _free.Push(id);

    public void Reset()
    {
        _free.Clear();
        _maxId = 0;
    }
}
