namespace Vexmoor.Client;

/// <summary>An effect that a sequence moves and ends itself.</summary>
internal sealed class KeptEffect(SceneObject effect, Transform artRoot, BoardEffects effects, float? depthScale) : IEffectObject
{
    private static readonly List<LineRenderer> Lines = [];

    private EffectPlacement _placement;
    private PoolObjectHandle<Entity> _anchor;
    private Quaternion _facing = Quaternion.Identity;

    public static KeptEffect? Create(
        string resPath, uint skinId, in EffectPlacement placement, long? depthScale, Transform artRoot, BoardEffects effects)
    {
        if (EffectSpot.Of(placement, artRoot).Create(resPath, skinId) is not { } effect)
        {
            return null;
        }

        var kept = new KeptEffect(effect, artRoot, effects, depthScale is { } depth ? FixedMath.FixToFloat(depth) : null);
        effects.Add(effect, float.PositiveInfinity, kept);
        kept.Place(placement);
        return kept;
    }

    public void Place(in EffectPlacement placement)
    {
        _placement = placement;
        _anchor = placement is { Attached: true, Anchor: EntityPerformerCtrl ctrl } ? ctrl.Entity : default(PoolObjectHandle<Entity>);
        EffectSpot spot = EffectSpot.Of(placement, artRoot);
        effect.Transform.SetParent(spot.Parent);
        effect.Transform.LocalPosition = spot.Position;
        effect.Transform.LocalScale = new Vector3(spot.Scale, spot.Scale, depthScale ?? spot.Scale);
    }

    public void SetFacing(long angle) => effect.Transform.LocalRotation = _facing = EntityPerformerCtrl.RotationOf(angle);

    /// <summary>Hangs the effect on its entity again after that has lost or changed its model, as when the board was hidden.</summary>
    public void FollowAnchor()
    {
        if (_anchor.Value != null && EffectSpot.Of(_placement, artRoot).Parent != effect.Transform.Parent)
        {
            Place(_placement);
            effect.Transform.LocalRotation = _facing;
        }
    }

    public void AimLines(Vector2d target)
    {
        Vector3 start = effect.Transform.Position, end = AtOwnHeight(target);
        effect.GetComponent<EffectPlayer>()?.TargetPoint = end;
        foreach (LineRenderer line in effect.GetComponentsInChildren(Lines))
        {
            line.SetPositions(start, end);
        }

        Lines.Clear();
    }

    public void MoveTowards(Vector2d pos, float share) =>
        effect.Transform.Position = Vector3.Lerp(effect.Transform.Position, AtOwnHeight(pos), share);

    public void Release()
    {
        effects.Forget(effect);
        BattleEffect.Release(effect);
    }

    private Vector3 AtOwnHeight(Vector2d pos) => artRoot.TransformPoint(pos.ToVector3Xzy()) with { Y = effect.Transform.Position.Y };
}
