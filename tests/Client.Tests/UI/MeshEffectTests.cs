/*
 * Checks the corners that mesh effects and the divided image produce, without drawing anything.
 * MeshOf builds markup, takes the graphic named A and returns its mesh; one test instead hands a
 * mesh made by hand to ModifyMesh. The expectations rely on the corner order of a quad: upper
 * left, upper right, lower right, lower left. A change of that order breaks the helper Quads and
 * the indices used in the tests.
 */
namespace Vexmoor.Client.Tests;

public sealed class MeshEffectTests : WindowTest
{
    /// <summary>
    /// A quad has 6 indices. 12 is the shadow and the graphic, 54 is eight outline copies and the
    /// graphic, and 108 is sixteen copies, the shadow and the graphic. The first alpha is 127 * 128
    /// / 255, cut to 63, so effects fade with their graphic, which comes last.
    /// </summary>
    [Theory]
    [InlineData("", 12)]
    [InlineData("""level="Level8" outlineWidth="2" offset="0" """, 54)]
    [InlineData("""level="Level16" outlineWidth="2" """, 108)]
    public void ShadowAndOutlineLieBehindTheGraphic(string settings, int corners)
    {
        UIMesh mesh = MeshOf($"""
            <Image name="A" size="20" color="#ffffff80"><With.ShadowOutline color="#0000007f" outlineColor="#0000007f" {settings}/></Image>
            """);
        Assert.Equal((corners, 63, 128), (mesh.Indices.Length, (int)mesh.Vertices[0].Color.A, (int)mesh.Vertices[^1].Color.A));
    }

    [Fact]
    public void AReflectionFadesAwayFromTheGraphic()
    {
        UIMesh mesh = MeshOf("""<Image name="A" size="20 32" pivot="0.5 0.25"><With.TextMirror distance="2"/></Image>""");
        // With its pivot at a quarter of 32, the image reaches from -8 to 24. The reflection
        // starts 2 below, at -10, and ends at -42, so each y becomes -18 - y.
        Assert.Equal([(24, 255), (-8, 255), (-42, 0), (-10, 75)],
            mesh.Vertices.ToArray().Select(corner => (corner.Position.Y, (int)corner.Color.A)).Distinct());
        Assert.Equal([4, 5, 6, 6, 7, 4], mesh.Indices[6..].ToArray());
    }

    [Fact]
    public void GrowingCharactersPushTheirNeighboursAway()
    {
        UITextTransform effect = Show("""<Text name="A"><With.UITextTransform/></Text>""").Get<UITextTransform>("A")!;
        (effect.ScaleCurve, effect.YCurve) = (AnimationCurve.Linear(0, 2, 1, 2), AnimationCurve.Linear(0, 0.5f, 1, 0.5f));
        var mesh = new UIMesh();
        Array.ForEach([-15, -5, 5], x => mesh.AddSolid(new Rect(x, -5, 10, 10), Color.White));

        effect.ModifyMesh(mesh);

        // Doubled widths turn the span -15 to 15 into -30 to 30: the characters still touch and
        // the row stays centred on 0.
        Assert.Equal([new(-30, -1, 20, 20), new(-10, -1, 20, 20), new(10, -1, 20, 20)], Quads(mesh));
    }

    /// <summary>
    /// The corner starts at (10, 10). Within the parent of size 40 it lies at 0.75 on both axes, so
    /// a pull of 16 moves it by 16 * 0.75 * 0.75 = 9. GraphicScaler divides by the scale, but
    /// leaves the corner alone at scale 0.
    /// </summary>
    [Theory]
    [InlineData("""<With.UITwist rightTop="4 6"/>""", "1", 14, 16)]
    [InlineData("""<With.UITwist useParentRect="true" rightTop="16 0"/>""", "1", 19, 10)]
    [InlineData("<With.GraphicScaler/>", "2", 5, 5)]
    [InlineData("<With.GraphicScaler/>", "0", 10, 10)]
    public void TheUpperRightCornerMoves(string effect, string scale, float x, float y) =>
        Assert.Equal(new Vector3(x, y, 0),
            MeshOf($"""<Rect size="40"><Image name="A" size="20" scale="{scale}">{effect}</Image></Rect>""").Vertices[1].Position);

    /// <summary>For each quad, where the sprite's upper left corner lies, then its lower right.</summary>
    [Theory]
    [InlineData("""divideType="None" """, "-100 50 100 -50")]
    [InlineData("""divideType="None" flipX="true" """, "100 50 -100 -50")]
    [InlineData("", "-100 50 0 -50, 100 50 0 -50")]
    [InlineData("""shrink="5 0" """, "-95 50 5 -50, 95 50 -5 -50")]
    [InlineData("""flipX="true" """, "0 50 -100 -50, 0 50 100 -50")]
    [InlineData("""divideType="VerticalSymmetric" shrink="0 4" """, "-100 46 100 -4, -100 -46 100 4")]
    [InlineData("""divideType="HorizontalCentralSymmetric" """, "-100 50 0 -50, 100 -50 0 50")]
    [InlineData("""divideType="VerticalCentralSymmetric" flipY="true" """, "-100 0 100 50, 100 0 -100 -50")]
    [InlineData("""divideType="Quad" """, "-100 50 0 0, 100 50 0 0, -100 -50 0 0, 100 -50 0 0")]
    [InlineData("""type="Filled" fillAmount="0.5" """, "-100 50 -50 -50, 100 50 50 -50")]
    [InlineData("""type="Filled" fillAmount="0" """, "")]
    [InlineData("""divideType="None" preserveAspect="true" pivot="0" """, "0 100 100 0")]
    public void ADividedImageMirrorsItsPart(string settings, string quads)
    {
        UIMesh mesh = MeshOf($"""<DividedImage name="A" size="200 100" sprite="art/frame-quarter" {settings}/>""");
        // Corners 0 and 2 show mirroring as well as place: a pair running from right to left is a
        // flipped part. With fillAmount 0.5, each half keeps its outer 50 units; shrink moves both
        // halves towards the middle, so they overlap.
        Assert.Equal(quads, string.Join(", ", mesh.Vertices.ToArray().Chunk(4)
            .Select(quad => $"{quad[0].Position.X} {quad[0].Position.Y} {quad[2].Position.X} {quad[2].Position.Y}")));
    }

    [Fact]
    public void SlicedBordersAreHalvedOnTheDividedAxisOnly()
    {
        Rect[] quads = Quads(MeshOf("""<DividedImage name="A" size="100" sprite="strip-chip"/>"""));
        // Two halves of nine quads each make 18. The corner is 8 wide but 16 high, since the image
        // is divided from left to right only.
        Assert.Equal((18, new Rect(-50, -50, 8, 16)), (quads.Length, quads[0]));
    }

    private static Rect[] Quads(UIMesh mesh) =>
        [.. mesh.Vertices.ToArray().Chunk(4).Select(quad => Rect.FromMinMax(quad[3].Position.XY, quad[1].Position.XY))];

    private UIMesh MeshOf(string markup) => Show(markup).Get<Graphic>("A")!.GetMesh();
}
