namespace Vexmoor.Client;

/// <summary>Puts a fading reflection below a label, in the label's own colour.</summary>
public sealed class TextMirror : MeshEffect
{
    /// <summary>Between the lowest point of the text and its reflection.</summary>
    public float distance { get; set => Change(ref field, value); }

    /// <summary>At the top of the reflection, from 0 to 255.</summary>
    public int Alpha { get; set => Change(ref field, value); } = 75;

    public override void ModifyMesh(UIMesh mesh)
    {
        Rect bounds = mesh.Bounds;
        if (bounds.Height <= 0)
        {
            return;
        }

        Color32 color = Graphic!.Color;
        foreach (ref UIVertex vertex in mesh.Add(mesh))
        {
            vertex.Color = color with { A = (byte)((byte)Alpha * Mathf.InverseLerp(bounds.YMax, bounds.Y, vertex.Position.Y)) };
            vertex.Position.Y = 2 * bounds.Y - vertex.Position.Y - distance;
        }
    }
}
