namespace Vexmoor.Client;

/// <summary>An effect that a sequence moves and ends itself.</summary>
internal sealed class KeptEffect(SceneObject effect, Transform artRoot, BoardEffects effects, float? depthScale) : IEffectObject
{
    private static readonly List<LineRenderer> Lines = [];

    public static KeptEffect? Create(
        string resPath, uint skinId, in EffectPlacement placement, long? depthScale, Transform artRoot, BoardEffects effects)
    {
        if (EffectSpot.Of(placement, artRoot).Create(resPath, skinId) is not { } effect)
        {
            return null;
        }

        effects.Add(effect, float.PositiveInfinity);
        var kept = new KeptEffect(effect, artRoot, effects, depthScale is { } depth ? FixedMath.FixToFloat(depth) : null);
        kept.Place(placement);
        return kept;
    }

    public void Place(in EffectPlacement placement)
    {
        EffectSpot spot = EffectSpot.Of(placement, artRoot);
        effect.Transform.SetParent(spot.Parent);
        effect.Transform.LocalPosition = spot.Position;
        effect.Transform.LocalScale = new Vector3(spot.Scale, spot.Scale, depthScale ?? spot.Scale);
    }

    public void SetFacing(long angle) => effect.Transform.Rotation = EntityPerformerCtrl.RotationOf(angle);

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
