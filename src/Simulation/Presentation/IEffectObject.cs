namespace Vexmoor.Simulation;

/// <summary>A scene object that a sequence keeps for a while.</summary>
public interface IEffectObject
{
    void Place(in EffectPlacement placement);

    /// <summary>Turns the object to a facing on the board, in fixed-point radians.</summary>
    void SetFacing(long angle);

    /// <summary>Draws every line of the object from the object to a point of the board, at the object's height.</summary>
    void AimLines(Vector2d target);

    /// <summary>Moves the object a share of the way to a point of the board, keeping its height.</summary>
    void MoveTowards(Vector2d pos, float share);

    /// <summary>Gives the object back; it must not be used afterwards.</summary>
    void Release();
}
