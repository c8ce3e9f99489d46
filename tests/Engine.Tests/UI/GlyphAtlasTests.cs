namespace Vexmoor.Engine.Tests;

public sealed class GlyphAtlasTests() : UITest(DisplayMode.Offscreen)
{
    [Theory]
    [InlineData("""<Canvas sortingOrder="1">""")]
    [InlineData("""<Canvas mode="World" size="1300 600" scale="0.01" position="0 0 8">""")]
    public void APageOfNewCharactersNeverSpoilsTheLettersOfItsFrame(string canvas)
    {
        const int charactersOfAPage = 500;
        new SceneObject("Camera").AddComponent<Camera>().CullingMask = 1 << Layers.Default;
        Show("""
            <Text name="Heading" rect="10 10 1300 60" fontSize="40"/>
            <Text rect="10 690 1300 60" value="After the page" fontSize="40"/>
            """);
        string markup = canvas + """<Text name="Page" rect="10 80 1280 600" fontSize="24" wrap="true"/></Canvas>""";
        Text page = new Template(MarkupXml.Parse(markup)).Instantiate().GetComponentInChildren<Text>()!;
        int before = GlyphAtlas.Generation;
        for (int first = 0x4e00; GlyphAtlas.Generation < before + 2; first += charactersOfAPage)
        {
            Find<Text>("Heading").Value = $"Before character {first}";
            page.Value = string.Concat(Enumerable.Range(first, charactersOfAPage).Select(code => (char)code));
            FrameLoop.Step(0);

            Assert.True(LooksDrawnAnew());
        }
    }
}
