/*
 * Draws models and whole places and compares pixels, draw calls and allocations. Signs made by
 * AddSign share one model and stand 20 apart, wide enough not to touch, while BuildPlace makes a
 * small floor with lights and glows. Quality settings are static and changed by several tests, so
 * disposal puts them back. Where a choice or a picture is carried over from earlier frames, the
 * order of the Draw calls is part of the test.
 */
namespace Vexmoor.Engine.Tests;

public sealed class ModelDrawingTests : DrawingTest, IDisposable
{
    private readonly Model _sign = new(TestModels.Sign());

    /// <summary>
    /// The class lists IDisposable again so that a call through the interface lands here. The plain
    /// Dispose() at the end is the inherited method, since an explicit implementation cannot be
    /// called by its simple name; it does not call itself.
    /// </summary>
    void IDisposable.Dispose()
    {
        Quality.Preset = 3;
        Quality.MaximumShaderDetail = 200;
        StageQuality.Override = null;
        Dispose();
    }

    [Theory]
    [InlineData(100)]
    [InlineData(200)]
    public void EqualModelsAreOneCallEachWithItsOwnTeamAndFlash(int detail)
    {
        Quality.MaximumShaderDetail = detail;
        AddSign(-20).TeamColor = Red;
        AddSign(0).TeamColor = Blue;
        AddSign(20).Flash = 2;

        Texture2D picture = Draw();
        // Team colour and flash must travel as data of each instance: if they split the batch,
        // three signs would take more than one call.
        Assert.Equal(1, Graphics.Statistics.DrawCalls);
        AssertPixel(Red, picture, -20);
        AssertPixel(Blue, picture);
        AssertPixel(Color.White, picture, 20);
    }

    [Fact]
    public void FadeAndTheTintsAlphaLetTheBackgroundThrough()
    {
        Camera.BackgroundColor = Blue;
        AddSign(-20).Fade = 0.5f;
        AddSign(0).Fade = 0;
        AddSign(20).Material.Values.SetColor("_MainColor", Color.White.WithAlpha(0.5f));

        Texture2D picture = Draw();
        // Half red over a blue background gives (0.5, 0, 0.5). Fade and the tint's alpha must
        // arrive at the same mix, and a fade of 0 leaves pure background.
        AssertPixel(new Color(0.5f, 0, 0.5f), picture, -20);
        AssertPixel(Blue, picture);
        AssertPixel(new Color(0.5f, 0, 0.5f), picture, 20);
    }

    [Fact]
    public void AFarMeshIsForModelsThatStandSmallAtAWeakGradeAndIsKeptThroughSmallChanges()
    {
        // An empty far mesh makes the choice visible: the sign disappears whenever the far mesh is
        // used.
        var nothing = new ModelMesh([], [], [], [], []);
        ModelRenderer sign = AddSign(0);
        sign.Model = TestModels.Stored<Model>((TestModels.Sign() with { FarMesh = nothing }).Write);
        AssertPixel(Red, Draw());

        StageQuality.Override = StageQuality.Current with { FarMeshes = true };
        AssertPixel(Camera.BackgroundColor, Draw());

        // The sizes are multiples of FarPixels and their order matters. At 1.2 the far mesh stays,
        // at 2 the full one takes over and is kept at 0.9, and only 0.5 brings the far mesh back.
        // Far at 1.2 but full at 0.9 shows that the choice depends on the one before.
        foreach ((float size, Color seen) in new[] { (1.2f, Camera.BackgroundColor), (2, Red), (0.9f, Red), (0.5f, Camera.BackgroundColor) })
        {
            sign.Transform.LocalScale = new Vector3(size * Model.FarPixels);
            AssertPixel(seen, Draw());
        }
    }

    [Fact]
    public void ModelsShadeAPlaceWhereverItStandsAndNothingIsAllocated()
    {
        var away = new Vector3(500, 0, 300);
        Add<Scenery>(away).Place = BuildPlace();
        Add<ModelRenderer>(away + Vector3.UnitY * 10).Model = new Model(TestModels.Level(8, isFloor: false));
        // The blocker hangs 10 above the floor and the camera only 6, looking down, so just the
        // shadow is in view. The sun stands straight overhead, so the shadow reaches 8 to each
        // side and the pixel 20 away is lit.
        Camera.Transform.Position = away + Vector3.UnitY * 6;
        Camera.Transform.Rotation = Quaternion.Euler(90, 0, 0);

        Texture2D picture = Draw();
        Assert.True(picture.GetPixel(Size / 2, Size / 2).G < picture.GetPixel(Size / 2 + 20, Size / 2).G - 0.3f);

        // The first stretch of frames lets one-time allocations happen before the counter is read.
        FrameLoop.Advance(0.1);
        long before = GC.GetAllocatedBytesForCurrentThread();
        FrameLoop.Advance(0.1);
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    }

