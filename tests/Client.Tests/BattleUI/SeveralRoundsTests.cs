/*
 * One match runs through five fights against a fake server, and WatchUntil carries it from one
 * moment to the next. At every frame on the way it looks for sounding effects and reads the new
 * texts over the pieces, adding to the counters that the last assertion compares. At the start of
 * each fight Look must give the words of Usual.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Vexmoor.Client.Tests;

/// <summary>
/// A player who has switched the sound off sits through several fights, closes the damage list in one and loses the connection in
/// another. Every fight must treat them like the first.
/// </summary>
public sealed class SeveralRoundsTests : ShownMatchTest
{
    /// <summary>
    /// At 0.25 seconds a frame, 1000 frames allow each wait 250 seconds of play.
    /// </summary>
    private const int Fights = 5, FightWithClosedList = 2, FightWithReconnection = 3, LongestRoundFrames = 1000;

    private const string Usual = "damage list open, shop closed, own board, drawn";

    private readonly FakeBattleServer _server = new();
    /// <summary>
    /// Holds each showing of a text that has been read. The object's Id alone would not do, since
    /// the same object can be shown again with a new Showing.
    /// </summary>
    private readonly HashSet<(int Text, int Showing)> _texts = [];
    private int _dodges, _misses, _numbers;

    private static UIBattleDPSPanel Damage => UIBattleDPSPanel.Instance;

    private static BattleArea Board => Match.HostPlayer!.BattleArea;

    private static bool IsFight => Match.CurPhase == RoundPhase.Battle;

    [Fact]
    public void EveryFightTreatsThePlayerLikeTheFirst()
    {
        GameSettings.Instance.AudioOn = false;
        GameSettings.Instance.ApplySettings();
        Play(_server.Host(players: 2, secondsPlayed: 230));
        _server.Relay();
        Match.HostPlayer!.IsComputer = false;
        Board.UnitBeAttackMissCallback += (ComUnit unit, ref AttackInfo hit) => _dodges++;
        for (int fight = 1; fight <= Fights; fight++)
        {
            WatchUntil(() => Match.CurPhase == RoundPhase.Prepare && UIHeroSelectPanel.Instance.IsOpen);
            // The shop has just opened for the preparation, and this closes it, as Usual demands.
            Driver.Tap("Button_Store");
            WatchUntil(() => IsFight);
            // Raises every unit's dodge by a quarter, so that both hits and misses occur in the
            // fights.
            Board.UnitList.ForEach(unit => unit.DodgeAttr.ChangeValue(AttrParam.Add1, FixedMath.One / 4, unit.Entity, false));
            // The end of the fight ends this wait too, so a list that stays shut is reported by
            // the next assertion and not by running out of frames.
            WatchUntil(() => !IsFight || Damage.IsOpen);
            Assert.True(Look() == Usual, $"In fight {fight} the player has: {Look()}. It should be: {Usual}.");
            if (fight == FightWithClosedList)
            {
                Driver.Tap("Button_CloseDps");
                WatchUntil(() => !IsFight);
                Assert.False(Damage.IsOpen, "The damage list came back in the fight in which it was closed.");
            }
            else if (fight == FightWithReconnection)
            {
                _server.Stream(20);
                // The catching up has to be seen to start before its end is waited for, as the
                // flag is still off at first.
                WatchUntil(() => BattleRunState.Instance.IsSpeedUp);
                WatchUntil(() => !BattleRunState.Instance.IsSpeedUp);
            }
        }

        // A dodge may go without a text, but no 'Miss' may appear without a dodge. Hits must still
        // outnumber the misses.
        Assert.True(_numbers > _misses && _misses > 0 && _misses <= _dodges,
            $"{_dodges} dodges gave {_misses} times 'Miss' and {_numbers} numbers.");
    }

    private static string Look() => $"damage list {(Damage.IsOpen ? "open" : "closed")}, "
        + $"shop {(UIHeroSelectPanel.Instance.IsOpen ? "open" : "closed")}, "
        + $"{(BattleStuff.LockArea == Board ? "own" : "no")} board, {(BattleCamera.IsRendering ? "drawn" : "dark")}";

    /// <summary>
    /// The compiler fills in the source text of the condition, so a failure names what was being
    /// waited for.
    /// </summary>
    private void WatchUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wording = "")
    {
        for (int frames = 0; !condition(); frames++)
        {
            Assert.True(frames < LongestRoundFrames, $"By round {Match.CurRound} it should have come true: {wording}. It was: {Look()}");
            Frames(1, seconds: 0.25);
            ReadTexts();
            List<AudioSource> effects = AudioManager.Instance.AudioNode.SceneObject.GetComponentsInChildren<AudioSource>();
            Assert.False(effects.Exists(source => source.IsPlaying),
                $"The sound is switched off, but an effect is heard in round {Match.CurRound}.");
        }
    }

    private void ReadTexts()
    {
        // Add returns false for a showing that is already known, so a text that stays up for
        // several frames is counted once.
        foreach (FloatText text in Shown<FloatText>().Where(text => _texts.Add((text.Id, text.Showing))))
        {
            string value = text.Text[0].Value;
            bool isMiss = text.Name.Contains("Miss");
            // A number may have a plus in front, commas within and an exclamation mark behind:
            // "+1,234!" passes, while "-5" or an empty text fails.
            Assert.True(isMiss ? value == "Miss" : Regex.IsMatch(value, @"^\+?[\d,]+!?$"),
                $"Over a piece, the text for {(isMiss ? "a dodge" : "a number")} says '{value}'.");
            _misses += isMiss ? 1 : 0;
            _numbers += isMiss ? 0 : 1;
        }
    }
}
