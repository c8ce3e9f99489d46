/*
 * Builds a small content folder and checks that one faulty file makes the build fail with the
 * file, line and reason. The constructor writes a faultless folder before each case, and Build
 * runs the sprite, text, template and bundle steps over it. The last test looks for text keys that
 * code asks for but no text has.
 */
namespace Vexmoor.ContentBuilder.Tests;

public sealed class PackingTests : SourceFolderTest
{
    public PackingTests()
    {
        Write("texts/en/hall.txt", "Hall_Wins=Wins: {0}");
        Write("texts/zh/hall.txt", "Hall_Wins=胜场：{0}");
        Write("templates/Things/Chair.xml", "<Node/>");
        Write("sprites/icons/star.svg", "<svg xmlns='http://www.w3.org/2000/svg' width='8' height='8'><rect width='8' height='8'/></svg>");
    }

    /// <summary>
    /// Keys in 'names' differ by more than case, as 'Seat' and 'seat' clash. After a colon only the
    /// last part is the key, so 'One:Sign' and 'Two:Sign' clash too.
    /// </summary>
    [Theory]
    [InlineData("texts/zh/hall.txt", "", "en/hall.txt(1): error: The key 'Hall_Wins' is missing in texts/zh/hall.txt")]
    [InlineData("texts/zh/hall.txt", "Hall_Wins=胜场", "zh/hall.txt(1): error: 'Hall_Wins' must have the placeholders")]
    [InlineData("texts/en/hall.txt", "Hall_Wins={0}\nHall_Wins={0}!", "en/hall.txt(2): error: The key 'Hall_Wins' is already")]
    [InlineData("texts/en/hall.txt", "Hall_Wins={0} ", "would lose the space")]
    [InlineData("texts/en/shop.txt", "Hall_Wins={0}", "shop.txt(1): error: The key 'Hall_Wins' is already in texts/en/hall.txt(1)")]
    [InlineData("texts/en.txt", "Hall_Losses={0}", "folder of their language")]
    [InlineData("names/a.txt", "\nSeat = Things/Chiar", "a.txt(2): error: Unknown asset 'Things/Chiar'. Did you mean 'Things/Chair'?")]
    [InlineData("names/a.txt", "Seat = Things/Chair\nseat = Things/Chair", "a.txt(2): error: The key 'seat' is already")]
    [InlineData("names/a.txt", "UI/Icons/One:Sign = icon/star\nUI/Icons/Two:Sign = icon/star", "a.txt(2): error: The key 'Sign' is already")]
    [InlineData("names/a.txt", "Seat = Things/Chair legs=\"3\"", "a.txt(1): error:")]
    public void AFaultIsNamedWithItsFileAndLine(string file, string text, string expected)
    {
        // The folder must build before the change, which proves that the failure after it comes
        // from the text written here.
        Assert.True(Build());
        Write(file, text);
        Assert.False(Build());
        Assert.Contains(expected, Report);
    }

    /// <summary>
    /// 'Mode_' is only the beginning of a key put together at run time, and 'Mode_1' fits it.
    /// 'm_buff' is never passed to GetText. Neither may be reported.
    /// </summary>
    [Fact]
    public void AKeyThatCodeAsksForAndNoTextHasIsFound() =>
        Assert.Equal(["Hall_Wnis"], CodeKeysStep.MissingKeys([typeof(Asker)], ["Hall_Wins", "Mode_1"]).Select(missing => missing.Key));

    private bool Build() => Run(new SpriteStep(), new TextStep(), new TemplateStep(), new BundleStep());

    private static class Asker
    {
        public static string Ask(int mode) => Localization.GetText("Hall_Wnis", 3) + Localization.GetText("Mode_" + mode);

        public static string Node() => "m_buff";
    }
}
