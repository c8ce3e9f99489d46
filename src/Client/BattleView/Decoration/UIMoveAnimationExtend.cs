/*
 * Each late update places the object anew from the two end points, so it follows them if they
 * move.
 */
namespace Vexmoor.Client;

/// <summary>Places its object on a bent path. An animation drives <see cref="ActiveId"/> and <see cref="Progress"/>.</summary>
public sealed class UIMoveAnimationExtend : Component, ILateUpdate
{
    /// <summary>-1 for none.</summary>
    public int ActiveId = -1;

    public float Progress;
    public List<MoveAnimationData> MoveAnims = [];

    public void LateUpdate()
    {
        foreach (MoveAnimationData move in MoveAnims)
        {
            if (ActiveId != -1 && move.Id == ActiveId && move is { StartPoint: { IsAlive: true } start, EndPoint: { IsAlive: true } end })
            {
                Vector3 way = end.Position - start.Position;
                // The way turned by a quarter: (3, 4) gives (-0.8, 0.6). A level way bends upwards
                // in either direction, and a zero way is never normalized.
                Vector3 side = way.Y == 0 ? Vector3.UnitY : Vector3.Normalize(new Vector3(-way.Y, way.X, 0));
                // Progress 0.5 with a curve value of 0.2 bends by 0.3 of OffsetValue.
                float bend = Progress - Math.Clamp(move.MoveCurve.Evaluate(Progress), 0, 1);
                Transform.Position = start.Position + way * Math.Clamp(Progress, 0, 1) + side * move.OffsetValue * bend;
            }
        }
    }
}
