/*
 * Tests scenery behaviour outside a match: where lightmaps land in the shared Lightmaps.Current
 * list, how grass meshes are built from a ground mesh, and how a shrinking effect returns to its
 * pool. The lightmap tests first clear and fill that static list, because the expected indices
 * count from what it already holds. Components that read their settings on activation are made
 * through Create, which sets them while the object is still inactive.
 */
namespace Vexmoor.Client.Tests;

public sealed class DecorationTests : ClientTest
{
    [Fact]
    public void EachTemplatesLightmapsFollowThoseThatTheSceneHas()
    {
        Lightmaps.Current.Clear();
        Lightmaps.Current.Add(new LightMapInfo(Texture2D.White));

        // One map is already present, so the first object's two maps take places 1 and 2 and its
        // local index 1 becomes 2. The second object's three start at 3, so its index 1 becomes 4,
        // and 1 + 2 + 3 gives 6 maps.
        int[] indices = [Baked(lightmaps: 2), Baked(lightmaps: 3)];

        Assert.Equal([2, 4], indices);
        Assert.Equal(6, Lightmaps.Current.Count);

        static int Baked(int lightmaps) => Create<PrefabLightmapData>(data =>
        {
            data.LightmapRenderInfos.Add(new() { Renderer = data.SceneObject.AddComponent<MeshRenderer>(), MapIndex = 1 });
            data.LightMapInfos.AddRange(Enumerable.Repeat(new LightMapInfo(Texture2D.White), lightmaps));
        }).GetComponent<LightmapPlace>()!.Index;
    }

    [Theory]
    [InlineData(true, 4, 5)]
    [InlineData(false, 1, 2)]
    public void RecordedLightmapsFollowOrReplaceThoseOfTheScene(bool isAdditive, int index, int count)
    {
        var map = new LightMapInfo(Texture2D.White);
        Lightmaps.Current.Clear();
        Lightmaps.Current.AddRange(map, map, map);
        MeshRenderer wall = new SceneObject("Wall").AddComponent<MeshRenderer>();
        var config = new SceneSettingConfig { LightMapInfos = [map, map], LightmapRenderInfos = [new() { Renderer = wall, MapIndex = 1 }] };

        // Additive settings append to the three maps present, so local index 1 becomes 3 + 1 = 4
        // of 5. Otherwise the two new maps replace them and the index stays 1.
        config.ApplyLightSettings(isAdditive);

        Assert.Equal((index, count), (wall.GetComponent<LightmapPlace>()!.Index, Lightmaps.Current.Count));
    }

    [Fact]
    public void ABladeGrowsFromEveryVertex()
    {
        MeshRenderer ground = new SceneObject("Ground").AddComponent<MeshRenderer>();
        ground.Transform.Position = Vector3.UnitY;
        ground.Mesh = new Mesh();
        ground.Mesh.SetVertices<Vertex>(new Vertex[100]);

        Mesh blades = Create<SceneGrass1>(grass => (grass.OriginMeshRenderer, grass.Height) = (ground, 2)).Mesh!;

        // Each of the 100 vertices yields 8 vertices and 18 indices. The highest point is the
        // ground's height of 1 plus the blade height of 2.
        Assert.Equal((800, 1800, 3f), (blades.VertexCount, blades.GetIndices().Length, blades.GetPositions().Max(point => point.Y)));
    }

    [Fact]
    public void ShuffledGrassKeepsEveryRoot()
    {
        MeshRenderer ground = new SceneObject("Ground").AddComponent<MeshRenderer>();
        ground.Mesh = new Mesh();
        ground.Mesh.SetVertices<Vertex>([.. Enumerable.Range(0, 50).Select(x => new Vertex { Position = new Vector3(x, 0, 0) })]);

        Mesh blades = Create<SceneGrass>(grass => grass.OriginMeshRenderer = ground).Mesh!;

        // The ground's vertices differ in x, so a root lost or used twice in the shuffle would
        // leave fewer than 50 distinct positions.
        Assert.Equal(50, blades.GetPositions().Distinct().Count());
    }

    [Theory]
    [InlineData(1.0)]
    [InlineData(2.2)]
    [InlineData(3.0)]
    public void AShrinkingEffectGoesBackOnceAndLeavesItsNextUserAlone(double seconds)
    {
        const string Key = "Effect/level-up";
        SceneObject effect = GameObjectPoolMgr.Alloc(Key)!;
        ScaleDestory shrinker = effect.AddComponent<ScaleDestory>();
        FrameLoop.Advance(seconds);
        Assert.Equal(seconds < 2.5, effect.ActiveSelf);
        // Disabling comes while the effect is still active (1.0 and 2.2 seconds) or after it has
        // gone (3.0). In each case the pool must then hold it once, and no leftover countdown may
        // shrink it for its next user.
        shrinker.Enabled = false;

        Assert.Same(effect, GameObjectPoolMgr.Alloc(Key));
        FrameLoop.Advance(3);

        Assert.Equal(Vector3.One, effect.Transform.LocalScale);
    }

    private static T Create<T>(Action<T> author)
        where T : Component, new()
    {
        var made = new SceneObject(typeof(T).Name);
        // Deactivating before AddComponent delays the component's start-up until author has set
        // its values.
        made.SetActive(false);
        T component = made.AddComponent<T>();
        author(component);
        made.SetActive(true);
        return component;
    }
}
