/*
 * Checks how the client behaves in a match that a server drives, with a fake server in its place.
 * Host supplies the match to start and may pretend that some seconds were already played. Stream
 * sends further frames, and Received lists the client's reports in order. Notices from the server
 * are delivered by calling BattleState directly. The tests cover loading, catching up, leaving,
 * ending and commands without an answer.
 */
namespace Vexmoor.Client.Tests;

public class NetworkMatchTests : ShownMatchTest
{
    private readonly FakeBattleServer _server = new();

    [Fact]
    public void LoadingWaitsForTheServersBeginning()
    {
        LocalMatches.Start(_server.Host(2));
        FramesUntil(() => _server.Received.Count > 0);
        // The client has reported itself ready, and however many frames pass, only the server's
        // begin notice may end the loading.
        Frames(30);
        Assert.True(BattleLoadingState.IsInstanceActive);

        BattleState.Instance.OnPvpBegin();
        Frames(2);

        Assert.True(BattleRunState.IsInstanceActive && BattleCamera.IsRendering);
        Assert.Equal(["player ready", "client ready"], _server.Received);
    }

    [Fact]
    public void AClientThatFallsBehindCatchesUpUnseenAndShowsEachPieceOnce()
    {
        Play(_server.Host(8, secondsPlayed: 200));
        Assert.InRange(Match.FrameSynchr.CurrentTimeMs, 199_000, 200_000);
        Frames(5);

        _server.Stream(150);
        int before = Match.FrameSynchr.CurrentFrame;
        Frames(3);
        // While catching up, one drawn frame runs 66 match frames, so three make 198. Camera,
        // sound and boards stay off meanwhile.
        Assert.Equal(before + 3 * 66, Match.FrameSynchr.CurrentFrame);
        Assert.False(BattleCamera.IsRendering || AudioManager.Instance.AudioEnable);
        Assert.DoesNotContain(Match.BattleAreaList, area => area.Art.Visible);

        // Frames of zero length suffice, as catching up does not depend on the time that passes.
        PlayUntil(() => !BattleRunState.Instance.IsSpeedUp, 0);
        BattleArea board = BattleStuff.LockArea!;
        FramesUntil(() => board.UnitList.TrueForAll(unit => unit.Entity.PerformerCtrl is { HasModel: true } or { IsVisable: false }));
        Assert.True(BattleCamera.IsRendering && AudioManager.Instance.AudioEnable);
        Assert.NotEmpty(board.UnitList);
        // Equal counts mean that no piece was shown twice and that none was left over from the
        // unseen part.
        Assert.Equal(board.UnitList.Count(unit => unit.Entity.PerformerCtrl.HasModel),
            Shown<RoleEntityPerformer>().Count(role => role.Entity != null));
        Assert.Empty(Errors);
    }

    [Fact]
    public void LeavingWhileCatchingUpDoesNotBlindTheNextMatch()
    {
        LocalMatches.Start(_server.Host(2, secondsPlayed: 100));
        FramesUntil(() => BattleStuff.IsSpeedUpMode);

        // Starts another match while the first still catches up. Camera, sound and board
        // visibility are shared between matches and must be switched on again.
        Play(BotMatch.Create(2, 7));

        Assert.True(BattleCamera.IsRendering && AudioManager.Instance.AudioEnable && BattleStuff.LockArea!.Art.Visible);
        Assert.Equal("disconnect", _server.Received[^1]);
    }

    [Fact]
    public void TheEndIsReportedAndOnlyTheServerEndsTheMatch()
    {
        Play(_server.Host(2, secondsPlayed: 5000));
        // The client's own match is over, yet it keeps running until the server's notice arrives.
        // The filter shows that both closing reports are sent exactly once, in this order.
        Assert.True(Match.Finished && BattleRunState.IsInstanceActive);
        Assert.Equal(["player ready", "client ready", "round 1"], _server.Received.Take(3));
        Assert.Equal(["player out", "end"], _server.Received.Where(report => report is "player out" or "end"));

        BattleState.Instance.OnPvpEndNtf(new CSNtfPvpEnd { CampResult = new CSDTPvpCampResult() });

        Assert.True(BattleEndState.IsInstanceActive);
    }

    [Fact]
    public void AnEliminationThatThisClientHasMissedLeavesTheMatch()
    {
        Play(_server.Host(2, secondsPlayed: 10));

        BattleState.Instance.OnPlayerFinishNtf(new CSNtfPlayerFinish
        {
            PlayerFinish = new CSDTPlayerFinish { PlayerIndex = 1, FrameIndex = 5 },
        });

        Assert.False(BattleState.IsInstanceActive);
    }

    [Fact]
    public void UnansweredCommandsBlockTheirKindUntilTheyTimeOut()
    {
        Play(_server.Host(2, secondsPlayed: 2));
        List<CommandExecResult> results = [];
        void Refresh() =>
            UIBattleHelper.SendCommand(FrameCommandHelper.CreateLockPlayerCommand<CommandRefreshShop>(), results.Add, repeatable: false);

        int cap = BattleConfig.Instance.SameCommandMaxRepeatCount;
        // Sends one command more than the cap. That last one fails at once, while the others wait
        // for an answer.
        for (int sent = 0; sent <= cap; sent++)
        {
            Refresh();
        }

        // Nothing times out within 5.9 seconds, and after 6.2 all waiting commands have. The next
        // refresh is then accepted: the server has seen cap + 1 actions and no second failure
        // appears.
        Frames(59, 0.1);
        Assert.Equal([CommandExecResult.Fail], results);
        Frames(3, 0.1);
        Assert.True(Driver.IsShown("@Battle_Error_NoAnswer"));
        Refresh();

        Assert.Equal([CommandExecResult.Fail, .. Enumerable.Repeat(CommandExecResult.Timeout, cap)], results);
        Assert.Equal(cap + 1, _server.Received.Count(report => report == "action"));
    }
}
