/*
 * Checks the rules for chat text by direct calls: cleaning what others wrote, filtering what the
 * player typed, parsing the camp's notices, and refusing damaged invitations and repeated lines.
 * The last two go through the shared ChatMgr instance.
 */
namespace Vexmoor.Client.Tests;

public class ChatTextTests : ClientTest
{
    /// <summary>
    /// Line breaks become spaces, marks that turn the writing direction vanish while Hebrew letters
    /// stay, and of four accents on one letter two remain.
    /// </summary>
    [Theory]
    [InlineData("<Info>2;<size=900>|", "[Info]2;[size=900]|")]
    [InlineData("a\r\nb\0\a\u2028c", "a  b c")]
    [InlineData("\u202Eevil\u2067 שלום", "evil שלום")]
    [InlineData("e\u0301\u0302\u0303\u0304", "e\u0301\u0302")]
    public void WhatOthersWriteIsOnePlainLine(string written, string shown) => Assert.Equal(shown, ChatText.Clean(written));

    /// <summary>
    /// The result has 60 characters, the ellipsis included.
    /// </summary>
    [Fact]
    public void ALongTextIsCut() => Assert.Equal(new string('x', 59) + "…", ChatText.Clean(new string('x', 10_000)));

    /// <summary>
    /// U+3164 looks blank but counts as a letter, so trimming white space would not remove it.
    /// </summary>
    [Theory]
    [InlineData("\u2764\uFE0F", "")]
    [InlineData("1\uFE0F\u20E3", "1")]
    [InlineData("\U0001F468\u200D\U0001F469\u200D\U0001F467", "")]
    [InlineData("\u200B\u3164", "")]
    public void NothingIsSentThatShowsNothing(string typed, string sent) => Assert.Equal(sent, ChatText.Typed(typed));

    /// <summary>
    /// Malformed parts are dropped and at most eight stay, whereas an unknown picture or a missing
    /// "&lt;Info&gt;" rejects the whole notice with null.
    /// </summary>
    [Theory]
    [InlineData("<Info>2;A|4;hero_101|4;chat_1001|", "<Info>2;A|4;hero_101|4;chat_1001|")]
    [InlineData("<Info>", "<Info>")]
    [InlineData("<Info>x|a;b|8;Key|", "<Info>")]
    [InlineData("<Info>2;<color=#AABBCC>Fox</color>|2;<size=900>|", "<Info>2;<color=#AABBCC>Fox</color>|2;[size=900]|")]
    [InlineData("<Info>2;a|2;b|2;c|2;d|2;e|2;f|2;g|2;h|2;i|", "<Info>2;a|2;b|2;c|2;d|2;e|2;f|2;g|2;h|")]
    [InlineData("<Info>4;art/logo|", null)]
    [InlineData("<Info>4;hero_99999|", null)]
    [InlineData("Hello", null)]
    public void ANoticeOfTheCampKeepsOnlyWhatABubbleHolds(string received, string? kept) =>
        Assert.Equal(kept, CampText.Parse(received) is { } parts ? CampText.Build(parts) : null);

    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[1]")]
    [InlineData("""{"RoomId":"12"}""")]
    [InlineData("""{"RoomId":0}""")]
    [InlineData("""{"RoomId":12,"RoomType":77}""")]
    [InlineData("""{"RoomId":12,"InviteDes":null}""")]
    [InlineData("""{"RoomId":12,"Key":"Chat_BanPrompt"}""")]
    public void ADamagedInvitationIsNotListed(string json)
    {
        ChatMgr.Instance.AddInviteMsgData(new CSDTWorldChat { BaseInfo = new() { Id = "V2" }, Content = json });
        Assert.Equal(0, ChatMgr.Instance.GetChatCount(EChatType.INVITE_CHAT));
    }

    /// <summary>
    /// Each call gets a new object, so repeats are recognised by their text.
    /// </summary>
    [Fact]
    public void TheFourthSendingOfATextIsARepeat() =>
        Assert.Equal([false, false, false, true], Enumerable.Range(0, 4).Select(_ => ChatMgr.Instance.JudgeRepetitionMsg(new("Hi"))));
}
