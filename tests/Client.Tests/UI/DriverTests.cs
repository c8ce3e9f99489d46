/*
 * Tests the test driver itself and the check that looks for visible faults on a screen. Small
 * pages are built from markup with rects given as x, y, width and height from the top left. The
 * driver then has to find, tap, type or drag as a player could, or throw with a reason. Further
 * tests cover how it passes time, how PageWords compares two states of a page and what
 * ScreenCheck.Faults reports.
 */
namespace Vexmoor.Client.Tests;

public sealed class DriverTests : WindowTest
{
    /// <summary>
    /// The middle of this rect is 200,130, the pixel that the "at:" target aims for.
    /// </summary>
    private const string Sell = "<Use template='Widgets/Button' name='Sell' label='Sell all' rect='100 100 200 60'/>";

    public DriverTests() => Driver.Grace = TimeSpan.Zero;

    [Theory]
    [InlineData("Sell")]
    [InlineData("UILink/Sell")]
    [InlineData("Sell all")]
    [InlineData("Sell a*")]
    [InlineData("at:200,130")]
    public void AButtonIsFoundByNamePathTextOrPixel(string target)
    {
        // The Text bears the same words as the button but takes no taps, so a search by text must
        // settle on the button. The root's name provides the first half of the path "UILink/Sell".
        Show(Sell + "<Text value='Sell all' rect='400 100 200 60'/>").Name = "UILink";
        int clicks = 0;
        Find<Button>("Sell").OnClick.Add(() => clicks++);
        Driver.Tap(target);
        Assert.Equal(1, clicks);
    }

    /// <summary>
    /// Each page breaks one condition for a tap: covered, below the screen, switched off, not
    /// tappable, misspelt or ambiguous. The message names the cause or offers a target that would
    /// work, such as "Sell[1]" for the second of two.
    /// </summary>
    [Theory]
    [InlineData(Sell + "<Image name='Lid' rect='0 0 500 500'/>", "/Lid")]
    [InlineData("<Button name='Sell' rect='100 900 200 60'/>", "off screen")]
    [InlineData("<Button name='Sell' interactable='false' rect='100 100 200 60'/>", "switched off")]
    [InlineData("<Image name='Sell' rect='100 100 200 60'/>", "takes no taps")]
    [InlineData("<Button name='Sel' rect='100 100 200 60'/>", "Near: 'Sel'")]
    [InlineData(Sell + "<Button name='Sell' rect='100 300 200 60'/>", "Sell[1]")]
    public void ATapThatAPlayerCouldNotMakeSaysWhy(string page, string reason)
    {
        Show(page);
        Assert.Contains(reason, Assert.Throws<DriverException>(() => Driver.Tap("Sell")).Message);
    }

    [Fact]
    public void TypingReplacesAndADragMoves()
    {
        Show("<Use template='Widgets/Inputs/Field' name='Name' rect='100 100 300 50'/>"
            + "<Use template='Widgets/Inputs/Slider' name='Loud' rect='100 300 300 40'/>");
        Driver.Type("Name", "first");
        Driver.Type("Name", "second");
        // The slider ends at x = 400, so a drag to 700 overshoots and must stop at the full value.
        Driver.Drag("Loud", "at:700,320");
        Assert.Equal("second", Find<InputField>("Name").Value);
        Assert.Equal(1, Find<Slider>("Loud").NormalizedValue);
    }

    [Fact]
    public void PassingTimeMovesTheWallClock()
    {
        DateTimeOffset before = Util.Clock.GetUtcNow();
        Driver.Pass(3600);
        Assert.Equal(3600, (Util.Clock.GetUtcNow() - before).TotalSeconds, precision: 3);
    }

    [Fact]
    public void TimeStandsStillWhileTheGameWaitsForAnotherThread()
    {
        var load = new AsyncResult<string>(() =>
        {
            Thread.Sleep(200);
            return () => "done";
        });
        double before = Time.Real;
        Driver.WaitUntil(() => load.IsDone);
        // The load takes 200 ms on its thread, but the game's time may move by 40 ms at most while
        // the driver waits.
        Assert.InRange(Time.Real - before, 0, 0.04);
    }

