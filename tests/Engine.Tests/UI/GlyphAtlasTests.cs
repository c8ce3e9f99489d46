namespace Vexmoor.Engine.Tests;

public sealed class GlyphAtlasTests() : UITest(DisplayMode.Offscreen)
{
    private const int CharactersOfAPage = 500;

    [Fact]
    public void APageOfNewCharactersNeverSpoilsTheLettersOfItsFrame()
    {
        Show("""
            <Text rect="10 10 1300 60" value="Before the page" fontSize="40"/>
            <Text name="Page" rect="10 80 1300 600" fontSize="24" wrap="true"/>
            <Text rect="10 690 1300 60" value="After the page" fontSize="40"/>
            """);
        int before = GlyphAtlas.Generation;
        for (int first = 0x4e00; GlyphAtlas.Generation < before + 2; first += CharactersOfAPage)
        {
            ShowPage(first);

            Assert.True(LooksDrawnAnew());
        }
    }

    [Fact]
    public void AFrameThatFillsTheAtlasCountsItsEffectsOnce()
    {
        Show("""<Text name="Page" rect="10 80 1300 600" fontSize="24" wrap="true"/>""");
        var square = new EffectLayer(LayerKind.Picture, new Emission { Life = 5 }, default, new ParticleLook()) { Pictures = [0], Size = 16 };
        new SceneObject("Effect") { Layer = Layers.UI }.AddComponent<EffectPlayer>().Effect =
            new ParticleEffect(new EffectTiming(1, 0.2f, Loops: false), EffectNode.Point, [square]);
        FrameLoop.Advance(0.1);
        int before = GlyphAtlas.Generation;
        for (int first = 0x4e00; GlyphAtlas.Generation == before; first += CharactersOfAPage)
        {
            ShowPage(first);
        }

        FrameLoop.Step(0);
        Assert.Equal(1, EffectDirector.ParticleCount);
    }

    private void ShowPage(int first)
    {
        Find<Text>("Page").Value = string.Concat(Enumerable.Range(first, CharactersOfAPage).Select(code => (char)code));
        FrameLoop.Step(0);
    }
}
