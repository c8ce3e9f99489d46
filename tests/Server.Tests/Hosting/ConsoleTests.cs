/*
 * Types operator commands and checks their effect on players, or the message when a command is
 * wrong. Server.Command returns what the console prints and throws a ScriptException for a command
 * it refuses. Some effects reach a connected player as a notice, and others are read after the
 * next login or from the stored player.
 */
namespace Vexmoor.Server.Tests;

public sealed class ConsoleTests : ServerTest
{
    /// <summary>
    /// Sixty days are 60 * 86,400 = 5,184,000 seconds, and the new time must survive the restart.
    /// Ann is thrown out because her login belongs to the old day. Her next one has to show the new
    /// week and season.
    /// </summary>
    [Fact]
    public void TheClockMovesForwardForGoodAndHasGamesLogInAgain()
    {
        ScriptedPlayer ann = Server.Join();
        long before = ann.Login.ServerTime;

        Server.Command("clock +60d");
        Assert.Equal(REASON.INACTIVE, ann.Take<CSNtfKickOff>().Single().Reason);

        Server.Restart();
        CSRspLogin login = ann.LogIn();
        Assert.Equal((before + 60 * 86400, 14u, 2u), (login.ServerTime, login.Extra.WeekIndex, login.Season.CurRankSeason));
        Assert.Equal(Server.Calendar.Day, Server.Read(ann.Id, player => player.Account.LastDay));
    }

    /// <summary>
    /// Names are found whatever their case, as "ann" reaches Ann. The setting arrives while she is
    /// connected, and goods and level are read at her next login.
    /// </summary>
    [Fact]
    public void GoodsLevelAndSettingsReachThePlayer()
    {
        ScriptedPlayer ann = Server.Join("Ann");
        Server.Command("set worldchatlevel 3");
        Assert.Equal(3u, ann.Take<CSNtfReload>().Single().WorldChatLimit);

        Server.Command("give ann fox 2");
        Server.Command("level ann 7");
        CSRspLogin login = ann.LogIn();
        Assert.Equal((2, 7u), (login.Items.Count(item => item.Id == Server.ItemId("fox")), login.Base.Level));
    }

    [Fact]
    public void ShippedNoticesAreListedByTheirTitles() => Assert.Contains("Welcome to the fair", Server.Command("notices"));

    /// <summary>
    /// A backslash before a quote makes the quote part of the text. In the last case that quote is
    /// also the final one, so it closes the text and the backslash stays.
    /// </summary>
    [Theory]
    [InlineData("""
        "Enter <a href=\"screen:UIPopupCodeAward\">a code</a>"
        """, """
        Enter <a href="screen:UIPopupCodeAward">a code</a>
        """)]
    [InlineData("""
        "\"Hello\""
        """, """
        "Hello"
        """)]
    [InlineData("""
        "C:\"
        """, "C:\\")]
    public void AQuotedTextCanHoldQuotes(string written, string text)
    {
        ScriptedPlayer ann = Server.Join("Ann");
        Server.Command($"mail ann News {written}");
        Assert.Equal(text, Server.Read(ann.Id, player => player.Get<Mailbox>().Mails[^1].Content));
    }

    /// <summary>
    /// Just a telling part of each message is compared, so its wording may change around it. For
    /// "clok" and "cany" the answer has to name the nearest right word.
    /// </summary>
    [Theory]
    [InlineData("clok", "clock")]
    [InlineData("clock -3d", "only moves forward")]
    [InlineData("give", "give <player> <item> [count]")]
    [InlineData("give nobody candy", "no player 'nobody'")]
    [InlineData("give NPC1 cany", "candy")]
    [InlineData("give NPC1 candy -1", "whole number")]
    [InlineData("level NPC1 0", "from 1 to")]
    [InlineData("set AgeLimit maybe", "true or false")]
    [InlineData("popup nope.png +3d", "no nope_en.png and no nope_zh_CN.png")]
    public void AWrongCommandSaysWhatToDo(string command, string expected) =>
        Assert.Contains(expected, Assert.Throws<ScriptException>(() => Server.Command(command)).Message);
}
