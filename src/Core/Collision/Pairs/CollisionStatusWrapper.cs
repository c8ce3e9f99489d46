namespace Vexmoor.Core;

/// <summary>Bit 1 says touching now, bit 0 touching in the evaluation before.</summary>
public enum CollisionStatus
{
    None,
    Exit,
    Enter,
    Stay,
}

/// <summary>A contact state that is moved on evaluation by evaluation.</summary>
public struct CollisionStatusWrapper
{
    public CollisionStatus Status;

    /// <summary>Marks the current evaluation as touching.</summary>
    public void SetCollid() => Status |= CollisionStatus.Enter;

    /// <summary>Starts a new evaluation.</summary>
    public void Step() => Status = (CollisionStatus)((int)Status >> 1);
}
