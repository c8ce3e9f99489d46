namespace Vexmoor.Client;

/// <summary>A look that is laid over the materials of a model.</summary>
public abstract class RendererMaterialModify
{
    public abstract void Apply(RendererMaterialInfo rmi);
}
