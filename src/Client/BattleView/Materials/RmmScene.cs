namespace Vexmoor.Client;

/// <summary>Shows a piece as it stands on the board, whatever look it had.</summary>
public sealed class RmmScene : RendererMaterialModify
{
    public static RmmScene Default { get; } = new();

    public override void Apply(RendererMaterialInfo rmi) => rmi.DestroyDynMat();
}
