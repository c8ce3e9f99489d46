/*
 * Shows page after page of different characters until GlyphAtlas.Generation moves, and checks the
 * frames around that moment. One test compares them with a fresh drawing, the other makes sure
 * that an effect on screen is not counted twice. Both step the frame loop by zero seconds and take
 * their pages from PageFrom, from 0x4e00 upwards.
 */
namespace Vexmoor.Engine.Tests;

public sealed class GlyphAtlasTests() : UITest(DisplayMode.Offscreen)
{
    private const int CharactersOfAPage = 500;

    [Theory]
    [InlineData("""<Canvas sortingOrder="1">""")]
    [InlineData("""<Canvas mode="World" size="1300 600" scale="0.01" position="0 0 8">""")]
    public void APageOfNewCharactersNeverSpoilsTheLettersOfItsFrame(string canvas)
    {
        new SceneObject("Camera").AddComponent<Camera>().CullingMask = 1 << Layers.Default;
        Show("""
            <Text name="Heading" rect="10 10 1300 60" fontSize="40"/>
            <Text rect="10 690 1300 60" value="After the page" fontSize="40"/>
            """);
        string markup = canvas + """<Text name="Page" rect="10 80 1280 600" fontSize="24" wrap="true"/></Canvas>""";
        Text page = new Template(MarkupXml.Parse(markup)).Instantiate().GetComponentInChildren<Text>()!;
        int before = GlyphAtlas.Generation;
        // Goes on until the generation has risen by two, so that a second fill is checked as well
        // as the first. The heading changes in each round too, and so asks for letters in the very
        // frame that fills the atlas.
        for (int first = 0x4e00; GlyphAtlas.Generation < before + 2; first += CharactersOfAPage)
        {
            Find<Text>("Heading").Value = $"Before character {first}";
            page.Value = PageFrom(first);
            FrameLoop.Step(0);

            Assert.True(LooksDrawnAnew());
        }
    }

    [Fact]
    public void AFrameThatFillsTheAtlasCountsItsEffectsOnce()
    {
        Show("""<Text name="Page" rect="10 80 1300 600" fontSize="24" wrap="true"/>""");
        // The life of 5 far outlasts the 0.1 that passes below, so the particle must still be
        // there at the end.
        var square = new EffectLayer(LayerKind.Picture, new Emission { Life = 5 }, default, new ParticleLook()) { Pictures = [0], Size = 16 };
        new SceneObject("Effect") { Layer = Layers.UI }.AddComponent<EffectPlayer>().Effect =
            new ParticleEffect(new EffectTiming(1, 0.2f, Loops: false), EffectNode.Point, [square]);
        FrameLoop.Advance(0.1);
        int before = GlyphAtlas.Generation;
        for (int first = 0x4e00; GlyphAtlas.Generation == before; first += CharactersOfAPage)
        {
            Find<Text>("Page").Value = PageFrom(first);
            FrameLoop.Step(0);
        }

        FrameLoop.Step(0);
        Assert.Equal(1, EffectDirector.ParticleCount);
    }

    private static string PageFrom(int first) =>
        string.Concat(Enumerable.Range(first, CharactersOfAPage).Select(code => (char)code));
}
