/*
 * Checks the vertices, indices and colours of meshes built in code: filled, sliced and tiled
 * sprites, sectors, arcs and shadows. Setters mostly raise WantRebuild, and the mesh is built when
 * a camera draws, so tests either run Frames or ask for a rebuild directly. Sprite sizes are given
 * in hundredths of a unit. Points and Uvs turn vertices into text in their stored order, so the
 * expected strings also fix that order.
 */
namespace Vexmoor.Client.Tests;

public class MeshTests : SceneSpriteTest
{
    /// <summary>
    /// The sprite spans -0.5 to 0.5, so a ratio of 0.25 ends at -0.25, and 0.001 is too little to
    /// draw. In the Radial180 case the sweep stops 18 degrees past the vertical, at x = -0.5 * tan
    /// 18 = -0.1625. The last case is full, so a radial method still gives a plain quad.
    /// </summary>
    [Theory]
    [InlineData("ratio='0.001'", "")]
    [InlineData("ratio='0.25'", "-0.25 0.5, -0.5 0.5, -0.5 -0.5, -0.25 -0.5")]
    [InlineData("ratio='0.25' invert='true'", "0.5 0.5, 0.25 0.5, 0.25 -0.5, 0.5 -0.5")]
    [InlineData("ratio='0.25' method='Vertical' invert='true'", "0.5 0.5, -0.5 0.5, -0.5 0.25, 0.5 0.25")]
    [InlineData("ratio='0.3' method='Radial180'", "0 0, 0.5 0, 0.5 0.5, -0.1625 0.5")]
    [InlineData("ratio='0.25' method='Radial360' invert='true'", "0 0, 0 -0.5, 0.5 -0.5, 0.5 0")]
    [InlineData("method='Radial360' pivot='LeftBottom' size='200 100' offset='1 0 0'", "3 1, 1 1, 1 0, 3 0")]
    public void AFilledSpriteCoversItsShare(string attributes, string expected) =>
        Assert.Equal(expected, Points(WithPicture<FilledSprite>(attributes).Mesh));

    /// <summary>
    /// Both angles name the same direction, straight up. Half a turn anticlockwise from there
    /// covers the left half, as three triangles around the centre.
    /// </summary>
    [Theory]
    [InlineData(90)]
    [InlineData(-270)]
    public void AFilledQuadSweepsFromItsStartAngle(float angle)
    {
        FilledQuad quad = With<FilledQuad>();
        (quad.StartAngle, quad.FillAmount) = (angle, 0.5f);
        Frames();
        Assert.Equal("0 0, 0 0.5, -0.5 0.5, -0.5 -0.5, 0 -0.5", Points(quad.Mesh));
        Assert.Equal([0, 2, 1, 0, 3, 2, 0, 4, 3], quad.Mesh.GetIndices().ToArray());
    }

    [Fact]
    public void AChangeIsBuiltWhenACameraDrawsAndOnlyARealOne()
    {
        FilledSprite bar = WithPicture<FilledSprite>();
        bar.SetRatio(1);
        bar.SetColor(new Color(1, 1, 1 - 1e-6f));
        // Setting the same ratio, or a colour that differs by a millionth, does not ask for a
        // rebuild.
        Assert.False(bar.WantRebuild);

        bar.SetRatio(0.5f);
        Camera.Enabled = false;
        Frames();
        Assert.True(bar.WantRebuild);
        Camera.Enabled = true;
        Frames();
        // The picture fills the upper right quarter of its texture, from 0.5 to 1, so half of the
        // bar ends at 0.75.
        Assert.Equal("0.75 1, 0.5 1, 0.5 0.5, 0.75 0.5", Uvs(bar.Mesh));
    }

    [Fact]
    public void ASpriteIsSeenWhileAnyPartOfItIsInThePicture()
    {
        FilledSprite bar = WithPicture<FilledSprite>("pivot='Bottom' size='1000'");
        NineSlicedSprite frame = WithPicture<NineSlicedSprite>();
        // Both objects stand at y = -28 and their upper edges reach -18, being 10 and half of 20
        // units above. They count as visible for that part, although their origin lies far down.
        bar.Transform.Position = frame.Transform.Position = new Vector3(0, -28, 0);
        (frame.Size, frame.WantRebuild) = (new Vector2(2000), true);
        Frames(2);
        Assert.True(bar.MeshRenderer.IsVisible && frame.MeshRenderer.IsVisible);
    }

