namespace Vexmoor.Engine;

/// <summary>Tints a graphic from one colour at the top of its rectangle to another at the bottom.</summary>
public sealed class VerticalGradient : MeshEffect
{
    public Color Top { get; set => Change(ref field, value); } = Color.White;

    public Color Bottom { get; set => Change(ref field, value); } = Color.White;

    public override void ModifyMesh(UIMesh mesh)
    {
        Rect rect = RectTransform.Rect;
        foreach (ref UIVertex vertex in mesh.Vertices)
        {
            vertex.Color = (Color)vertex.Color * Color.Lerp(Bottom, Top, Mathf.InverseLerp(rect.Y, rect.YMax, vertex.Position.Y));
        }
    }
}
