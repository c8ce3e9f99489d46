/*
 * Checks what renderers, materials, cameras, lights and textures do to the final picture. The
 * tests change one setting, draw a frame and compare a few pixels, often before and after the
 * change. RenderSettings and Screen are static, so values that would disturb other tests are put
 * back before the asserts, which may throw.
 */
namespace Vexmoor.Engine.Tests;

public sealed class RendererTests : DrawingTest
{
    [Fact]
    public void ABlockOverridesTheMaterialForOneRendererUntilItIsRemoved()
    {
        SpriteRenderer tinted = AddSquare(Color.White, new Vector3(-16, 0, 0));
        AddSquare(Color.White, new Vector3(16, 0, 0));
        var block = new PropertyBlock();
        block.SetColor("_Color", Red);
        tinted.SetPropertyBlock(block);
        // Clearing the block before the draw shows that the renderer keeps its own values, not a
        // reference to this block.
        block.Clear();

        Texture2D picture = Draw();
        AssertPixel(Red, picture, -16);
        AssertPixel(Color.White, picture, 16);

        tinted.GetPropertyBlock(block);
        Assert.Equal(Red, block.GetColor("_Color"));
        tinted.SetPropertyBlock(null);
        AssertPixel(Color.White, Draw(), -16);
    }

    [Fact]
    public void TheOwnMaterialIsCopiedOnceAndEndsWithItsRenderer()
    {
        var shared = new Material("Sprites/Default") { Color = Green };
        SpriteRenderer square = AddSquare(Color.White);
        square.SharedMaterial = shared;
        // Reading Material gives the renderer its own copy, and later reads return that same one.
        // SharedMaterial does not copy, so a change to it would show wherever it is used.
        Material own = square.Material;
        own.Color = Red;

        Assert.Same(own, square.Material);
        Assert.Equal(Green, shared.Color);
        square.SceneObject.DestroyNow();
        // The copy belongs to the renderer and dies with it, while the shared one belongs to
        // whoever made it.
        Assert.Equal((false, true), (own.IsAlive, shared.IsAlive));
    }

    [Fact]
    public void AMaterialKnowsItsShadersValuesAndSurvivesAnUnknownShader()
    {
        var material = new Material("Sprites/Default");
        Assert.Equal((true, false), (material.HasProperty("_Color"), material.HasProperty("_Nothing")));
        Assert.Equal((Color.White, Vector2.One), (material.Color, material.MainTextureScale));

        Assert.Null(Shader.Find("No/Such"));
        AddSquare(Green).SharedMaterial = new Material("No/Such");
        // An unknown shader draws in magenta instead of failing.
        AssertPixel(new Color(1, 0, 1), Draw());
    }

