/*
 * Checks how a skeleton rig and its texture atlas become meshes, materials and animated poses.
 * Most tests build a figure through Show, which reads Rig and gives it the atlas described by
 * Pages; they then change its state and either force a mesh with Rebuild or let frames run.
 * Vertices follow the slot order of body, arm and glow, so indices in the assertions depend on
 * those two constants.
 */
using System.Text;

namespace Vexmoor.Client.Tests;

public class SkeletonTests : SceneSpriteTest
{
    /// <summary>
    /// Rows count down from the top of the page while UVs count up: body covers rows 0 to 40 of
    /// 100, so v runs from 0.6 to 1. After the page rectangle comes the region's lower left corner
    /// in the figure, -10 0 for body.
    /// </summary>
    private const string Pages = """
        page one.png 100 100
        region body 0 0 20 40 -10 0 20 40
        region arm 20 0 20 10 10 25 20 10
        region turned 50 0 20 10 0 0 20 10 rotated
        page two.png 100 100
        region glow 0 0 10 10 0 0 10 10
        """;

    /// <summary>
    /// The arm's bone at 10 30 is the middle of its region's left edge. The zero duration lets
    /// raise replace lower at once, while the way back takes the default mix of one second.
    /// </summary>
    private const string Rig = """
        <SkeletonDataAsset defaultMix='1' fromAnimation='lower' toAnimation='raise' duration='0'><skeletonData>
          <bones><b name='body'/><b name='arm' parent='body' at='10 30'/></bones>
          <slots><s name='body'/><s name='arm'/><s name='glow' bone='body' blend='Additive' color='#ff000080'/></slots>
          <skins>
            <s>
              <attachments>
                <RegionAttachment name='body'/><RegionAttachment name='arm'/><MeshAttachment name='glow' columns='2'/>
              </attachments>
            </s>
            <s name='soft'>
              <attachments><SkinnedMeshAttachment name='arm' points='0 0.5, 1 0.5, 0 1' triangles='0,2,1' bones='body, arm'/></attachments>
            </s>
          </skins>
          <animations>
            <a name='raise'><bones><b name='arm' turn='0 0, 1 90 Linear'/></bones></a>
            <a name='lower'><bones><b name='body' move='0 0 -10'/></bones><slots><s name='glow' shows='0'/></slots></a>
          </animations>
        </skeletonData></SkeletonDataAsset>
        """;

    /// <summary>
    /// The materials stand in the opposite order to the pages, so they must be matched by the last
    /// part of the texture's path, not by position.
    /// </summary>
    private readonly AtlasAsset _atlas = new()
    {
        Name = "Test",
        atlasFile = new TextAsset(Encoding.UTF8.GetBytes(Pages)),
        materials = [new() { TexRes = "Nowhere/two" }, new() { Tex = new Texture2D(4, 4) { Name = "pages/one" } }],
    };

    // A missing asset is logged once a process, so not in whichever test comes first.
    static SkeletonTests()
    {
        using var quiet = new LogCapture();
        Assets.Load<Texture2D>("Nowhere/two");
    }

    [Fact]
    public void SlotsBecomeOneSubmeshForEachRunOfAMaterial()
    {
        SkeletonRenderer figure = Show();
        Vertex[] vertices = VerticesOf(MeshOf(figure));
        Assert.Equal([_atlas.GeneratedMaterials[1], _atlas.GeneratedMaterials[0]], figure.MeshRenderer.SharedMaterials);
        Assert.StartsWith("-10 0, 10 0, -10 40, 10 40, 10 25,", Points(MeshOf(figure)));
        Assert.StartsWith("0 0.6, 0.2 0.6, 0 1, 0.2 1,", Uvs(MeshOf(figure)));
        // Red is multiplied by the slot's alpha, 0x80 or 128, and the additive blend is written as
        // an alpha of 0.
        Assert.Equal(new Color32(128, 0, 0, 0), vertices[^1].Color);
        Assert.Equal([12, 12], IndexCounts(figure));
    }

