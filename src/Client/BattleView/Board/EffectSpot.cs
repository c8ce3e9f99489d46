namespace Vexmoor.Client;

/// <summary>Where in the scene an effect goes: under which object, where, and how large.</summary>
internal readonly record struct EffectSpot(Transform Parent, Vector3 Position, float Scale = 1)
{
    /// <summary>Its turn in the world; without one it is turned like its parent.</summary>
    public Quaternion? Direction { get; init; }

    /// <summary>Whose effect it is, which gives it the colour of a side.</summary>
    public Entity? Owner { get; init; }

    public Entity? Other { get; init; }

    /// <summary>Hanging on a node of the entity's model, or else on <paramref name="fallback"/>.</summary>
    public static EffectSpot On(EntityPerformerCtrl ctrl, EffectAttachPos pos, EffectScaleMode? mode, Transform fallback)
    {
        Transform node = ctrl.GetAttachNode(pos, mode == EffectScaleMode.Model ? ctrl.ScaleNode : fallback);
        float size = mode switch
        {
            EffectScaleMode.Model => ctrl.PerformerBaseScale,
            EffectScaleMode.Global => node.WorldScale.X,
            _ => 1,
        };
        return new EffectSpot(node, default, Inverse(size)) { Owner = ctrl.Entity };
    }

    /// <summary>Left standing where a node of the entity's model is now.</summary>
    public static EffectSpot Beside(EntityPerformerCtrl ctrl, EffectAttachPos pos, EffectScaleMode? mode)
    {
        float size = ctrl.GetAttachNode(pos, ctrl.ScaleNode).WorldScale.X;
        float scale = mode switch
        {
            EffectScaleMode.Default => size,
            EffectScaleMode.Model => size / ctrl.PerformerBaseScale,
            _ => 1,
        };
        return new EffectSpot(ctrl.Art.ArtRoot, ctrl.GetAttachPos(pos), scale) { Owner = ctrl.Entity };
    }

    public static EffectSpot Of(in EffectPlacement placement, Transform artRoot)
    {
        EffectSpot spot = placement.Anchor is not EntityPerformerCtrl ctrl ? new EffectSpot(artRoot, placement.Pos.ToVector3Xzy())
            : placement.Attached ? On(ctrl, placement.AttachPos, placement.ScaleMode, ctrl.ScaleNode)
            : Beside(ctrl, placement.AttachPos, placement.ScaleMode);
        return spot with
        {
            Position = spot.Position + Vector3.UnitY * FixedMath.FixToFloat(placement.Height),
            Scale = spot.Scale * FixedMath.FixToFloat(placement.Scale),
        };
    }

    public static float Inverse(float size) => size == 0 ? 1 : 1 / size;

    /// <summary>Takes the effect from its pool; none for an empty or unknown key.</summary>
    public SceneObject? Create(string? resPath, uint skinId)
    {
        if (SkinUtility.AllocPrefab(resPath, skinId, Parent, Position, new Vector3(Scale), Quaternion.Identity) is not { } effect)
        {
            return null;
        }

        if (Direction is { } direction)
        {
            effect.Transform.Rotation = direction;
        }

        effect.SetLayerRecursively(Parent.SceneObject.Layer);
        BattleEffect.Aim(effect, Owner, Other);
        return effect;
    }
}
