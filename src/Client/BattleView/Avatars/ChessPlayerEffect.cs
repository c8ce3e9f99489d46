/*
 * Creates a pooled effect object at an avatar and gives it back on Hide. Show works out parent,
 * offset and scale from the two modes in the effect's data.
 */
namespace Vexmoor.Client;

/// <summary>An effect that an avatar wears until it is taken off; it has an object only while the avatar is shown.</summary>
internal sealed class ChessPlayerEffect(ChessmanPlayerEffectResMeta meta)
{
    private SceneObject? _shown;

    public void Show(ChessPlayerPerformer avatar, Transform artRoot)
    {
        // Showing again replaces the object instead of leaving the earlier one behind.
        Hide();
        Transform root = avatar.GetRootTransform(), node = avatar.GetAttachNode(meta.AttachPos) ?? root;
        Vector3 lift = Vector3.UnitY * meta.HeightOffset;
        // Attach uses the node itself as the place. BodyPos uses artRoot with the node's present
        // offset from it. Any other position mode starts from the avatar's root.
        EffectSpot spot = (meta.PosMode, meta.ScaleMode) switch
        {
            (EffectPosMode.Attach, EffectScaleMode.Model) => new(node, lift * avatar.Scale, avatar.Scale),
            (EffectPosMode.Attach, EffectScaleMode.Global) => new(node, default, EffectSpot.Inverse(node.WorldScale.X)),
            (EffectPosMode.Attach, _) => new(node, default),
            (EffectPosMode.BodyPos, EffectScaleMode.Model) => Beside(node, avatar.Scale),
            (EffectPosMode.BodyPos, EffectScaleMode.Global) => Beside(node, 1),
            (EffectPosMode.BodyPos, _) => Beside(node, node.WorldScale.X),
            _ => Beside(root, 1),
        };
        // The data's own scale multiplies the mode's: 1.5 and 2 give 3.
        _shown = (spot with { Scale = spot.Scale * meta.Scale }).Create(meta.Res, 0);

        EffectSpot Beside(Transform place, float scale) => new(artRoot, place.Position - artRoot.Position + lift, scale);
    }

    public void Hide() => GameObjectPoolMgr.Recycle(ref _shown);
}