    /// <summary>
    /// A separator starts a new submesh before its slot, even if nothing precedes it: at body the
    /// first one is empty. Without meshes glow drops out, leaving the two quads of body and arm, 12
    /// indices.
    /// </summary>
    [Theory]
    [InlineData("arm", true, new[] { 6, 6, 12 })]
    [InlineData("body", true, new[] { 0, 12, 12 })]
    [InlineData("unknown", false, new[] { 12 })]
    public void SeparatorsSplitAndMeshesCanBeLeftOut(string separator, bool renderMeshes, int[] counts)
    {
        SkeletonRenderer figure = Show();
        (figure.submeshSeparators, figure.renderMeshes) = ([separator], renderMeshes);
        figure.Reset();
        Assert.Equal(counts, IndexCounts(figure));
    }

    [Fact]
    public void BothMeshesFollowAChangeOfStructureAndNoneIsBuiltWithoutAChange()
    {
        SkeletonRenderer figure = Show();
        figure.frontFacing = true;
        Rebuild(figure);
        figure.skeleton!.FindSlot("body")!.IsVisible = false;
        // Mirroring the arm would turn its back to the camera, so frontFacing has to reverse the
        // winding of its triangles.
        figure.skeleton.FindBone("arm")!.Scale = new Vector2(-1, 1);
        figure.skeleton.UpdateWorldTransform();
        // The renderer alternates between two meshes, so only two rebuilds show that the change
        // reached both.
        Mesh[] meshes = [Rebuild(figure), Rebuild(figure)];
        Assert.NotSame(meshes[0], meshes[1]);
        Assert.All(meshes, mesh => Assert.Equal([1, 2, 0, 1, 3, 2], mesh.GetIndices().ToArray()));

        Frames();
        Assert.Same(meshes[1], MeshOf(figure));
    }

    [Fact]
    public void ImmutableTrianglesStayAndKeepTheirVertices()
    {
        SkeletonRenderer figure = Show();
        figure.immutableTriangles = true;
        figure.skeleton!.FindSlot("arm")!.Attachment = null;
        // The tuple is evaluated from left to right, so both numbers come from the rebuilt mesh.
        // The arm's 4 vertices still count beside body's 4 and glow's 6.
        Assert.Equal((14, 12), (Rebuild(figure).VertexCount, MeshOf(figure).GetIndices().Length));
    }

    [Fact]
    public void AnimationsBlendOverTheirMixTimeAndLeaveNothingBehind()
    {
        SkeletonAnimation figure = Show();
        Skeleton skeleton = figure.skeleton!;
        (float, float, bool) After(string? animation, float seconds)
        {
            figure.AnimationName = animation;
            figure.Update(seconds);
            return (skeleton.FindBone("arm")!.Rotation, skeleton.FindBone("body")!.Offset.Y, skeleton.FindSlot("glow")!.Shown != null);
        }

        skeleton.FindSlot("glow")!.Color = Color.Black;
        Assert.Equal((90, 0, true), After("raise", 5));
        // A quarter of the mix has passed: 90 * 0.75 is 67.5 and -10 * 0.25 is -2.5. The glow that
        // lower hides is still shown.
        Assert.Equal((67.5f, -2.5f, true), After("lower", 0.25f));
        Assert.Equal((0, -10, false), After("lower", 1));
        // There is no mix this way, so the offset and the glow are back at their setup values at
        // once, although raise has no keys for them.
        Assert.Equal((45, 0, true), After("raise", 0.5f));
        // Without an animation the last pose stays, and the next animation has nothing to mix
        // from, so it applies in full.
        Assert.Equal((45, 0, true), After(null, 1));
        Assert.Equal((0, -10, false), After("lower", 0));
        Assert.Equal(Color.Black, skeleton.FindSlot("glow")!.Color);
    }

    [Fact]
    public void ASkinnedMeshOfASkinBendsWithItsNearestBones()
    {
        SkeletonAnimation figure = Show();
        figure.skeleton!.SetSkin("soft");
        figure.AnimationName = "raise";
        Frames(1, 1);
        Vector3[] points = MeshOf(figure).GetPositions();
        // Body's four corners come first, so the skin's points start at index 4. That one lies on
        // the arm's pivot and stays; the next starts 20 units to its right and would reach 10 50
        // if body did not hold it back a little.
        Assert.Equal("10 30", Text([points[4].XY]));
        Assert.InRange(Vector2.Distance(new Vector2(10, 50), points[5].XY), 0.5f, 2);
    }

