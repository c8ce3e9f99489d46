/*
 * Rebuilds a graphic's mesh so that the shifted, recoloured copies come first and the unchanged
 * original last, which draws it over them. ModifyMesh works through one static scratch mesh that
 * subclasses share too, so calls must not overlap.
 */
namespace Vexmoor.Engine;

/// <summary>Draws a copy of the graphic in one colour behind it.</summary>
public class Shadow : MeshEffect
{
    private static readonly UIMesh _original = new();

    public Color Color { get; set => Change(ref field, value); } = new(0, 0, 0, 0.5f);

    public Vector2 Offset { get; set => Change(ref field, value); } = new(1, -1);

    /// <summary>Whether the copy fades with the graphic.</summary>
    public bool UseGraphicAlpha { get; set => Change(ref field, value); } = true;

    public override void ModifyMesh(UIMesh mesh)
    {
        _original.Clear();
        _original.Add(mesh);
        mesh.Clear();
        AddBehind(mesh, _original);
        mesh.Add(_original);
    }

    protected virtual void AddBehind(UIMesh mesh, UIMesh original) => AddCopy(mesh, original, Offset, Color);

    /// <summary>
    /// The span points into the mesh's own list, so use it before adding more. With UseGraphicAlpha
    /// the alphas multiply: 200 on a vertex of 128 gives 100.
    /// </summary>
    protected Span<UIVertex> AddCopy(UIMesh mesh, UIMesh original, Vector2 offset, Color32 color)
    {
        Span<UIVertex> copy = mesh.Add(original);
        foreach (ref UIVertex vertex in copy)
        {
            vertex.Position += offset.WithZ(0);
            vertex.Color = UseGraphicAlpha ? color with { A = (byte)(color.A * vertex.Color.A / 255) } : color;
        }

        return copy;
    }
}
