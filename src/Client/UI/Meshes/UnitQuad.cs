namespace Vexmoor.Client;

/// <summary>A unit quad around the origin that shows a rectangle of its renderer's texture.</summary>
public abstract class UnitQuad : BuiltMesh
{
    protected sealed override void Build()
    {
        Rect uv = ChooseUv();
        for (int corner = 0; corner < 4; corner++)
        {
            var share = new Vector2(corner % 2, corner / 2);
            AddVertex(share - new Vector2(0.5f), uv.Min + share * uv.Size, Color.White);
        }
        AddIndices(0, 1, 2, 2, 1, 3);
    }

    protected abstract Rect ChooseUv();
}
