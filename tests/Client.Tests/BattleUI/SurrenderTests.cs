/*
 * Follows the ways out of a match, which are giving up, losing all health and the vote of a team,
 * and checks the settings window that the way to giving up leads through. AskToGiveUp opens that
 * window and taps its surrender entry; what comes up then, a refusal, a question or a running
 * vote, is for the calling test to wait for. Knock-outs are forced with ProcessDecPlayerHp, and
 * rounds are skipped with CatchUpTo, so each test reaches its situation without playing a whole
 * match.
 */
namespace Vexmoor.Client.Tests;

public class SurrenderTests : SeatedMatchTest
{
    private static UIGiveUpTips Vote => UIBattle.Instance.GetComponentInChildren<UIGiveUpTips>()!;

    [Fact]
    public void GivingUpWaitsForItsRoundAndLeadsOutOfTheMatch()
    {
        Sit(players: 4);
        AskToGiveUp();
        Driver.WaitFor("You can give up from round*");
        // Reaching the round must take the refusal away by itself, while the settings window is
        // still open.
        CatchUpTo(Match.ModeCfgBase.SurrenderRound, RoundPhase.Prepare);
        Driver.WaitUntilGone("You can give up from round*");
        Driver.Back();

        AskToGiveUp();
        // Another dialog comes up while the question is open. The settings have to go with it, and
        // asking anew afterwards has to work as if nothing had happened.
        UIPopupDialog.Open1("Line", "The line is lost", "Wait", null);
        Driver.WaitUntilGone("UIBattleSettings");
        Driver.Tap("UIPopupDialog/Wait");

        AskToGiveUp();
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Driver.WaitFor<UIBattlePlayerFinish>();
        Assert.Equal("Place 4", Driver.Read("Text_SelfFinishRank"));

        // Enter must not answer the finish window; the tap on Watch right after it needs the
        // window to be still there.
        Driver.PressKey(Key.Enter);
        Driver.Tap("UIBattlePlayerFinish/Watch");
        Assert.True(Driver.IsShown("Button_Store"));
        Driver.Tap("Button_OverStage");
        Driver.Tap("UIPopupDialog/@Battle_Finish_2");
        Assert.False(BattleState.IsInstanceActive);
    }

    [Fact]
    public void SoundsThatAreSwitchedOffStaySoWhenTheMatchHasCaughtUp()
    {
        Sit(players: 2);
        Driver.Tap("Button_Set");
        Driver.Tap("UIBattleSettings/TabBtns/Button[1]");
        Driver.Tap("UIBattleSettings/Audio");
        // Catching up runs the match ahead quickly. Whatever that does to the sound, the player's
        // own choice has to stand when it is over.
        CatchUpTo(2, RoundPhase.Prepare);
        Driver.Back();

        Assert.False(AudioManager.Instance.AudioEnable);
    }

    [Fact]
    public void AWatchedBoardWithoutItsPlayerHasNoGuestAndNoOpponent()
    {
        Sit(round: 5, RoundPhase.Battle, players: 4);
        BattlePlayer watched = Players.First(player => player != Host);
        UIBattlePlayerPanel.Instance.Visit(watched);
        Driver.WaitUntil(() => BattleStuff.LockPlayer == watched);
        // Two figures stand at the board while its owner fights. This first count gives the single
        // one after his knock-out its meaning.
        Assert.Equal(2, BattleStuff.LockArea!.Art.ChessPlayers.Count);

        Match.ProcessDecPlayerHp(watched, watched.Hp);
        PlayUntil(() => Match is { CurRound: 6, CurPhase: RoundPhase.Battle });
        Assert.Single(BattleStuff.LockArea!.Art.ChessPlayers);
        Assert.Equal(Localization.GetText("Battle_Out"), Info.Text_MatchPlayerName.Value);
    }

