namespace Vexmoor.Engine.Tests;

public sealed class GlyphAtlasTests() : UITest(DisplayMode.Offscreen)
{
    [Fact]
    public void APageOfNewCharactersNeverSpoilsTheLettersOfItsFrame()
    {
        const int charactersOfAPage = 500;
        Show("""
            <Text rect="10 10 1300 60" value="Before the page" fontSize="40"/>
            <Text name="Page" rect="10 80 1300 600" fontSize="24" wrap="true"/>
            <Text rect="10 690 1300 60" value="After the page" fontSize="40"/>
            """);
        int before = GlyphAtlas.Generation;
        for (int first = 0x4e00; GlyphAtlas.Generation < before + 2; first += charactersOfAPage)
        {
            Find<Text>("Page").Value = string.Concat(Enumerable.Range(first, charactersOfAPage).Select(code => (char)code));
            FrameLoop.Step(0);

            Assert.True(LooksDrawnAnew());
        }
    }
}
