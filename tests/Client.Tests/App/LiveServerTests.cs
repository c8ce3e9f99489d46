/*
 * Runs the client against a live server and compares the client's singletons with what the server
 * holds, across restarts, clock moves and server commands.
 */
namespace Vexmoor.Client.Tests;

public sealed class LiveServerTests : LiveGameTest
{
    private static long Candy => BagDataMgr.Instance.GetGoodsCountByType(ITEMTYPE.MONEY);

    [Fact]
    public void TheAccountOutlastsARestartOfTheGameAndOfTheServer()
    {
        Game.LogIn(level: 3, player => player.Grant(Inventory.Candy, 70));
        string id = Game.Id;
        long candy = Candy;
        Game.Give("candy", 30);
        Assert.Equal(candy + 30, Candy);

        Server.Restart();
        // Waits until the restarted server counts the player as online again, so the game's own
        // restart below is tested apart from the reconnect.
        Driver.WaitUntil(() => Server.Read(id, player => player.IsOnline));

        Game.Restart();
        Assert.Equal((id, candy + 30), (Game.Id, Candy));
    }

    [Fact]
    public void BothWaysToMoveTheClockKeepTheGameAtTheServersTime()
    {
        Game.LogIn();
        Game.MoveClock(TimeSpan.FromDays(2));
        Assert.InRange(Server.Calendar.Seconds - Util.GetSvrUtcTime(), -2, 2);

        Game.Command("clock +7d");
        Assert.InRange(Server.Calendar.Seconds - Util.GetSvrUtcTime(), -2, 2);
        Assert.Equal(7, (int)SelfPlayerInfo.Instance.WeekIdx);
    }

    [Fact]
    public void ANoticeIsThereInTheVeryNextFrame()
    {
        Game.LogIn();
        // Starting and ending with false makes the notice be seen switching both on and off.
        foreach (bool isOpen in new[] { false, true, false })
        {
            Server.Command($"set NewPlayerMode {isOpen}");
            Frames();
            Assert.Equal(isOpen, SelfPlayerInfo.Instance.EnableNewPlayerMode);
        }
    }
}
