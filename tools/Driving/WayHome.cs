/*
 * Drives the game from whatever screen it shows back to the town. Each round of Walk reopens a
 * game that has quit, sits out a match, takes a new Sight and, unless that is the town, makes one
 * move. Move weighs Escape against the cheapest handle by the counts in _tries, which outlast a
 * walk.
 */
using System.Text.RegularExpressions;

namespace Vexmoor.Driving;

/// <summary>
/// Looks for the town as a lost player would: Escape first, then the buttons that sound like a way out, then all others, each as seldom
/// as possible. A match is sat out.
/// </summary>
public sealed partial class WayHome(Driver driver, LiveGame game)
{
    private const int MostMoves = 300;
    private const double LongestMatchSeconds = 2 * 3600, MatchFrameSeconds = 0.5, PauseSeconds = 1;

    private readonly Dictionary<string, int> _tries = [];

    /// <summary>
    /// A guide, a popup or the finish panel ends the waiting, so that Move can deal with it.
    /// </summary>
    private static bool IsPlaying => BattleState.IsInstanceActive && !GuideManager.IsGuide
        && !UIPopupDialog.IsVisable && !UIBattlePlayerFinish.IsVisable;

    public void Walk()
    {
        // Set once, so all matches of one walk share this limit. After it, moves are made even
        // during a match.
        double matchEnd = Time.Unscaled + LongestMatchSeconds;
        for (int moves = 0; moves < MostMoves; moves++)
        {
            if (game.HasQuit)
            {
                game.Reopen();
            }

            while (IsPlaying && Time.Unscaled < matchEnd)
            {
                driver.Step(MatchFrameSeconds);
            }

            var sight = new Sight();
            if (sight.IsTown)
            {
                return;
            }

            Move(sight, moves);
            driver.Pass(PauseSeconds);
        }

        throw new DriverException($"No way leads back to the town in {MostMoves} moves. {Targets.OpenWindows()}");
    }

    [GeneratedRegex("(Close|Back|Quit|Leave|Skip|Confirm|Continue|Enter|First)[^/]*$")]
    private static partial Regex WayOut();

    private void Move(Sight sight, int number)
    {
        // Escape counts anew wherever other windows are open.
        string escape = string.Join(' ', sight.Windows);
        Handle? next = sight.Handles.Where(handle => handle.Kind is HandleKind.Button or HandleKind.Field).MinBy(CostOf);
        // While the same windows stay open, with a fresh "Close" (cost 1) and another button (cost
        // 4), Escape goes first at counts 0 and 1. At 2 "Close" is tapped and rises to 3, so
        // Escape gets two more turns.
        if (next == null || _tries.GetValueOrDefault(escape) <= CostOf(next))
        {
            _tries[escape] = _tries.GetValueOrDefault(escape) + 1;
            driver.Back();
            return;
        }

        _tries[next.Path] = _tries.GetValueOrDefault(next.Path) + 1;
        driver.Tap(next.Target);
        if (next.Kind == HandleKind.Field)
        {
            driver.Write($"Homer{number}");
        }
    }

    /// <summary>
    /// The pattern looks only at the last name of the path: "Shop/CloseButton" costs 1 at first,
    /// "CloseBar/Icon" 4.
    /// </summary>
    private int CostOf(Handle handle) => (2 * _tries.GetValueOrDefault(handle.Path)) + (WayOut().IsMatch(handle.Path) ? 1 : 4);
}
