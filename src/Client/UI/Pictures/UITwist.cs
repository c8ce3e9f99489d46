namespace Vexmoor.Client;

/// <summary>Pulls the corners of a graphic's rectangle to other places, and the graphic with them.</summary>
public sealed class UITwist : MeshEffect
{
    /// <summary>Pulls the parent's rectangle instead, so that several graphics bend as one.</summary>
    public bool UseParentRect { get; set => Change(ref field, value); }

    public Vector2 LeftBottom { get; set => Change(ref field, value); }

    public Vector2 LeftTop { get; set => Change(ref field, value); }

    public Vector2 RightBottom { get; set => Change(ref field, value); }

    public Vector2 RightTop { get; set => Change(ref field, value); }

    public override void ModifyMesh(UIMesh mesh)
    {
        Rect rect = UseParentRect && Transform.Parent is RectTransform parent
            ? new Rect(parent.Rect.Min - Transform.LocalPosition.XY, parent.Rect.Size)
            : RectTransform.Rect;
        if (rect.Width == 0 || rect.Height == 0)
        {
            return;
        }

        foreach (ref UIVertex vertex in mesh.Vertices)
        {
            var part = Vector2.Clamp((vertex.Position.XY - rect.Min) / rect.Size, Vector2.Zero, Vector2.One);
            var pull = Vector2.Lerp(Vector2.Lerp(LeftBottom, RightBottom, part.X), Vector2.Lerp(LeftTop, RightTop, part.X), part.Y);
            vertex.Position = (rect.Min + rect.Size * part + pull).WithZ(0);
        }
    }
}
