/*
 * Checks static helpers of the lobby: merging awards, texts for result codes, addresses by
 * language, product names by channel and the cool-down of presses. The expected texts and the
 * "_en" in addresses rest on the English that the base class sets.
 */
namespace Vexmoor.Client.Tests;

public class LobbyHelperTests : ClientTest
{
    [Fact]
    public void AwardsMergeIntoTheFirstOfTheirItemAndInstance()
    {
        static Award Of(uint id, uint count, ulong instance = 0) => new() { Id = id, Count = count, InstanceId = instance };

        // The first and last entries share item 7 and instance 0, so they become 2 + 5 = 7 in the
        // first one's place. Instance 4 stays apart.
        Assert.Equal([Of(7, 7), Of(9, 1), Of(7, 1, 4)], Util.AwardMerge([Of(7, 2), Of(9, 1), Of(7, 1, 4), Of(7, 5)]));
    }

    [Fact]
    public void ResultCodesFallBackOnTheGeneralText()
    {
        Assert.Equal(Localization.GetText("ErrorCode_3"), GameUtil.GetErrorCodeMsg("NoSuchPrefix_", 3));
        Assert.Contains("(4711)", GameUtil.GetErrorCodeMsg("PvpLogin_", 4711));
    }

    /// <summary>
    /// The dot in the folder "v1.2" must not be taken for the start of an extension.
    /// </summary>
    [Theory]
    [InlineData("http://a.b/notice.png", "http://a.b/notice_en.png")]
    [InlineData("http://a.b/v1.2/notice", "http://a.b/v1.2/notice_en")]
    public void AnAddressGetsTheLanguageBeforeItsExtension(string url, string expected) => Assert.Equal(expected, Util.ProcessLagUrl(url));

    [Fact]
    public void AProductHasItsChannelsOwnNameIfThereIsOne()
    {
        var product = new ChargeData { ChannelInfo = "usual", GoodsNames = { new GoodsName { ChannelName = "other", Name = "theirs" } } };
        Assert.Equal("usual", Util.GetChargeProductId(product));

        product.GoodsNames.Add(new GoodsName { ChannelName = AppUtil.GetBuildChannelId(), Name = "ours" });
        Assert.Equal("ours", Util.GetChargeProductId(product));
    }

    [Fact]
    public void ARefusedPressDoesNotLengthenTheCoolDown()
    {
        static bool After(double seconds, string key = nameof(ARefusedPressDoesNotLengthenTheCoolDown))
        {
            Frames(1, seconds);
            return Util.OperateCD.IsOperate(key);
        }

        // The last press comes 0.55 s after the accepted one but only 0.25 s after the refused
        // one, so it passes only if the refusal left the clock alone. Another key has a cool-down
        // of its own.
        Assert.Equal([true, false, true, true], new[] { After(0), After(0.3), After(0, "another"), After(0.25) });
    }
}