    [Theory]
    [InlineData("Coins: 5", "Coins: 5", true, false)]
    [InlineData("Until 12:59", "Until 13:01", true, false)]
    [InlineData("Coins: 5", "Coins: 1,200", false, true)]
    [InlineData("Coins: 5", "Candy: 6", false, false)]
    public void APageIsComparedWithWhatItSaidBeforeButForItsClocks(string before, string after, bool isSame, bool differsInNumbers)
    {
        Show("<Text name='Label' rect='0 0 400 30'/>");
        Find<Text>("Label").Value = before;
        // The words are taken when the object is made, so each one must be created before the
        // label changes again.
        var first = new PageWords();
        Find<Text>("Label").Value = after;
        var second = new PageWords();
        // A time of day that moved on counts as no difference. "Coins: 5" and "Candy: 6" differ in
        // a word as well, so that is not a difference in numbers alone.
        Assert.Equal((isSame, differsInNumbers), (first.DifferenceTo(second) == "", first.DiffersInNumbers(second)));
    }

    /// <summary>
    /// Three pages look faulty but are not: cut text with rich text off, a button under an Image
    /// that fills the page, and a button that scrolling can bring into its mask. A Lid over the
    /// button's middle does count, as does a ScrollView across the page.
    /// </summary>
    [Theory]
    [InlineData(Sell, null)]
    [InlineData("<Text value='Far too long a text' overflow='Ellipsis' rect='0 0 60 30'/>", "is cut")]
    [InlineData("<Text value='What a player wrote' overflow='Ellipsis' richText='false' rect='0 0 60 30'/>", null)]
    [InlineData("<Text value='Far too long a text' rect='0 0 60 30'/>", "overflows")]
    [InlineData("<Text value='One two three four' wrap='true' rect='0 0 60 30'/>", "overflows")]
    [InlineData("<Text value='&#x10FFFD;' rect='0 0 60 30'/>", "no font")]
    [InlineData("<Button rect='1300 100 200 60'/>", "off screen")]
    [InlineData(Sell + "<Image name='Lid' rect='150 100 200 200'/>", "is covered")]
    [InlineData(Sell + "<Image name='Veil'/>", null)]
    [InlineData(Sell + "<ScrollView name='Swipe' content='#Slack'><Rect name='Slack'/></ScrollView>", "is covered")]
    [InlineData("<Mask rect='0 0 300 300'><With.ScrollView content='#Rows'/><Rect name='Rows' rect='0 0 300 2000'>"
        + "<Button rect='0 1500 200 60'/></Rect></Mask>", null)]
    public void TheCheckFindsWhatAPlayerWouldSee(string page, string? fault)
    {
        Show(page);
        List<string> faults = ScreenCheck.Faults();
        Assert.Equal(fault == null ? 0 : 1, faults.Count);
        Assert.All(faults, found => Assert.Contains(fault!, found));
    }

    /// <summary>
    /// Between Chinese characters a space is a fault, and so is an ASCII colon after them, but the
    /// colon in 12:30 is not. With the game set to English, Chinese text is not judged.
    /// </summary>
    [Theory]
    [InlineData(SystemLanguage.ChineseSimplified, "头像 已装备", true)]
    [InlineData(SystemLanguage.ChineseSimplified, "击败:+3", true)]
    [InlineData(SystemLanguage.ChineseSimplified, "2月4日 12:30，共3天", false)]
    [InlineData(SystemLanguage.English, "林小雨: Hello", false)]
    public void ChineseIsJudgedByItsMarksWhereItIsTheGamesOwn(SystemLanguage language, string text, bool isFaulty)
    {
        Localization.Instance.SetLanguage(language);
        Show($"<Text value='{text}' rect='0 0 300 30'/>");
        Assert.Equal(isFaulty, ScreenCheck.Faults().Exists(fault => fault.Contains("its Chinese")));
    }
}
