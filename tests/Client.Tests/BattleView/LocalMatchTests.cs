/*
 * Plays whole local matches through the visible client and checks that showing them neither
 * changes the outcome nor leaves anything behind. Play starts a match, Frames and PlayUntil move
 * the client's time on, and the assertions read the match, the state singletons and the collected
 * Errors. Several tests leave or break a match at an awkward moment, while loading or inside a
 * step, and then look at which singletons still exist.
 */
namespace Vexmoor.Client.Tests;

public class LocalMatchTests : ShownMatchTest
{
    [Theory]
    [InlineData(8, false)]
    [InlineData(4, true)]
    public void AShownMatchEndsWithTheDigestOfAnUnseenOne(int players, bool teams)
    {
        int mode = teams ? TeamMode : 0;
        ulong unseen;
        using (var match = new HeadlessMatch(BotMatch.Create(players, 7, modeEntry: mode)))
        {
            // The reference match has no view and advances in even steps of 100 until it finishes.
            // Its digest is taken before the using block disposes of it.
            while (!match.Context.Finished)
            {
                match.Advance(100);
            }

            unseen = StateDigest.OfMatch(match.Context);
        }

        // Uneven frames, a wandering eye and spells of catching up: none of it may reach the rules.
        Play(BotMatch.Create(players, 7, modeEntry: mode));
        // The seed is fixed, so the run repeats exactly. Each round picks a player to watch,
        // speeds up in about one case of five, and runs 0 to 59 frames of 0.01 to 0.31 seconds.
        for (var chance = new Random(1); !Match.Finished;)
        {
            BattleStuff.LockPlayer = Players[chance.Next(players)];
            BattleStuff.IsSpeedUpMode = chance.Next(5) == 0;
            Frames(chance.Next(60), 0.01 + 0.3 * chance.NextDouble());
        }

        Assert.Equal(unseen, StateDigest.OfMatch(Match));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheEndShowsTheResultAndLeavingGivesEverythingBack()
    {
        int preset = Quality.Preset;
        Play(BotMatch.Create(2, 3));
        Assert.Equal((preset + 5, true), (Quality.Preset, Screen.KeepAwake));
        PlayUntil(() => BattleEndState.IsInstanceActive, 1);
        // The winner is read now because the match is gone once the result screen has been
        // destroyed, while LastResult must still be there to compare.
        uint winner = Match.PlayerMgr.RankedTeamList[0].CampId;
        Frames(10);
        Assert.True(BattleState.Screens!.IsFinishShown);

        UIBattlePlayerFinish.DestroyInstance();
        Frames(2);

        Assert.False(BattleState.IsInstanceActive || BattleWorld.HasInstance || UIBattle.HasInstance || BattleCamera.HasInstance);
        Assert.Equal((winner, preset, false), (BattleState.Instance.LastResult!.WinCamp, Quality.Preset, Screen.KeepAwake));
        Assert.Empty(Errors);
    }

    [Fact]
    public void TheLoadingScreenIsDrawnBeforeTheLoadingBegins()
    {
        LocalMatches.Start(BotMatch.Create(2, 7));

        // After one frame the loading screen is up but the world must not exist yet, otherwise the
        // player would see loading stall before anything was drawn.
        Frames(1);

        Assert.True(UIBattleLoading.IsVisable);
        Assert.False(BattleWorld.HasInstance);

        // Leaving before the world exists must not let the abandoned start disturb the second one,
        // whose loading screen has to be visible two frames later.
        BattleState.Instance.ProcessLeaveBattle();
        LocalMatches.Start(BotMatch.Create(2, 8));
        Frames(2);

        Assert.True(UIBattleLoading.IsVisable);
    }

    [Fact]
    public void TheCloseUpViewRisesWithAroundAndGivesTheUsualViewBack()
    {
        Play(BotMatch.Create(2, 7));
        PlayUntil(() => Match.CurPhase == RoundPhase.Prepare);
        // Fires the trigger, if there is one, sets Around and gives the camera 20 frames of 0.1
        // seconds to settle before reading its height.
        float HeightAfter(string? trigger, float around)
        {
            if (trigger != null)
            {
                BattleCamera.Instance.CameraAnimator.SetTrigger(trigger);
            }

            BattleCamera.Instance.CameraAnimator.SetFloat("Around", around);
            Frames(20, 0.1);
            return BattleCamera.Instance.CameraTrans.Position.Y;
        }

        float usual = HeightAfter(null, 0);
        float low = HeightAfter("IsRoomIn", 0);
        float high = HeightAfter(null, 1);

        Assert.True(low < usual && low < high);
        // Around is still 1 here, while the usual height was measured at 0, so this also shows
        // that Around has no effect outside the close-up.
        Assert.Equal(usual, HeightAfter("IsRoomOut", 1), 0.001f);
    }

    [Fact]
    public void LeavingFromInsideAStepWaitsForItsEnd()
    {
        Play(BotMatch.Create(2, 7));
        bool stoodAfterAsking = false;
        // This callback runs inside a match step. The world must still stand right after the
        // request, since the rest of the step uses it, and be left once the frames are over.
        Match.FrameActionCallback += () =>
        {
            BattleState.Instance.ProcessLeaveBattle();
            stoodAfterAsking = BattleWorld.HasInstance;
        };

        Frames(3, 0.3);

        Assert.True(stoodAfterAsking);
        Assert.False(BattleState.IsInstanceActive);
        Assert.Empty(Errors);
    }

    [Fact]
    public void AMatchThatCannotLoadIsLeftAndTheNextOnePlays()
    {
        BattleCreateInfo broken = BotMatch.Create(2, 7);
        // A string cannot serve as the frame synchroniser, so loading fails. That must log one
        // error, leave the battle state and not block the next match.
        broken.FrameSynchrType = typeof(string);

        Play(broken);
        Assert.False(BattleState.IsInstanceActive);
        Assert.Single(Errors);

        Play(BotMatch.Create(2, 7));
        Assert.True(BattleRunState.IsInstanceActive);
    }

    [Fact]
    public void OfflineSpecialAndTeamMatchesFollowEachOther()
    {
        (Action Start, BattleMode Mode, int Cells)[] starts =
        [
            (() => LocalMatches.StartOffline(8), BattleMode.Vexmoor, 64),
            (() => LocalMatches.StartTeam(8, TeamMode), BattleMode.VexmoorTeam, 128),
            (() => LocalMatches.StartSpecial(1), BattleMode.Vexmoor, 64),
        ];
        // The matches start without leaving the previous one explicitly, so each start has to
        // clear away its predecessor. A wrong cell count, such as 128 where 64 is expected, would
        // reveal boards left over from the team match.
        foreach ((Action start, BattleMode mode, int cells) in starts)
        {
            start();
            FramesUntil(() => BattleRunState.IsInstanceActive);
            Frames(100, 0.3);
            Assert.Equal((mode, 8, cells), (Match.Mode, Players.Count, Shown<BattleChessGrid>().Length));
        }

        Assert.Empty(Errors);
    }
}