    [Fact]
    public void TheRunnerUpIsNotToldThatOthersPlayOn()
    {
        Sit(players: 2);
        // With two players, the loss of one ends the match for both, so the hint that others play
        // on would be false here.
        Match.ProcessDecPlayerHp(Host, Host.Hp);
        Driver.WaitFor<UIBattlePlayerFinish>();
        Assert.True(UIBattlePlayerFinish.Instance.ObjAllFinish.ActiveSelf);
        Assert.False(Driver.IsShown("@Battle_OutGoesOn"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(80)]
    public void OnlyWhomDuskHasPutOutReadsOfIt(int health)
    {
        Sit(round: 5, RoundPhase.RoundStart, players: 4);
        int usual = Match.ModeCfgBase.LoseHpRound;
        try
        {
            // Moves dusk to the current round. With 1 point left, dusk puts the host out before
            // the fight; with 80 he lives to see the battle and is put out by the second call
            // below. Only the first case may mention dusk.
            Match.ModeCfgBase.LoseHpRound = 5;
            Match.ProcessDecPlayerHp(Host, Host.Hp - health);
            PlayUntil(() => UIBattlePlayerFinish.HasInstance || Match.CurPhase == RoundPhase.Battle);
            Match.ProcessDecPlayerHp(Host, Host.Hp);
        }
        finally
        {
            // Put back even when a step throws, so that the changed round does not outlast the
            // test.
            Match.ModeCfgBase.LoseHpRound = usual;
        }

        Driver.WaitFor("UIBattlePlayerFinish/Watch");
        Assert.Equal(health == 1, Driver.IsShown("@Battle_OutByDusk"));
    }

    [Fact]
    public void ARefusedVoteMakesTheTeamWaitAndAnAgreedOneEndsItsMatch()
    {
        Sit(round: 9, players: 4, mode: TeamMode);
        // The teammate counts as a person, so the vote stays open until the test answers for him.
        Host.Teammate!.IsComputer = false;
        AskToGiveUp();
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Driver.WaitFor("@UIBattle_Info_12");
        // Matches 40 to 49 seconds, as the clock may already have ticked when it is read.
        Assert.StartsWith("00:4", Vote.Text_CurWaitTime.Value);
        Assert.False(Vote.Buttons.ActiveSelf);
        AskToGiveUp();
        Driver.WaitFor("@Battle_VoteRuns");
        Driver.Back();

        Host.Teammate.DoGiveUp(false);
        Driver.WaitFor("@Battle_VoteRefused");
        Assert.Equal(Localization.GetText("UIBattle_Info_13", Match.ModeCfgBase.GiveUpCDRound), Surrender.Refusal(Host));

        // Lifts the waiting time for both without playing the rounds it would take.
        Host.LastGiveUpRound = Host.Teammate.LastGiveUpRound = 0;
        AskToGiveUp();
        Driver.Tap("UIPopupDialog/@Common_Yes");
        Host.Teammate.IsOnline = false;
        // The vote has to run out by itself, so the wait is longer than the time on its clock.
        Driver.WaitFor("@Battle_VoteUnanswered", seconds: 60);
        Host.Teammate.IsOnline = true;

        // The teammate asks while this client is away.
        Host.LastGiveUpRound = Host.Teammate.LastGiveUpRound = 0;
        BattleStuff.IsSpeedUpMode = true;
        Host.Teammate.DoGiveUp(true);
        BattleStuff.IsSpeedUpMode = false;
        Driver.WaitFor("Button_Confire");
        // Taps as soon as the button exists. The question must ignore it, and the later tap on the
        // same button must count.
        Driver.TapAnyway("Button_Confire");
        Assert.False(Host.IsAgreeGiveup, "A tap that was on its way when the question came has answered it.");
        Driver.Tap("Button_OpenDes");
        Rect question = ((RectTransform)Vote.Text_Content.Transform.Parent!).BoundsIn(Vote.Transform);
        // The line-ups are open at the same time as the question; both are measured in the space
        // of the vote, so their bounds can be compared.
        Assert.All(UIBattlePlayerPanel.Instance.SceneObject.GetComponentsInChildren<TabButton>(), tab =>
            Assert.False(tab.RectTransform.BoundsIn(Vote.Transform).Overlaps(question), "The question lies over the line-ups' tabs."));
        Driver.Tap("Button_CloseDes");
        Driver.Tap("Button_Confire");
        Driver.WaitFor("@Battle_VoteAgreed");
        Driver.WaitFor("UIBattlePlayerFinish/Text_Rank");
        // Each name is preceded by two spaces, the first one too, and the order is that of the
        // players.
        Assert.Equal(string.Concat(Players.Where(player => !player.IsFinish).Select(player => "  " + player.UserName)),
            UIBattlePlayerFinish.Instance.TxtWinnerName.Value);
        Driver.Tap("UIBattlePlayerFinish/Leave");
        Assert.False(BattleState.IsInstanceActive);
    }

    [Fact]
    public void EverySettingActsAndIsKept()
    {
        Sit(players: 2);
        GameSettings settings = GameSettings.Instance;
        // The order must match that of the toggles on the first page, because the index of a
        // toggle picks the entry it should flip. A new toggle needs its setting at the same place
        // here.
        bool[] Switches() =>
        [
            settings.BarrageOn, settings.DpsOn, settings.ChessmanInfoOn, settings.StarOn, settings.ZoomScreenOn, settings.AutoScreenZoomIn,
            settings.MoveChessClickOn, settings.GreenLineOpenOn, settings.SellPosOn, settings.AchromatopsiaOn,
        ];
        Driver.Tap("Button_Set");
        foreach ((int index, Toggle toggle) in UIBattleSettings.Instance.Pages[0].GetComponentsInChildren<Toggle>().Index())
        {
            // Taken anew before each tap, with only one entry turned, so a toggle that changes a
            // second setting fails as well.
            bool[] expected = Switches();
            expected[index] = !toggle.Value;
            Driver.Tap(toggle);
            Assert.Equal(expected, Switches());
        }

        Driver.Tap("@BattleSettings_Picture");
        Driver.Tap("@BattleSettings_Low");
        Driver.Tap("@BattleSettings_Middle");
        Driver.Tap("FpsBtn/40");
        Assert.Equal((RenderLevel.Middle, TargetFrameRateLevel.Low, true), (settings.PictureQuality, settings.HighFps, settings.BarrageOn));

        Driver.Tap("@BattleSettings_Sound");
        Driver.Tap("Bgm");
        Driver.Tap("AudioSlider");
        // The music stops at once, while the setting keeps its old value until the window is
        // closed with Back.
        Assert.Equal((false, true), (AudioManager.Instance.BgmEnable, settings.BgmOn));
        Driver.Back();
        Assert.False(settings.BgmOn);
        // A tap hits the middle of the slider; the range leaves room for the width of its handle.
        Assert.InRange(settings.AudioVolume, 0.4f, 0.7f);
    }

    /// <summary>
    /// 125 seconds are 2 minutes and 5 seconds. Minutes run past 59 without turning into hours, and
    /// a time below zero reads as zero.
    /// </summary>
    [Theory]
    [InlineData(45, "00:45")]
    [InlineData(125, "02:05")]
    [InlineData(6000, "100:00")]
    [InlineData(-3, "00:00")]
    public void TheVotesClockReadsMinutesAndSeconds(int seconds, string text) =>
        Assert.Equal(text, UIGiveUpTips.ConvertSecondsToMMSS(seconds));

    private void AskToGiveUp()
    {
        Driver.Tap("Button_Set");
        Driver.Tap("SurrenderGroup");
    }
}
