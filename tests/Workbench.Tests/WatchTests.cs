/*
 * Checks that watching a match doesn't change it. One test leaves matches over and over through
 * the watch command; the other plays a match unseen, then watches the same settings from round 5
 * and compares the digests.
 */
namespace Vexmoor.Workbench.Tests;

[FailsOnLoggedErrors]
public class WatchTests
{
    [Fact]
    public void LeavingAMatchAtAnyMomentLeavesNothingBehind() => Assert.Equal(0, Program.Main(["watch", "--headless", "--repeat", "8"]));

    [Fact]
    public void AMatchJoinedLateEndsLikeAnUnseenOneAndTheNextFollows()
    {
        // Made first and so disposed last, after the application that runs in it.
        using var home = new ScratchHome();
        using IDisposable application = Application.Start(new ApplicationOptions(DisplayMode.None));
        Boot.Launch();
        var settings = new MatchSettings(2, 7, false, 0);
        ulong unseen;
        using (var match = new HeadlessMatch(settings.ToCreateInfo()))
        {
            while (!match.Context.Finished)
            {
                match.Advance(1000);
            }

            unseen = StateDigest.OfMatch(match.Context);
        }

        List<int> seeds = [];
        // The rotation calls back for each match it begins, which both records the seed and starts
        // the match on screen.
        var rotation = MatchRotation.Begin(settings, next =>
        {
            seeds.Add(next.Seed);
            WatchedMatch.Start(next);
        }, round: 5);
        try
        {
            WatchedMatch.RunUntil(() => !BattleLoadingState.IsInstanceActive && !UIBackBattleLoading.IsVisable);
            Assert.Equal((5, true), (WatchedMatch.Context.CurRound, BattleCamera.IsRendering));
            WatchedMatch.RunUntil(() => WatchedMatch.Context.Finished, frameSeconds: 0.3);
            Assert.Equal(unseen, StateDigest.OfMatch(WatchedMatch.Context));
            // A second seed appears only when the rotation moves on by itself; it is the first one
            // plus one.
            WatchedMatch.RunUntil(() => seeds.Count == 2, frameSeconds: 1);
            Assert.Equal([7, 8], seeds);
        }
        finally
        {
            // The rotation goes before the services, so that it can't begin another match while
            // they stop.
            rotation.SceneObject.DestroyNow();
            GameServices.Stop();
        }
    }
}