    [Fact]
    public void AtHalfRateNeighboursTakeTurnsAndLoseNoTime()
    {
        SkeletonAnimation[] figures = [Show(), Show()];
        Array.ForEach(figures, figure => figure.AnimationName = "raise");
        SkeletonRenderer.FastMode = true;
        Frames(1, 0.25);
        // Each figure moves in every other frame by twice the time, 2 * 0.25. Which of them goes
        // first is left open, hence the sorting.
        Assert.Equal([0, 0.5f], figures.Select(figure => figure.state!.GetCurrent(0)!.Time).Order());
        Frames(1, 0.25);
        Assert.Equal([0.5f, 0.5f], figures.Select(figure => figure.state!.GetCurrent(0)!.Time));
    }

    [Fact]
    public void TexturesAreAskedForWhenFirstSeenAndReachSwitchedCopies()
    {
        var atlas = new AtlasAsset
        {
            atlasFile = Assets.Load<TextAsset>("skeletons/wisp"),
            materials = [new() { TexRes = "skeletons/wisp" }],
        };
        var figure = SkeletonRenderer.NewOstrakGameObject<SkeletonRenderer>(Load("""
            <SkeletonDataAsset><skeletonData>
              <bones><b name='face'/></bones><slots><s name='face'/></slots>
              <skins><s><attachments><RegionAttachment name='face'/></attachments></s></skins>
            </skeletonData></SkeletonDataAsset>
            """, atlas));
        (figure.SwitchShaderName, figure.Transform.Position) = ("Sprites/Skeleton_Gray", new Vector3(1000, 0, 0));
        Frames(20);
        Assert.Equal(("wisp", null), (atlas.GeneratedMaterials[0].Name, atlas.GeneratedMaterials[0].MainTexture));

        figure.Transform.Position = new Vector3(0, -60, 0);
        // The origin is still 40 units below the view, yet the texture must be asked for. The
        // figure draws with a copy of the material for its switched shader, so the wait is on that
        // copy.
        FramesUntil(() => figure.MeshRenderer.SharedMaterial!.MainTexture != null);
        Assert.Equal(("Sprites/Skeleton_Gray", "Sprites/Skeleton"),
            (figure.MeshRenderer.SharedMaterial!.Shader.Name, atlas.GeneratedMaterials[0].Shader.Name));
    }

    [Fact]
    public void APartRendererShowsOnlyItsSubmeshWhileThereIsOne()
    {
        SkeletonRenderer figure = Show();
        SceneObject child = new("Glow", figure.Transform);
        child.AddComponent<SkeletonUtilitySubmeshRenderer>().submeshIndex = 1;
        figure.Reset();
        MeshRenderer part = child.GetComponent<MeshRenderer>()!;
        // The part has a material for each submesh, and the one it must not show writes no colour,
        // so only glow at index 1 is seen.
        Assert.Equal([false, true], part.SharedMaterials.Select(material => material!.State.ColorWrite));

        figure.skeleton!.FindSlot("glow")!.IsVisible = false;
        Rebuild(figure);
        Assert.False(part.Enabled);
    }

    /// <summary>
    /// With one material only that of page two is left, so page one finds none. The reading error
    /// continues after its line break, so only its start is compared.
    /// </summary>
    [Theory]
    [InlineData(null, 2, "Atlas file not set for atlas asset: Test")]
    [InlineData(Pages, 0, "Materials not set for atlas asset: Test")]
    [InlineData("nonsense", 2, "Error reading atlas file for atlas asset: Test\n")]
    [InlineData(Pages, 1, "Material with texture name \"one\" not found for atlas asset: Test")]
    public void AFaultyAtlasIsReportedAndItsFigureRunsOn(string? text, int materials, string error)
    {
        (_atlas.atlasFile, _atlas.materials) =
            (text == null ? null : new TextAsset(Encoding.UTF8.GetBytes(text)), _atlas.materials[..materials]);
        Show().AnimationName = "raise";
        Camera.Enabled = false;
        Frames();
        Assert.StartsWith(error, Assert.Single(Errors));
    }

