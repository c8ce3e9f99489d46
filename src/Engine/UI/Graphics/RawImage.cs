namespace Vexmoor.Engine;

/// <summary>Draws any texture, also one that a camera renders into; without one, its plain colour.</summary>
public class RawImage : Graphic
{
    public Texture? Picture { get; set => Change(ref field, value); }

    /// <summary>The part of the texture that is shown, from 0 to 1.</summary>
    public Rect UV { get; set => Change(ref field, value); } = new(0, 0, 1, 1);

    public override Texture? Texture => Picture;

    public void SetNativeSize()
    {
        if (Picture is { IsAlive: true })
        {
            RectTransform.Size = new Vector2(Picture.Width, Picture.Height) * UV.Size;
        }
    }

    protected override void BuildMesh(UIMesh mesh, Rect rect) =>
        mesh.AddQuad(rect, Color, UV, Picture is null ? UIVertex.Solid : UIVertex.Picture);
}
