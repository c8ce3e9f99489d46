/*
 * While the effect is initialized, each presentation update turns its object along the line from
 * the owner's root node to the source's.
 */
namespace Vexmoor.Client;

public sealed class BecFaceToSourceMeta;

/// <summary>Keeps the effect's object turned towards the buff's source.</summary>
[ResMeta(typeof(BecFaceToSourceMeta))]
public sealed class BecFaceToSource : BuffEffectCtrl<BecFaceToSource, BecFaceToSourceMeta>, IPresentationUpdator
{
    public void UpdatePresentation(float deltaSeconds)
    {
        // Two nodes on one spot give no direction to look along, so the last rotation stays.
        if (Buff.MainSource is { } source && source.PerformerCtrl.RootNode.Position - View.RootNode.Position is var way
            && way != Vector3.Zero)
        {
            Effect.EffectObj?.Transform.Rotation = Quaternion.LookRotation(way);
        }
    }

    protected override void OnInitialize() => View.Art.AddPresentationUpdator(this);

    protected override void OnUninitialize() => View.Art.RemovePresentationUpdator(this);
}
