/*
 * Bob floods the server with chat and round reports and claims, minute by minute, that the other
 * player has fallen and that the match is over. The real player must stay in the match through all
 * of it. Their own surrender then has to bring the finish page and a changed rating.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A real game in a match with another person, whose every message the test writes.</summary>
public sealed class LiveRivalTests : HallTest
{
    [Fact]
    public void ARivalWhoFloodsAndLiesNeitherEndsTheMatchNorHoldsUpItsResult()
    {
        ScriptedPlayer bob = Server.Join("Bob", level: 4);
        Game.LogIn(level: 4, player => player.SetRating(1000));
        Choose(PVPMODE.VEXMOOR_RANK);
        bob.Do(new CSReqPvp { Mode = PVPMODE.VEXMOOR_RANK });
        Play();
        bob.EnterMatch();
        WaitForTheMatchToRun();
        BattlePlayer self = BattleStuff.HostPlayer!;
        var fall = new CSReqPlayerFinish { PvpId = bob.Match.PvpId, PlayerFinish = new() { PlayerIndex = self.ID, CampResult = new() } };
        CSReqPvpEnd end = new() { PvpId = bob.Match.PvpId, CampResult = new() };
        // False sorts before true, so Bob's own camp heads the result that he reports.
        end.CampResult.Camp.Add(bob.Match.Players.OrderBy(seat => seat.Id != bob.Id).Select(seat => new CSDTCampData { Camp = seat.Camp }));
        for (int minute = 0; minute < 4; minute++)
        {
            // Each minute brings 200 requests ahead of the two false claims, which makes 800 in
            // all.
            for (int i = 0; i < 100; i++)
            {
                bob.Battle!.Request(new CSReqPvpChat { ChatType = CHATTYPE.CHATTYPE_BATTLE, Content = new string('x', 4000) });
                bob.Battle.Request(new CSReqRoundReport { Round = 99 });
            }

            bob.Battle!.Request(fall);
            bob.Battle.Request(end);
            Driver.Pass(60);
            Assert.True(BattleRunState.IsInstanceActive && !self.IsFinish);
        }

        AllowGivingUp();
        FrameCommandHelper.Send(FrameCommandHelper.CreatHostCommand<CommandGiveUp>());
        Driver.WaitFor<UIBattlePlayerFinish>(seconds: 20);
        // The rating started at 1000, so the loss of 42 shows that the server has booked the
        // result.
        Assert.Equal(958u, Server.Read(Game.Id, player => player.Account.Rating));
        AcceptErrors("out of step");
    }
}
