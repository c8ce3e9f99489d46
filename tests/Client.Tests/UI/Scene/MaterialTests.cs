/*
 * Checks how values, copies and sorting orders reach renderers and materials. A recurring rule is
 * that a component may change its own copy, but not the material asset that others load;
 * SharedUvAnimation is the exception, as it moves the shared material and resets it after its last
 * user. SharedMaterialMapper and SharedSpriteMaterial hold static state, so their tests clear it
 * themselves. Most results are read after Frames, but wrapped values need Flush.
 */
namespace Vexmoor.Client.Tests;

public class MaterialTests : SceneSpriteTest
{
    [Fact]
    public void WrappedValuesReachTheRendererAtAFlushAfterARealChange()
    {
        Renderer renderer = With<SpriteRenderer>();
        var values = RendererMpbWrapper.Get(renderer.SceneObject);
        float[] numbers = [1];
        values.SetProperty("_A", 2f);
        // The same name may change its type; the last value set wins.
        values.SetProperty("_A", Color.White);
        values.SetProperty("_B", numbers);
        Assert.Equal(default, ValueOf(renderer, "_A"));
        values.Flush();
        Assert.Equal(Vector4.One, ValueOf(renderer, "_A"));

        // The renderer's block is wiped behind the wrapper's back, so that a flush which writes
        // anything would show.
        renderer.SetPropertyBlock(null);
        numbers[0] = 5;
        values.SetProperty("_A", Color.White);
        values.SetProperty("_B", numbers);
        values.RemoveProperty("_Never");
        values.Flush();
        // Equal values, the same array and the removal of an unknown name do not count as changes,
        // so the flush writes nothing.
        Assert.Equal(default, ValueOf(renderer, "_A"));

        values.RemoveProperty("_A");
        values.Flush();
        // Removing _A is a real change and writes the rest again. _B still holds the 1 from its
        // first setting, although the array now contains 5.
        Assert.Equal((0, 1), (ValueOf(renderer, "_A").X, ValueOf(renderer, "_B").X));
    }

    [Fact]
    public void TheMapperMakesEachCopyOnceAndDestroysOnlyItsOwn()
    {
        (Material source, Material added) = (new Material(), new Material());
        // True means that a copy was made now, false that an existing one was found.
        Assert.True(SharedMaterialMapper.GetOrCreateMat(source, "a", out Material? copy));
        Assert.False(SharedMaterialMapper.GetOrCreateMat(source, "a", out Material? again));
        Assert.Same(copy, again);

        SharedMaterialMapper.AddMat(source, "b", added);
        SharedMaterialMapper.Clear();
        // Clear destroys the copy that the mapper made, but not the material that was handed to
        // it.
        Assert.Equal((false, true), (copy.IsAlive, added.IsAlive));
    }

    /// <summary>
    /// The rectangle spans x from 1 to 3 in the world. The renderer stands at 2 + 1 = 3, so in its
    /// own space the span is -2 to 0.
    /// </summary>
    [Theory]
    [InlineData("true", 1, 3)]
    [InlineData("false", -2, 0)]
    public void ARectangleIsWrittenInTheWorldOrInTheRenderersSpace(string world, float left, float right)
    {
        Renderer renderer = Make<Renderer>($"""
            <MaterialRectComputer position='2 0 0' min='-1' max='1' world='{world}' bindRenderers='#Cut'>
              <SpriteRenderer name='Cut' position='1 0 0' sharedMaterial='Materials/Clipped'/>
            </MaterialRectComputer>
            """);
        Frames();
        Assert.Equal(new Vector4(left, -1, right, 1), renderer.SharedMaterial!.GetVector("_ClipArea"));
        Assert.False(Assets.Load<Material>("Materials/Clipped")!.Values.Has("_ClipArea"));
    }

    /// <summary>
    /// The window is scale, then offset. At 0.625 s of 2 s, frame 5 of 16 is due: column 1 and row
    /// 1 from the top, so the offset is (0.25, 1 - 2 * 0.25). In the clamped case the last frame is
    /// 2 + 3 - 1 = 4, which wraps to 0 on four tiles. Zero tiles count as one.
    /// </summary>
    [Theory]
    [InlineData("tileX='4' tileY='4' animTime='2'", 0.625, "0.25 0.25 0.25 0.5")]
    [InlineData("tileX='4' tileY='4' animTime='2'", 2.625, "0.25 0.25 0.25 0.5")]
    [InlineData("tileX='2' tileY='2' startFrame='2' frameCount='3' wrapType='Clamp'", 1.5, "0.5 0.5 0 0.5")]
    [InlineData("tileX='2' wrapType='Once'", 1.5, "0")]
    [InlineData("tileX='0' animTime='0'", 1, "1 1 0 0")]
    public void ASheetShowsTheFrameOfItsTime(string attributes, double seconds, string window)
    {
        Renderer renderer = Make<Renderer>($"<MeshRenderer><With.TextureAnimation {attributes}/></MeshRenderer>");
        Frames(1, seconds);
        Assert.Equal(ValueParser.Parse<Vector4>(window), ValueOf(renderer, "_MainTex_ST"));
    }

