namespace Vexmoor.Engine;

/// <summary>
/// Changes the mesh of the graphic on its object whenever that is built. Several effects run in the order of their components.
/// </summary>
public abstract class MeshEffect : UIComponent
{
    public Graphic? Graphic => GetComponent<Graphic>();

    public virtual bool RunsWhileDisabled => false;

    public abstract void ModifyMesh(UIMesh mesh);

    protected override void OnEnable() => Graphic?.MarkVerticesDirty();

    protected override void OnDisable() => Graphic?.MarkVerticesDirty();

    protected void Change<T>(ref T setting, T value)
    {
        if (Setting.Change(ref setting, value) && IsActiveAndEnabled)
        {
            Graphic?.MarkVerticesDirty();
        }
    }
}