    [Fact]
    public void BordersWiderThanANineSlicedSpriteStopAtItsEdges()
    {
        // Vertices 0, 5, 10 and 15 are the diagonal of the 4 by 4 grid, which shows the lines of
        // both axes at once.
        Vertex[] vertices = VerticesOf(WithPicture<NineSlicedSprite>("size='40 20'").Mesh);
        Vertex[] diagonal = [vertices[0], vertices[5], vertices[10], vertices[15]];
        // The borders are 0.3 wide. On x they cross, at -0.2 + 0.3 = 0.1 and 0.2 - 0.3 = -0.1; on
        // y they would leave the sprite of height 0.2 and are stopped at 0.1 and -0.1.
        Assert.Equal("-0.2 -0.1, 0.1 0.1, -0.1 -0.1, 0.2 0.1", Text(diagonal.Select(vertex => vertex.Position.XY)));
        Assert.Equal("0.5 0.5, 0.65 0.65, 0.85 0.85, 1 1", Text(diagonal.Select(vertex => vertex.Uv)));
    }

    [Fact]
    public void ANineSlicedQuadSharesItsBorderLikeTheTextureAndKeepsItWhenResized()
    {
        NineSlicedQuad quad = With<NineSlicedQuad>(
            "pivot='LeftBottom' sizeTotal='4 2' sizeCenter='2 1' uvMinCenter='0.1 0' uvMaxCenter='0.7 1' fillCenter='false'");
        // The width left for borders, 4 - 2, is shared as 0.1 to 0.3 like in the texture, giving
        // 0.5 and 1.5. On y the texture has no border to go by, so the height left is halved.
        Assert.StartsWith("0 0, 0.5 0, 2.5 0, 4 0, 0 0.5,", Points(quad.Mesh));
        // Eight quads remain without the centre. The fifth starts at vertex 6, since the one at
        // vertex 5 is left out.
        Assert.Equal((48, 6), (quad.Mesh.GetIndices().Length, quad.Mesh.GetIndices()[24]));

        quad.Resize(new Vector2(6, 2), rebuildNow: true);
        // The borders stay 0.5 and 1.5, and the centre takes up the growth.
        Assert.StartsWith("0 0, 0.5 0, 4.5 0, 6 0,", Points(quad.Mesh));
    }

    [Fact]
    public void TilesStandAtTheEndsOfTheirSlotsAndAreRebuiltOnlyForAnotherCount()
    {
        TiledSprite marks = WithPicture<TiledSprite>();
        marks.SetRatio(0.5f);
        Frames();
        Assert.Equal("-0.35 -0.5, -0.35 0.5, -0.25 -0.5, -0.25 0.5, -0.15 -0.5, -0.15 0.5, -0.05 -0.5, -0.05 0.5", Points(marks.Mesh));
        marks.SetRatio(0.45f);
        // A ratio of 0.45 still gives two tiles, so the mesh can stay.
        Assert.False(marks.WantRebuild);
    }

    [Fact]
    public void AHeadUpBarShrinksTowardsItsLeftOrTopEdge()
    {
        Mesh3DSprite bar = WithPicture<Mesh3DSprite>("size='200 50'");
        Assert.Equal("-1 0.25, 1 0.25, -1 -0.25, 1 -0.25", Points(bar.Mesh));
        bar.SetValue(0.25f, isHorizontal: true);
        bar.SetValue(0.5f, isHorizontal: false);
        // The upper left corner is mapped onto itself, so both reductions shrink away from it.
        // GetValue answers with the horizontal share.
        Assert.Equal((new Vector3(-1, 0.25f, 0), 0.25f), (bar.Transform.TransformPoint(new Vector3(-1, 0.25f, 0)), bar.GetValue()));
    }

    [Fact]
    public void RecolouringOneHeadUpBarLeavesTheOthersAlone()
    {
        (Mesh3DSprite first, Mesh3DSprite second) = (WithPicture<Mesh3DSprite>(), WithPicture<Mesh3DSprite>());
        Assert.Same(first.Mat, second.Mat);

        first.ImageColor = Color.Black;
        // The rebuild gives the recoloured bar a material of its own; the second bar keeps the
        // white one.
        first.Rebuild();
        WithPicture<Mesh3DSprite>("renderQueue='3100'");
        Assert.Equal((Color.Black, Color.White, 3000), (first.Mat!.Color, second.Mat!.Color, second.Mat.RenderQueue));
    }

