/*
 * Dresses the near view of the moor with decorations built from meshes and components. Open sows a
 * patch of each grass, adds the merged stalk and the button, and every three seconds puts down
 * another lantern with ScaleDestory on it. The builders share no fields; what matters is the order
 * of steps within each.
 */
namespace Vexmoor.Workbench;

/// <summary>Both kinds of grass, effects that shrink away, a button, and a skinned stalk with a rigid head merged into its mesh.</summary>
public sealed class DecorationsScene : GalleryScene
{
    protected internal override void Open()
    {
        (Scenery scenery, Camera camera) = StageProps.ShowPlace("moor");
        scenery.Viewpoint = "near";
        scenery.Aim(camera);
        Sow<SceneGrass>(new Vector3(-2.4f, 0, -2));
        Sow<SceneGrass1>(new Vector3(2.4f, 0, -2));
        ShowMergedStalk();
        ShowButton();
        scenery.InvokeRepeating(
            () => StageProps.ShowModel("prop/lantern", new Vector3(0, 0, 1)).SceneObject.AddComponent<ScaleDestory>(), 0, 3);
    }

    private static void Sow<T>(Vector3 middle)
        where T : Grass, new()
    {
        var patch = new SceneObject(typeof(T).Name);
        // Kept inactive until the last line of the method, so that the grass does not come to life
        // before its renderer, maps and wind are set.
        patch.SetActive(false);
        MeshRenderer ground = new SceneObject("Ground", patch.Transform).AddComponent<MeshRenderer>();
        // The ground itself is not drawn. Its mesh has no indices and only supplies 500 random
        // points, up to 1.2 from the middle along x and z.
        ground.Enabled = false;
        ground.Transform.Position = middle;
        ground.SharedMaterial = new Material("Scene/Grass");
        ground.Mesh = new Mesh();
        ground.Mesh.SetVertices<Vertex>([.. Enumerable.Range(0, 500).Select(_ =>
            new Vertex(new Vector3(EngineRandom.Range(-1.2f, 1.2f), 0, EngineRandom.Range(-1.2f, 1.2f)), default, Color.White))]);

        T grass = patch.AddComponent<T>();
        grass.OriginMeshRenderer = ground;
        grass.GrassMap = grass.GrassAlphaMap = Assets.Load<Texture2D>("scene/blade");
        grass.Wind = new Vector4(0.12f, 0, 0.04f, 2);
        patch.SetActive(true);
    }

    private static void ShowButton()
    {
        SceneObject button = StageProps.ShowModel("prop/lantern", new Vector3(2.4f, 0, 1)).SceneObject;
        button.AddComponent<BoxCollider>();
        button.AddComponent<MatchRecordButton>();
    }

    private static void ShowMergedStalk()
    {
        Transform root = new SceneObject("Stalk").Transform, top = new SceneObject("Top", root).Transform;
        top.LocalPosition = new Vector3(0, 1.6f, 0);
        Mesh body = Pillar(0.1f, 1.6f, Theme.Color("wisp"));
        SkinnedMeshRenderer skinned = root.SceneObject.AddComponent<SkinnedMeshRenderer>();
        skinned.Bones = [root, top];
        // Vertices at height 0 follow bone 0, the root, and those at 1.6 follow bone 1, the top.
        // The bind matrices are read while the stalk is still at the origin, where mesh and bones
        // agree, so the root may be moved only afterwards.
        skinned.Skin = new Skin(
            body, [.. body.GetPositions().Select(point => BoneWeight.Rigid(point.Y > 0 ? 1 : 0))], [root.WorldToLocal, top.WorldToLocal]);

        MeshRenderer head = new SceneObject("Head", top).AddComponent<MeshRenderer>();
        head.Mesh = Pillar(0.3f, 0.5f, Theme.Color("lantern"));
        root.SceneObject.AddComponent<SkinCombineMesh>().Combine(skinned, [new BoneMeshMap(top, head)]);
        root.Position = new Vector3(0, 0, -3);
        // The top swings between x = -0.2 and 0.6 without end, and bends the stalk because the
        // upper ring is bound to it.
        top.TweenLocalX(0.6f, 1).From(-0.2f).SetLoops(-1, LoopKind.Yoyo);
    }

    /// <summary>
    /// Makes an upright tube with a lid and no floor: 16 sides with a lower and an upper vertex
    /// each, 32 in all.
    /// </summary>
    private static Mesh Pillar(float radius, float height, Color color)
    {
        const int Sides = 16;
        List<LitVertex> vertices = [];
        List<int> indices = [];
        for (int i = 0; i < Sides; i++)
        {
            var outwards = new Vector3(MathF.Cos(i * MathF.Tau / Sides), 0, MathF.Sin(i * MathF.Tau / Sides));
            // The remainder joins the last side to the first: i = 15 has foot 30 and nextFoot 0.
            int foot = 2 * i, nextFoot = 2 * ((i + 1) % Sides);
            vertices.Add(new LitVertex(outwards * radius, default, color, outwards));
            vertices.Add(new LitVertex(outwards * radius + Vector3.UnitY * height, default, color, outwards));
            // Two triangles make the side, and the third is a slice of the lid, fanned out from
            // vertex 1. For the first and last side that slice has no area, as two of its corners
            // are the same vertex.
            indices.AddRange(foot, foot + 1, nextFoot + 1, foot, nextFoot + 1, nextFoot, 1, nextFoot + 1, foot + 1);
        }

        var mesh = new Mesh();
        mesh.SetVertices<LitVertex>([.. vertices]);
        mesh.SetIndices([.. indices]);
        return mesh;
    }
}
