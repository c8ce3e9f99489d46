/*
 * Builds a ladder of four vertex pairs on each root, for the base class to turn into a mesh.
 */
namespace Vexmoor.Client;

/// <summary>Grass as upright strips of three quads, which bend in the wind.</summary>
public sealed class SceneGrass1 : Grass
{
    private const int Quads = 3;

    protected override void Plant(Vector3[] roots, List<GrassVertex> vertices, List<int> indices)
    {
        Vector3 toEdge = Vector3.UnitX * Width / 2;
        foreach (Vector3 root in roots)
        {
            // Drawn once per blade, so its rows share one phase.
            float phase = EngineRandom.Value;
            for (int i = 0; i <= Quads; i++)
            {
                int k = vertices.Count;
                float share = (float)i / Quads;
                Vector3 middle = root + Vector3.UnitY * share * Height;
                // The sway grows from 0 at the root to 0.9 at the tip.
                var sway = new Vector2(i * 0.3f, phase);
                vertices.Add(new GrassVertex(middle + toEdge, new Vector2(0, share), sway));
                vertices.Add(new GrassVertex(middle - toEdge, new Vector2(1, share), sway));
                if (i < Quads)
                {
                    // k + 2 and k + 3 belong to the next row, so the top row starts no quad.
                    indices.AddRange(k, k + 1, k + 2, k + 2, k + 1, k + 3);
                }
            }
        }
    }
}