    [Fact]
    public void ASpriteThatOutlivesTheSharedMaterialsGetsANewOne()
    {
        SpriteMesh[] sprites = [WithPicture<Mesh3DSprite>(), WithPicture<FilledSprite>()];
        SharedSpriteMaterial.Clear();
        Frames();
        // IfAlive turns a destroyed material into null, so a sprite still holding the old one
        // fails here.
        Assert.All(sprites, sprite => Assert.Same(Picture.Texture, sprite.MeshRenderer.SharedMaterial.IfAlive()?.MainTexture));
    }

    [Fact]
    public void AStretchedQuadRepeatsItsTexture()
    {
        UvExpandQuad quad = With<UvExpandQuad>("monitorTrans='#' uvScale='0.5 2'");
        quad.Transform.LocalScale = new Vector3(2, 1, 1);
        Frames();
        // The texture coordinates are scale times uvScale: 2 * 0.5 = 1 across and 1 * 2 = 2 up.
        Assert.Equal("0 0, 1 0, 0 2, 1 2", Uvs(quad.Mesh));
    }

    /// <summary>
    /// Nine segments have two rows of ten vertices and nine triangles. Three parts have four rows,
    /// and each further ring adds 18 triangles: 9 + 2 * 18 = 45, or 135 indices. An angle or step
    /// of 0 falls back to one segment instead of dividing by zero.
    /// </summary>
    [Theory]
    [InlineData("", 20, 27)]
    [InlineData("edgeWidth='0.1'", 24, 39)]
    [InlineData("radiusPart='3'", 40, 135)]
    [InlineData("angle='0' edgeWidth='0.1'", 4, 3)]
    [InlineData("angleStep='0'", 4, 3)]
    public void ASectorHasItsSegmentsAndRings(string attributes, int vertices, int indices)
    {
        Mesh mesh = With<SectorMesh>(attributes).Mesh;
        Assert.Equal((vertices, indices), (mesh.VertexCount, mesh.GetIndices().Length));
        Assert.DoesNotContain("NaN", Points(mesh));
    }

    [Fact]
    public void ASoftEdgeMovesTheApexInAndKeepsTheRimOnTheCircle()
    {
        Vertex[] vertices = VerticesOf(With<SectorMesh>("edgeWidth='0.1'").Mesh);
        // An edge of 0.1 on both sides of a right angle moves the apex along the middle line by
        // 0.1 / sin 45 = 0.141421.
        Assert.Equal(0.141421f, vertices[0].Position.X, 1e-6f);
        // The rim point is where the side, moved in by 0.1, meets the circle of radius 1, so it
        // turns by asin 0.1 and is not just shifted.
        Assert.Equal(0, Vector3.Distance(new Vector3(0.774273f, -0.632852f, 0), vertices[1].Position), 2e-6f);
        Assert.All(vertices[^4..], vertex => Assert.Equal(0, vertex.Color.A));
    }

    [Fact]
    public void AnOpenArcFadesAtItsEndsAndAClosedOneRepeatsWithoutASeam()
    {
        ArcMesh arc = With<ArcMesh>("angle='80' useVertexColor='true' fadeInRatio='0.25' uvRepeatWidth='1' keepArcWidthInWorld='true'");
        // Vertices come in pairs across the arc, so the fade runs 0, 128, 255 from one pair to the
        // next.
        Assert.Equal([0, 0, 128, 128, 255], VerticesOf(arc.Mesh)[..5].Select(vertex => (int)vertex.Color.A));

        arc.Angle = 360;
        Frames();
        // A closed arc has no ends to fade. About 6.28 repeats of width 1 are rounded to 6, so
        // that the texture meets itself at the seam.
        Assert.Equal((new Vector2(6, 1), 255), (VerticesOf(arc.Mesh)[^1].Uv, (int)VerticesOf(arc.Mesh)[^1].Color.A));

        arc.Transform.LocalScale = new Vector3(2);
        Frames();
        Assert.Equal(1.025f, VerticesOf(arc.Mesh)[1].Position.Length(), 1e-5f);
    }