    /// <summary>
    /// Each right text must occur in Rig exactly, or Replace changes nothing and nothing is thrown.
    /// Three points allow the indices 0 to 2, so 3 is refused.
    /// </summary>
    [Theory]
    [InlineData("parent='body'", "parent='bodi'", "Did you mean 'body'?")]
    [InlineData("<RegionAttachment name='arm'/>", "<RegionAttachment name='arm' path='arn'/>", "Unknown part 'arn'")]
    [InlineData("shows='0'", "shows='0 glov'", "Unknown attachment 'glov'")]
    [InlineData("0,2,1", "0,3,1", "from 0 to 2")]
    public void AWrongNameInARigIsNamed(string right, string wrong, string error) =>
        Assert.Contains(error, Assert.Throws<FormatException>(() => Load(Rig.Replace(right, wrong), _atlas)).Message);

    [Fact]
    public void SingleRegionsAndSpritesBecomeQuads()
    {
        Mesh quad = _atlas.GenerateMesh("turned", null, out Material? material, scale: 1)!;
        // The region is 20 by 10 but lies rotated, so it takes 10 pixels across from 50 and 20
        // down from the top: u from 0.5 to 0.6, v from 0.8 to 1.
        Assert.Equal("0.6 0.8, 0.5 0.8, 0.5 1, 0.6 1", Text(quad.GetVertices<LitVertex>().ToArray().Select(vertex => vertex.Uv)));
        Assert.Same(_atlas.GeneratedMaterials[1], material);

        var held = new RegionAttachment();
        new SpriteAttachmentLoader(Picture, material!.Shader).LoadRegion(held);
        SkeletonRenderer figure = Show();
        figure.skeleton!.FindSlot("arm")!.Attachment = held;
        // The sprite of 100 pixels is centred on the arm's bone: 10 - 50 is -40 and 30 - 50 is
        // -20. It starts at the middle of its texture, hence 0.5.
        Assert.Equal(new Vertex(new Vector3(-40, -20, 0), new Vector2(0.5f), Color.White), VerticesOf(Rebuild(figure))[4]);
    }

    [Fact]
    public void ACampsColoursAndAttachmentsOutlastAReset()
    {
        SkeletonRenderer figure = Show();
        SkeletonCampColorizer tinter = figure.SceneObject.AddComponent<SkeletonCampColorizer>();
        SkeletonAttachmentColorizer switcher = figure.SceneObject.AddComponent<SkeletonAttachmentColorizer>();
        (tinter.SlotNames, tinter.Tint.UseDefCol) = (["unknown", "body"], false);
        switcher.Attachs = [new() { Slot = "arm", AttachNames = ["arm", ""] }, new() { Slot = "glow", AttachNames = ["", "glow"] }];
        tinter.SetCamp(CampColorizer.NoCamp);
        switcher.SetCamp(CampColorizer.NoCamp);

        // Both components got their camp before the reset and must bring their changes through it.
        // The unknown slot is passed over, and NoCamp takes the second name of each pair, which
        // leaves the arm without an attachment.
        figure.Reset();

        Skeleton skeleton = figure.skeleton!;
        Assert.Equal(new Color(1, 0, 0), skeleton.FindSlot("body")!.Color);
        Assert.Equal((null, "glow"), (skeleton.FindSlot("arm")!.Attachment?.Name, skeleton.FindSlot("glow")!.Attachment?.Name));
    }

    private static SkeletonDataAsset Load(string rig, AtlasAsset atlas)
    {
        var asset = (SkeletonDataAsset)AssetMarkup.Build(MarkupXml.Parse(rig), "Rig", new WithoutAtlas())!;
        asset.atlasAssets = [atlas];
        asset.Init();
        return asset;
    }

    private static Mesh MeshOf(SkeletonRenderer figure) => figure.MeshRenderer.Mesh!;

    private static IEnumerable<int> IndexCounts(SkeletonRenderer figure) =>
        figure.MeshRenderer.SharedMaterials.Select((_, submesh) => MeshOf(figure).GetIndices(submesh).Length);

    private static Mesh Rebuild(SkeletonRenderer figure)
    {
        // UpdateMesh builds nothing unless a change is marked, and a test that edits the skeleton
        // directly has to mark it itself.
        figure.StateDirty = true;
        figure.UpdateMesh();
        return MeshOf(figure);
    }

    private SkeletonAnimation Show() => SkeletonRenderer.NewOstrakGameObject<SkeletonAnimation>(Load(Rig, _atlas));

    /// <summary>The rig gets its atlas after it was read, so its parts are missed at first.</summary>
    private sealed class WithoutAtlas : TemplateEnvironment
    {
        public override void Report(string template, int line, string message)
        {
        }
    }
}
