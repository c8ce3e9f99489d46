namespace Vexmoor.Client.Tests;

/// <summary>A test in a running local match whose first seat is a player's: a bot has played it up to the moment that is wanted.</summary>
public abstract class SeatedMatchTest : ShownMatchTest
{
    protected static BattlePlayer Host => Match.HostPlayer!;

    protected static UIBattleInfoPanel Info => UIBattleInfoPanel.Instance;

    protected static void Sit(int round = 1, RoundPhase phase = RoundPhase.Prepare, int players = 8, int mode = 0)
    {
        Play(BotMatch.Create(players, 7, modeEntry: mode));
        CatchUpTo(round, phase);
        Host.IsComputer = false;
        Frames(2);
    }

    /// <summary>As after a reconnection: nothing is shown on the way.</summary>
    protected static void CatchUpTo(int round, RoundPhase phase)
    {
        BattleStuff.IsSpeedUpMode = true;
        PlayUntil(() => Match.Finished || (Match.CurRound, Match.CurPhase).CompareTo((round, phase)) >= 0, frameSeconds: 0.5);
        BattleStuff.IsSpeedUpMode = false;
    }
}
