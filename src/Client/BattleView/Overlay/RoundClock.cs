/*
 * Writes the state of the round into its texts and ring whenever the overlay calls Show. Only the
 * round text is kept until its number changes; all else is set anew on each call.
 */
namespace Vexmoor.Client;

/// <summary>The round, its phase, the seconds that are left, and who faces whom.</summary>
[NeedsRect]
public sealed class RoundClock : Component
{
    public Text Round = null!;
    public Text Watched = null!;
    public Text Phase = null!;
    public Text Opponent = null!;
    public Text Seconds = null!;
    public SceneObject Pause = null!;
    public Image Ring = null!;

    private int _shownRound;

    public void Show(VexmoorContext match, BattlePlayer watched, BattlePlayer? opponent)
    {
        if (_shownRound != match.CurRound)
        {
            Round.Value = string.Format(Localization.GetText("Battle_RoundCount"), _shownRound = match.CurRound);
        }

        bool isFight = match.CurPhase is RoundPhase.BattleStart or RoundPhase.Battle;
        Watched.Value = watched.UserName ?? "";
        Phase.Value = Localization.GetText(match.Finished ? "Battle_Over" : isFight ? "Battle_FightStage" : "Battle_ReadyStage");
        Phase.Color = Ring.Color = Theme.Color(isFight ? "ember" : "wisp");
        // Without an opponent, the beasts are named only in a running match outside player rounds.
        Opponent.Value = opponent?.UserName ?? (match.IsPlayerRound || match.Finished ? "" : Localization.GetText("Battle_Beasts"));

        int leftMs = match.PhaseLeftTimeMs;
        bool counts = match.CurPhase is RoundPhase.Prepare or RoundPhase.Battle && leftMs != VexmoorContext.UnlimitedTime;
        // Rounds up, so 1 ms still shows 1 and 1001 ms shows 2; 0 appears only when the time is
        // up.
        Seconds.Value = counts ? ((leftMs + 999) / 1000).ToString() : "";
        Pause.SetActive(!counts);
        // With 10000 ms left and a PhaseLastTimeMs of 20000 the ring is a third full. The lower
        // bound of 1 avoids dividing by zero.
        Ring.FillAmount = counts ? leftMs / MathF.Max(1, leftMs + match.PhaseLastTimeMs) : 1;
    }
}
