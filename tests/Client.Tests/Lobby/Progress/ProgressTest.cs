/*
 * Has the server settle a match for an account without its being played, so that derived tests can
 * look at the screens that follow. Settle builds the match with MatchOf and raises it on the
 * player inside Server.Change. A test that must alter the standings first calls MatchOf itself and
 * raises the result. AssertCandyAgrees then compares the server's candy with what the client's bag
 * holds.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

/// <summary>A test of the screens that follow matches, which the server settles without their being played.</summary>
public abstract class ProgressTest(TestServerOptions? options = null) : LiveGameTest(options)
{
    private ulong _lastMatch = 1000;

    protected static PlayerInfo Player => SelfPlayerInfo.Instance.PlayerInfo;

    protected string Tip => Driver.Read("UIPopupTips");

    protected void AssertCandyAgrees() =>
        Assert.Equal(Server.CountOf(Game.Id, "candy"), BagDataMgr.Instance.GetGoodsCount(Inventory.Candy, 0));

    protected void Settle(string accountId, uint place, PVPMODE mode = PVPMODE.VEXMOOR_RANK) =>
        Server.Change(accountId, player => player.Raise(MatchOf(player, place, mode)));

    protected MatchSettled MatchOf(Player player, uint place, PVPMODE mode = PVPMODE.VEXMOOR_RANK)
    {
        // Camps are numbered from 1, so place is also the player's camp and must lie between 1 and
        // 8; otherwise seats[place - 1] below throws. Rank counts from zero: place 3 gives camp 3
        // with Rank 2.
        PvpPlayerData[] seats = [.. Enumerable.Range(1, 8).Select(camp => camp == place
            ? new PvpPlayerData { Id = player.Id, UsrName = player.Account.Name, Camp = (uint)camp }
            : new PvpPlayerData { Id = $"AI_{camp}", UsrName = $"Doll {camp}", Camp = (uint)camp, IsRobot = true })];
        var standings = new CSDTPvpCampResult
        {
            Camp =
            {
                seats.Select(seat => new CSDTCampData
                {
                    Camp = seat.Camp,
                    Rank = seat.Camp - 1,
                    PlayerStat =
                    {
                        new CSDTPvpPlayerStat { Id = seat.Id, UsrName = seat.UsrName, IsRobot = seat.IsRobot, IsDeath = true, Round = 20 },
                    },
                }),
            },
        };
        return new(new RelayMatch(++_lastMatch, mode, seats), seats[place - 1], place, standings,
            new MatchFigures { Rounds = 20, RoundsWon = 9 });
    }

    protected void OpenProfile(string tab)
    {
        Driver.Tap("UIHallMain/CityMainPlayerButton");
        Driver.Tap("UICityBtnMainPlayer");
        Driver.Tap($"UIHallMainPlayer/{tab}");
    }
}
