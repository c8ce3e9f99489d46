/*
 * Draws one mesh particle, in a way that depends on the mesh's vertex layout. Paint first has
 * WorldOf build the matrix from flight, pose and tumbling, then joins plain meshes, draws unknown
 * layouts lit and without the particle's colour, or sends model meshes with data for each
 * instance. A missing or destroyed mesh draws nothing.
 */
namespace Vexmoor.Engine;

/// <summary>Draws the particles that are small meshes; all of one mesh are one draw call, outlines included.</summary>
internal static class MeshPainter
{
    private const float Still = 1e-4f;

    public static void Paint(RenderQueue queue, in Particle particle, in EffectAxes axes, Color color)
    {
        if (particle.Layer.Mesh is not { IsAlive: true } mesh)
        {
            return;
        }

        Matrix4x4 world = WorldOf(particle, axes);
        if (mesh.Layout == Vertex.Layout)
        {
            queue.DrawJoined(mesh, BuiltInMaterials.Sprite, world, color);
            return;
        }

        if (mesh.Layout != ModelVertex.Layout)
        {
            queue.DrawMesh(mesh, BuiltInMaterials.Lit, world);
            return;
        }

        Span<Vector4> instance = stackalloc Vector4[InstanceData.MatrixLength + 2];
        InstanceData.WriteMatrix(world, instance);
        // Colour and ghost follow the matrix, in this order, which is why the span is two longer
        // than a matrix.
        instance[^2] = color.ToVector();
        instance[^1] = new Vector4(particle.Layer.Look.Ghost);
        (Material? material, int submesh) = color.A > 0.5f
            ? (EffectMaterials.SolidMesh, ModelMesh.OutlinedSubmesh)
            : (EffectMaterials.FaintMesh, ModelMesh.SurfaceSubmesh);
        queue.DrawMesh(mesh, material, instance, submesh: submesh);
    }

    private static Matrix4x4 WorldOf(in Particle particle, EffectAxes axes)
    {
        (ParticleLook look, Vector3 birthPlace) = (particle.Layer.Look, particle.BirthPlace());
        Vector3 place = particle.PositionAt(particle.Age, birthPlace, axes);
        bool bounces = particle.Layer.Flight.Bounce is not null;
        Vector3 way = bounces
            || look.Facing == ParticleFacing.Way ? EffectPainter.Movement(particle, birthPlace, place, axes, 0.03f) : default;
        bool moves = way.Length() > Still * particle.Run.Unit;
        Vector3 angles = look.Pose + new Vector3(0, particle.Turn(birthPlace), 0);
        // A bouncing particle that has come to rest drops its tumbling and lies in its pose;
        // without bounces it tumbles on. Unless all tumble alike, the chance varies the rate from
        // 0.6 to 1.4 on each axis.
        if (moves || !bounces)
        {
            var chance = new Vector3(particle.Chance(20), particle.Chance(21), particle.Chance(22));
            angles += look.Tumble * particle.Age * (look.TumblesAlike ? Vector3.One : new Vector3(0.6f) + (chance * 0.8f));
        }

        if (moves && look.Facing == ParticleFacing.Way)
        {
            var ahead = Vector3.Normalize(way);
            // Straight along the up axis there may be no right to derive, so the effect's own is
            // used.
            Vector3 right = EffectAxes.Along(ahead, axes.Up)?.Right ?? axes.Right;
            axes = new EffectAxes(right, Vector3.Cross(ahead, right), ahead);
        }

        float size = particle.Size;
        var frame = Matrix4x4.Create(
            new Vector4(axes.Right * size, 0), new Vector4(axes.Up * size, 0), new Vector4(axes.Ahead * size, 0), new Vector4(place, 1));
        // Vectors multiply from the left, so the mesh is turned first, then scaled and placed by
        // the frame.
        return ModelPart.Turn(angles) * frame;
    }
}
