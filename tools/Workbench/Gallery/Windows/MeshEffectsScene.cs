namespace Vexmoor.Workbench;

/// <summary>What changes the mesh of a text or a picture.</summary>
public sealed class MeshEffectsScene : GalleryScene
{
    protected internal override void Open() => Assets.Load<Template>("Gallery/MeshEffects")!.Instantiate()
        .Transform.FindDescendant("Cut")!.GetComponent<Text>()!.SetTextWithEllipsis("Tamsin of the Very Long Causeway");
}
