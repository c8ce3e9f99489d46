namespace Vexmoor.Engine;

/// <summary>Something that a canvas draws in a rectangle. Its mesh is kept until a setting or the rectangle's size changes.</summary>
public abstract class Graphic : UIComponent
{
    private const int SlicedQuads = 9;

    private readonly UIMesh _mesh = new();
    private Rect _builtFor;
    private bool _isDirty = true;

    public Color Color { get; set => Change(ref field, value); } = Color.White;

    [Runtime]
    public float Alpha
    {
        get => Color.A;
        set => Color = Color.WithAlpha(value);
    }

    /// <summary>Whether it takes pointer events and hides what lies behind it from them.</summary>
    public bool RaycastTarget { get; set; } = true;

    /// <summary>Rounds the corners of the rectangle; whatever lies outside is cut off.</summary>
    public float Radius { get; set; }

    /// <summary>None, or a material of one of the shaders in <see cref="UIShaders"/>.</summary>
    public Material? Material { get; set; }

    public virtual Texture? Texture => null;

    /// <summary>Drawn a little brighter, as under the mouse.</summary>
    internal bool IsHighlighted { get; set; }

    internal Rect MeshBounds { get; private set; }

    public void MarkVerticesDirty() => _isDirty = true;

    /// <summary>Takes now the memory that it needs for whatever it usually shows, so that a later change allocates nothing.</summary>
    public virtual void Reserve() => ReserveQuads(SlicedQuads);

    /// <summary>The finished mesh, effects included.</summary>
    public UIMesh GetMesh()
    {
        Rect rect = RectTransform.Rect;
        if (!_isDirty && rect == _builtFor && !IsOutdated)
        {
            return _mesh;
        }

        _builtFor = rect;
        _isDirty = false;
        _mesh.Clear();
        BuildMesh(_mesh, rect);
        foreach (Component component in SceneObject.Components)
        {
            if (component is MeshEffect effect && (effect.Enabled || effect.RunsWhileDisabled))
            {
                effect.ModifyMesh(_mesh);
            }
        }

        MeshBounds = _mesh.Bounds;
        return _mesh;
    }

    /// <summary>Whether a point inside the rectangle counts as a hit.</summary>
    protected internal virtual bool IsHit(Vector2 point) => true;

    /// <summary>For what the mesh depends on without being told of a change.</summary>
    protected virtual bool IsOutdated => false;

    protected abstract void BuildMesh(UIMesh mesh, Rect rect);

    /// <summary>Each effect is taken to add one copy.</summary>
    protected void ReserveQuads(int quads)
    {
        int copies = 1;
        foreach (Component component in SceneObject.Components)
        {
            copies *= component is MeshEffect ? 2 : 1;
        }

        _mesh.Reserve(quads * copies);
    }

    protected void Change<T>(ref T setting, T value) => _isDirty |= Setting.Change(ref setting, value);
}