    [Fact]
    public void HooksRunOnlyForWhatACameraSees()
    {
        var calls = new List<string>();
        // The view reaches only 32 units to each side, so x 500 is well outside it.
        SpriteRenderer square = AddSquare(Red, new Vector3(500, 0, 0));
        square.BecameVisible += () => calls.Add("visible");
        // The hook changes colour and place just before drawing, so a green middle proves that it
        // ran in time for the same frame.
        square.WillRender += _ => (square.Color, square.Transform.Position) = (Green, default);
        Draw();
        Assert.Empty(calls);

        // Stale bounds cannot rule the square out, so it is drawn although it still stands at x
        // 500.
        square.BoundsAreStale = true;
        AssertPixel(Green, Draw());
        // The square stays in view for another frame, which must not raise BecameVisible again.
        Draw();
        (square.SceneObject.Layer, Camera.CullingMask) = (Layers.Hidden, ~(1 << Layers.Hidden));
        AssertPixel(Color.Black, Draw());
        Assert.Equal(["visible"], calls);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void ACameraDrawsIntoATextureThatAnotherShowsInTheSameFrame(int samples)
    {
        RenderTexture target = RenderTexturePool.Take(Size, Size, samples: samples);
        Camera inner = Add<Camera>(new Vector3(1000, 0, -100));
        inner.Orthographic = true;
        inner.OrthographicSize = 32;
        inner.Depth = 9;
        // The clear background has no alpha, so the blue behind the sprite shows wherever the
        // inner camera drew nothing.
        inner.BackgroundColor = default;
        inner.TargetTexture = target;
        // Only the inner camera sees x 1000. The square sits in the upper half, so a texture shown
        // upside down would fail.
        AddSquare(Red, new Vector3(1000, 16, 0));
        Add<SpriteRenderer>().Sprite = new Sprite(target);
        Camera.BackgroundColor = Blue;

        Texture2D picture = Draw();
        AssertPixel(Red, picture, 0, 16);
        AssertPixel(Blue, picture, 0, -16);

        RenderTexturePool.Give(target);
        // Giving the texture back twice must not pool it twice, or two later takers would share
        // it.
        RenderTexturePool.Give(target);
        Assert.Same(target, RenderTexturePool.Take(Size, Size, samples: samples));
        Assert.NotSame(target, RenderTexturePool.Take(Size, Size, samples: samples));
    }

    [Fact]
    public void ThePictureKeepsItsShapeAtAnyRenderSize()
    {
        AddSquare(Red, new Vector3(16, 16, 0));
        Camera.RenderScale = 0.5f;
        AssertPixel(Red, Draw(), 16, 16);

        Screen.Resize(256, 128);
        // An empty size is ignored, so the screen stays at 256 by 128. The height limit of 64 then
        // halves both sides.
        Screen.Resize(0, 0);
        Screen.MaxHeight = Size;
        Texture2D picture = Draw();
        Screen.MaxHeight = int.MaxValue;
        Assert.Equal((128, 64), (picture.Width, picture.Height));
        AssertPixel(Red, picture, 16, 16);
    }

    [Fact]
    public void LampsLightAndFogHides()
    {
        Add<MeshRenderer>().Mesh = LitSquare(Color.White);
        // LitSquare turned the ambient light white, so this has to come after it.
        RenderSettings.AmbientLight = Color.Black;
        AssertPixel(Color.Black, Draw());

        Light lamp = Add<Light>(new Vector3(0, 0, -1));
        (lamp.Color, lamp.Intensity) = (Green, 10);
        AssertPixel(Green, Draw());

        (RenderSettings.Fog, RenderSettings.FogColor) = (true, Blue);
        Texture2D foggy = Draw();
        RenderSettings.Fog = false;
        AssertPixel(Blue, foggy);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ScreenPointsAndRaysAgreeWithWhatIsDrawn(bool orthographic)
    {
        (Camera.Orthographic, Camera.LensShift) = (orthographic, new Vector2(0.2f, -0.1f));
        // The camera stands off every axis and its lens is shifted, so a wrong sign or a swapped
        // axis would move the point.
        Camera.Transform.Position = new Vector3(20, 50, -60);
        Camera.Transform.LookAt(default);
        var point = new Vector3(9, 3, 7);
        AddSquare(Red, point, size: 10);

        Vector3 onScreen = Camera.WorldToScreenPoint(point);
        // Screen points count from the lower left corner but AssertPixel from the middle, hence
        // the half size.
        AssertPixel(Red, Draw(), (int)onScreen.X - (Size / 2), (int)onScreen.Y - (Size / 2));
        // The z of the screen point carries the depth that the way back needs.
        Assert.True(Vector3.Distance(point, Camera.ScreenToWorldPoint(onScreen)) < 0.01f);
        Ray ray = Camera.ScreenPointToRay(onScreen.XY);
        Assert.True(Vector3.Distance(point, ray.GetPoint(Vector3.Distance(point, ray.Origin))) < 0.01f);
    }

    [Fact]
    public void ChangedPixelsReachTheScreen()
    {
        var texture = new Texture2D(2, 2, TextureFormat.R8) { Filter = TextureFilter.Nearest };
        // At 0.1 pixels per unit each texel is 10 units wide, so pixel (5, 5) falls in the upper
        // right one, texel (1, 1).
        AddSquare(Red).Sprite = new Sprite(texture) { PixelsPerUnit = 0.1f };
        AssertPixel(Color.Black, Draw(), 5, 5);
        // The texture has been drawn once already, so this change must cause a new upload.
        texture.SetPixel(1, 1, Color.White);
        AssertPixel(Red, Draw(), 5, 5);
    }
}