    [Fact]
    public void APlaceIsDrawnAtEveryGrade()
    {
        Scenery scenery = Add<Scenery>();
        scenery.Place = BuildPlace();
        Camera.Orthographic = false;
        scenery.Aim(Camera);
        for (int grade = 0; grade <= 4; grade++)
        {
            (Quality.Preset, Quality.MaximumShaderDetail) = (grade, grade <= 1 ? 100 : 200);
            // The glows and the light in the place are red, so a high green value must come from
            // the floor itself.
            Assert.True(Draw().GetPixel(Size / 2, Size / 2).G > 0.5f, $"The floor is dark at grade {grade}.");
        }

        Assert.Empty(Logged.Entries);
    }

    [Fact]
    public void AKeptBackdropHidesWhatIsBehindItAndFollowsEveryChange()
    {
        (Quality.Preset, Quality.MaximumShaderDetail) = (1, 100);
        Scenery scenery = Add<Scenery>();
        scenery.Place = BuildPlace(floorHalfSize: 12);
        Transform ground = scenery.Transform.Find("Ground")!;
        // The sign reaches from 8 below the floor to 8 above it, so with the camera tilted by 45
        // degrees the ground hides its lower part. A kept backdrop without correct depth would
        // show that part.
        AddSign(0).Transform.Position = new Vector3(0, 0, 6);
        Camera.Transform.Rotation = Quaternion.Euler(45, 0, 0);
        Camera.Transform.Position = Camera.Transform.Forward * -100;
        StageQuality.Override = StageQuality.Current with { Water = false, Glows = false };
        // The changes add up, each applied on top of those before it; the first does nothing and
        // tests the plain case.
        Action[] changes =
        [
            () => { }, () => Camera.Transform.Position += Vector3.UnitX * 5, () => ground.Position += Vector3.UnitZ * 4,
            () => Camera.Shake = new Vector2(3, -2), () => ground.SceneObject.SetActive(false),
        ];
        foreach (Action change in changes)
        {
            change();
            Draw();
            Draw();
            Texture2D kept = Draw();
            int calls = Graphics.Statistics.DrawCalls;
            (scenery.Enabled, scenery.Enabled) = (false, true);
            Texture2D fresh = Draw();

            Assert.True(calls < Graphics.Statistics.DrawCalls);
            // One counter walks a 48 by 48 square: i = 50 is column 2, row 1. GetPixel counts from
            // the corner and AssertPixel from the centre, so 8 and -24 name the same pixel as long
            // as the centre is at 32.
            for (int i = 0; i < 48 * 48; i++)
            {
                AssertPixel(fresh.GetPixel(8 + i % 48, 8 + i / 48), kept, i % 48 - 24, i / 48 - 24);
            }
        }
    }

    /// <summary>
    /// The plan is written to bytes and read back, so tests use a place as it comes from storage.
    /// The name "Ground" is looked up by the backdrop test.
    /// </summary>
    private static Place BuildPlace(float floorHalfSize = 30) => TestModels.Stored<Place>(new SceneryPlan(
        [new("Ground", TestModels.Level(floorHalfSize, isFloor: true), null,
            [new(new(25, 3, 25), 1, Red, GlowShape.Soft), new(new(25, 3, 25), 1, Red, GlowShape.Mist)])],
        [new(TestModels.Level(40, isFloor: false).Mesh, Vector4.One, Vector3.One)],
        [new(new Vector3(25, 3, 25), 2, Red, 1)],
        new FloorMap(Vector4.One, 1, [new(128, 128, 128, 0)]),
        new Sky { SunsetWidth = 1 },
        new Bloom(0.99f, 10, 0.5f),
        new() { ["above"] = new Viewpoint(new Vector3(0, 20, -20), default, 30, TestModels.Daylight) }).Write);

    private ModelRenderer AddSign(float x)
    {
        ModelRenderer sign = Add<ModelRenderer>(new Vector3(x, 0, 0));
        (sign.Model, sign.TeamColor) = (_sign, Red);
        return sign;
    }
}
