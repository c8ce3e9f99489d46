namespace Vexmoor.Workbench;

/// <summary>A whole screen made of widgets alone, without a class of its own.</summary>
public sealed class ShopScene : GalleryScene
{
    protected internal override void Open() => Assets.Load<Template>("Gallery/Shop")!.Instantiate();
}