    [Fact]
    public void AnOwnScrollWrapsAndLeavesTheSharedMaterialAlone()
    {
        Renderer renderer =
            Make<Renderer>("<MeshRenderer sharedMaterial='Materials/Water'><With.UvAnimation uvOffsetSpeed='0.6 0'/></MeshRenderer>");
        Frames(2, 1);
        // Two seconds at 0.6 make 1.2, which wraps to 0.2.
        Assert.Equal(0.2f, renderer.SharedMaterial!.MainTextureOffset.X, 1e-5f);
        Assert.Equal(default, Assets.Load<Material>("Materials/Water")!.MainTextureOffset);
    }

    [Fact]
    public void ASharedScrollRunsAtItsFirstUsersSpeedUntilTheLastIsGone()
    {
        static SharedUvAnimation Scroll(string speed) =>
            Make<SharedUvAnimation>(
                $"<MeshRenderer sharedMaterial='Materials/Dashes'><With.SharedUvAnimation vel='{speed}'/></MeshRenderer>");

        Material material = Assets.Load<Material>("Materials/Dashes")!;
        (SharedUvAnimation first, SharedUvAnimation second) = (Scroll("0.001 0"), Scroll("0 1"));
        // The first user leaves, yet its speed stays in force for the second, whose own speed
        // would move y.
        first.Enabled = false;
        Frames(1, 0.3);
        // The offset comes from the running clock rather than from a sum over frames, so the
        // expected value needs the same clock.
        Assert.Equal(new Vector2((float)(0.001f * Time.Unscaled % 1), 0), material.MainTextureOffset);
        second.Enabled = false;
        Frames();
        // When the last user has gone, the shared asset gets its offset of zero back.
        Assert.Equal(default, material.MainTextureOffset);
    }

    [Fact]
    public void BatchOrdersGoByMaterialAndStartAgainWithTheSharedMaterials()
    {
        static (string, int) OrderOf(string material, int baseOrder = 0, int order = 0)
        {
            Renderer renderer = Make<Renderer>($"""
                <MeshRenderer sharedMaterial='Materials/{material}' sortingOrder='{order}'>
                  <With.RenderBatchOrder baseOrder='{baseOrder}'/>
                </MeshRenderer>
                """);
            return (renderer.SortingLayerName, renderer.SortingOrder);
        }

        SharedSpriteMaterial.Clear();
        // Materials are numbered in the order they first appear, so Ring keeps 1 and Water gets 2.
        // Each baseOrder adds 1000, and a negative sorting order leads to the back layer, which
        // counts on its own.
        Assert.Equal(
            [("BatchFront", 1), ("BatchFront", 2), ("BatchFront", 1), ("BatchFront", 1001), ("BatchBack", 1)],
            [OrderOf("Ring"), OrderOf("Water"), OrderOf("Ring"), OrderOf("Ring", baseOrder: 1), OrderOf("Water", order: -1)]);
        SharedSpriteMaterial.Clear();
        Assert.Equal(("BatchFront", 1), OrderOf("Water"));
    }

    [Fact]
    public void SortersGetOnePassForthAndBackAFrame()
    {
        Frames();
        Renderer[] renderers =
        [
            .. Enumerable.Range(1, 4)
                .Select(y => Make<Renderer>($"<RenderLayerSortor position='0 {y} 0'><FilledQuad/></RenderLayerSortor>")),
        ];
        renderers[0].Transform.Root.SceneObject.SetActive(false);
        renderers[0].Transform.Root.SceneObject.SetActive(true);
        Frames();
        // Starting from 0, 1, 2, 3, the pass forth carries the lowest renderer to the end and the
        // pass back brings the highest to the front. The middle two are still swapped and are put
        // right in the next frame.
        Assert.Equal([3, 1, 2, 0], renderers.Select(renderer => renderer.SortingOrder));
        Frames();
        Assert.Equal([3, 2, 1, 0], renderers.Select(renderer => renderer.SortingOrder));
    }

    [Fact]
    public void AnOffsetFollowsTheOrderThatItsCanvasHasAtTheEndOfTheFrame()
    {
        Canvas window = Make<Canvas>("""
            <Canvas sortingLayerName='UI' name='Window'>
              <RenderDepthOffset attachCanvas='#Window' sortingOrderOffset='5'>
                <ParticleEmitter name='Effect' active='false'/>
              </RenderDepthOffset>
              <RenderDepthOffset name='Front' attachCanvas='#Window' sortingOrderOffset='6' isUI='true'/>
            </Canvas>
            """);
        // The order changes after the window was built, so the offsets must be worked out again:
        // 10 + 5 and 10 + 6. The inactive effect is reached as well, and the part marked isUI gets
        // a canvas that overrides sorting.
        window.SortingOrder = 10;
        Frames();
        Drawable effect = window.Transform.FindDescendant("Effect")!.GetComponent<Drawable>()!;
        Canvas front = window.Transform.Find("Front")!.GetComponent<Canvas>()!;
        Assert.Equal(("UI", 15, true, 16), (effect.SortingLayerName, effect.SortingOrder, front.OverrideSorting, front.SortingOrder));
    }
}