    /// <summary>
    /// The footprint of 2 by 1 is moved by (x / z, y / z) and joined with itself into a hexagon; a
    /// light of (-2, 0, 2) moves it by -1 on x.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1, "-1 0.5, -1 -0.5, 1 -0.5, 2 0.5, 2 1.5, 0 1.5")]
    [InlineData(1, -1, 1, "1 0.5, -1 0.5, -1 -0.5, 0 -1.5, 2 -1.5, 2 -0.5")]
    [InlineData(-1, 1, 1, "-1 -0.5, 1 -0.5, 1 0.5, 0 1.5, -2 1.5, -2 0.5")]
    [InlineData(-2, 0, 2, "1 -0.5, 1 0.5, -1 0.5, -2 0.5, -2 -0.5, 0 -0.5")]
    public void AShadowIsTheFootprintSweptAlongTheLight(float x, float y, float z, string expected)
    {
        CubeShadow2D cube = With<CubeShadow2D>("size='2 1'");
        cube.RebuildShaow(new Vector3(x, y, z), Color.Black);
        // Light within the plane has z = 0 and casts no shadow here, so the mesh from the call
        // before must remain.
        cube.RebuildShaow(Vector3.UnitX, Color.Black);
        Assert.Equal(expected, Points(cube.GetComponent<MeshRenderer>()!.Mesh!));
    }

    [Fact]
    public void ShadowsAreRebuiltWhenTheyOrTheFirstLightMove()
    {
        var manager = new LightShadow2DManager();
        Light2D light = Make<Light2D>("<Light2D><With.Light type='Directional'/></Light2D>");
        CharacterShadow2D[] casters = [.. Enumerable.Range(0, 2).Select(_ =>
            Make<CharacterShadow2D>("<SpriteRenderer><With.CharacterShadow2D shadowSprite='#'/></SpriteRenderer>"))];
        manager.AddLight(light);
        // This second light is there to be passed over; the shadows follow the first.
        manager.AddLight(With<Light2D>());
        Array.ForEach(casters, manager.AddShadow);
        manager.Update();

        float[] AlphasAfterMoving(Component moved, float alpha)
        {
            // The alpha marks which shadows were rebuilt: changing it does not cause a rebuild, so
            // a caster left alone keeps its former value.
            light.ShadowColor.A = alpha;
            moved.Transform.Position += Vector3.One;
            manager.Update();
            return [.. casters.Select(caster => caster.ShadowSprite!.Color.A)];
        }

        Assert.Equal([0.1f, 0.5f], AlphasAfterMoving(casters[0], 0.1f));
        Assert.Equal([0.2f, 0.2f], AlphasAfterMoving(light, 0.2f));
        light.GetComponent<Light>()!.Type = LightType.Point;
        // A point light no longer drives these shadows, so the move leaves the 0.2 from before.
        Assert.Equal([0.2f, 0.2f], AlphasAfterMoving(light, 0.3f));
    }

    [Theory]
    [InlineData("MeshSprites")]
    [InlineData("Skeletons")]
    [InlineData("Behaviours")]
    [InlineData("OnBoard")]
    public void NothingIsAllocatedInAFrame(string page)
    {
        SceneObject shown = Assets.Load<Template>("Gallery/Scene/" + page)!.Instantiate();
        List<BuiltMesh> meshes = shown.GetComponentsInChildren<BuiltMesh>();
        long BytesOf(int frames)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            for (int i = 0; i < frames; i++)
            {
                // Forces each mesh to be built in each frame; the static lambda captures nothing,
                // so the measurement adds no garbage of its own.
                meshes.ForEach(static mesh => mesh.WantRebuild = true);
                Frames();
            }
            return GC.GetAllocatedBytesForCurrentThread() - before;
        }

        // Warm-up frames let caches and buffers reach their size and the skeleton textures arrive,
        // because only the steady state has to be free of allocations.
        BytesOf(frames: 400);
        FramesUntil(
            () => shown.GetComponentsInChildren<SkeletonRenderer>().All(one => one.MeshRenderer.SharedMaterial!.MainTexture != null));
        BytesOf(frames: 10);
        // Only this thread is counted, so work done on other threads does not show up in the
        // number.
        Assert.Equal(0, BytesOf(frames: 200));
        Assert.Empty(Errors);
    }
}
