namespace Vexmoor.Client;

/// <summary>Draws a graphic at a scale of its own, whatever the scale of its object is when the mesh is built.</summary>
public sealed class GraphicScaler : MeshEffect
{
    public float OrgScale { get; set => Change(ref field, value); } = 1;

    public override bool RunsWhileDisabled => true;

    public override void ModifyMesh(UIMesh mesh)
    {
        Vector2 scale = Transform.LocalScale.XY, middle = RectTransform.Rect.Center;
        if (scale.X == 0 || scale.Y == 0)
        {
            return;
        }

        foreach (ref UIVertex vertex in mesh.Vertices)
        {
            vertex.Position = (middle + (vertex.Position.XY - middle) * OrgScale / scale).WithZ(0);
        }
    }
}
