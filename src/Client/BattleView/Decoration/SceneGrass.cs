namespace Vexmoor.Client;

/// <summary>Grass as points in random order. Each point stands in the mesh four times, and the shader spreads these into a blade.</summary>
public sealed class SceneGrass : Grass
{
    private static readonly Vector2[] Corners = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)];

    protected override void Plant(Vector3[] roots, List<GrassVertex> vertices, List<int> indices)
    {
        for (int i = 0; i < roots.Length; i++)
        {
            int j = EngineRandom.Range(0, roots.Length);
            (roots[i], roots[j]) = (roots[j], roots[i]);
        }

        foreach (Vector3 root in roots)
        {
            int k = vertices.Count;
            float phase = (float)k / (Corners.Length * roots.Length);
            vertices.AddRange(Corners.Select(uv => new GrassVertex(root, uv, new Vector2(uv.Y, phase), uv with { X = uv.X - 0.5f })));
            indices.AddRange(k, k + 1, k + 2, k, k + 2, k + 3);
        }
    }

    protected override Material? MaterialFor(MeshRenderer renderer) => renderer.SharedMaterial ?? Material;
}
