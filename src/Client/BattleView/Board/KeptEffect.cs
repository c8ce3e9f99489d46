/*
 * Wraps a pooled scene effect whose placing, turning and ending are left to its caller. Create
 * registers it with BoardEffects without an end time, and from then on that list calls
 * FollowAnchor on each update. Release must be the last call, since the wrapper itself then
 * returns to a pool.
 */
namespace Vexmoor.Client;

/// <summary>An effect that a sequence moves and ends itself. It is reused after its release.</summary>
internal sealed class KeptEffect : IEffectObject
{
    /// <summary>
    /// Scratch list shared by all instances; AimLines empties it so that it holds on to no
    /// renderers.
    /// </summary>
    private static readonly List<LineRenderer> Lines = [];

    private SceneObject _effect = null!;
    private Transform _artRoot = null!;
    private BoardEffects _effects = null!;
    /// <summary>
    /// Null lets Z take the same scale as X and Y.
    /// </summary>
    private float? _depthScale;
    private EffectPlacement _placement;
    private PoolObjectHandle<Entity> _anchor;
    private Quaternion _facing;

    public static KeptEffect? Create(
        string resPath, uint skinId, in EffectPlacement placement, long? depthScale, Transform artRoot, BoardEffects effects)
    {
        // Made before the wrapper is allocated, so a failure leaves nothing to give back.
        if (EffectSpot.Of(placement, artRoot).Create(resPath, skinId) is not { } effect)
        {
            return null;
        }

        KeptEffect kept = ObjectPool<KeptEffect>.DefaultAlloc();
        kept._effect = effect;
        kept._artRoot = artRoot;
        kept._effects = effects;
        kept._depthScale = depthScale is { } depth ? FixedMath.FixToFloat(depth) : null;
        kept._facing = Quaternion.Identity;
        // An infinite end outlasts even BoardEffects.Clear, as infinity is greater than
        // double.MaxValue; Release takes the entry off the list.
        effects.Add(effect, float.PositiveInfinity, kept);
        kept.Place(placement);
        return kept;
    }

    public void Place(in EffectPlacement placement)
    {
        _placement = placement;
        _anchor = placement is { Attached: true, Anchor: EntityPerformerCtrl ctrl } ? ctrl.Entity : default(PoolObjectHandle<Entity>);
        var spot = EffectSpot.Of(placement, _artRoot);
        // The parent comes first, because the position and scale that follow are relative to it.
        _effect.Transform.SetParent(spot.Parent);
        _effect.Transform.LocalPosition = spot.Position;
        _effect.Transform.LocalScale = new Vector3(spot.Scale, spot.Scale, _depthScale ?? spot.Scale);
    }

    public void SetFacing(long angle) => _effect.Transform.LocalRotation = _facing = EntityPerformerCtrl.RotationOf(angle);

    /// <summary>Hangs the effect on its entity again after that has lost or changed its model, as when the board was hidden.</summary>
    public void FollowAnchor()
    {
        if (_anchor.Value != null && EffectSpot.Of(_placement, _artRoot).Parent != _effect.Transform.Parent)
        {
            Place(_placement);
            // Place sets no rotation, so the last facing is applied again under the new parent.
            _effect.Transform.LocalRotation = _facing;
        }
    }

    public void AimLines(Vector2d target)
    {
        Vector3 start = _effect.Transform.Position, end = AtOwnHeight(target);
        _effect.GetComponent<EffectPlayer>()?.TargetPoint = end;
        foreach (LineRenderer line in _effect.GetComponentsInChildren(Lines))
        {
            line.SetPositions(start, end);
        }

        Lines.Clear();
    }

    /// <summary>
    /// The share is of the way still left: from X 0 towards 10, two calls with 0.5 reach 5 and then
    /// 7.5.
    /// </summary>
    public void MoveTowards(Vector2d pos, float share) =>
        _effect.Transform.Position = Vector3.Lerp(_effect.Transform.Position, AtOwnHeight(pos), share);

    public void Release()
    {
        _effects.Forget(_effect);
        BattleEffect.Release(_effect);
        ObjectPool<KeptEffect>.DefaultRecycle(this);
    }

    private Vector3 AtOwnHeight(Vector2d pos) => _artRoot.TransformPoint(pos.ToVector3Xzy()) with { Y = _effect.Transform.Position.Y };
}
