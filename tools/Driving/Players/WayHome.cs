using System.Text.RegularExpressions;
using static System.StringComparison;

namespace Vexmoor.Driving;

/// <summary>
/// Looks for the town as a lost player would: Escape first, then the buttons that sound like a way out, then all others, each as seldom
/// as possible. Forms are filled in, and a match is sat out.
/// </summary>
public sealed partial class WayHome(Driver driver, LiveGame game)
{
    private const int MostMoves = 300, ToTheTop = 300;
    private const double LongestMatchSeconds = 2 * 3600, MatchFrameSeconds = 0.5, PauseSeconds = 1;

    private readonly Dictionary<(string Place, string? Button), int> _tries = [];
    private readonly HashSet<string> _filled = [];

    private static bool IsPlaying => BattleState.IsInstanceActive && !GuideManager.IsGuide
        && !UIPopupDialog.IsVisable && !UIBattlePlayerFinish.IsVisable;

    public void Walk()
    {
        double matchEnd = Time.Unscaled + LongestMatchSeconds;
        for (int moves = 0; moves < MostMoves; moves++)
        {
            if (game.HasQuit)
            {
                game.Reopen();
                _filled.Clear();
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

            if (!FillIn(sight, moves))
            {
                Press(sight);
            }

            driver.Pass(PauseSeconds);
        }

        throw new DriverException($"No way leads back to the town in {MostMoves} moves. {Targets.OpenWindows()}");
    }

    [GeneratedRegex("(Close|Back|Quit|Leave|Skip|Confirm|Continue|Enter|First)[^/]*$")]
    private static partial Regex WayOut();

    /// <summary>A form is filled in once after each start of the game.</summary>
    private bool FillIn(Sight sight, int number)
    {
        Handle? part = sight.Handles.Find(handle => handle.Kind is HandleKind.Field or HandleKind.Dropdown && _filled.Add(handle.Path));
        if (part == null)
        {
            return false;
        }

        driver.Tap(part.Target);
        if (part.Kind == HandleKind.Field)
        {
            driver.Write($"Homer{number}");
        }
        else if (new Sight().Handles.Find(one => one.Kind == HandleKind.List && one.Path.StartsWith(part.Path, Ordinal)) is { } list)
        {
            driver.Scroll(list.Target, -ToTheTop);
            driver.Tap(list.Target);
        }

        return true;
    }

    /// <summary>Presses Escape or a button. What has ended the game comes last from then on.</summary>
    private void Press(Sight sight)
    {
        // All questions stand in one window.
        string place = string.Join(' ', [.. sight.Windows, UIPopupDialog.IsVisable ? UIPopupDialog.Instance.Msg.Value : ""]);
        int CostOf(Handle? button) => button == null
            ? _tries.GetValueOrDefault((place, null))
            : (2 * _tries.GetValueOrDefault((place, button.Path))) + (WayOut().IsMatch(button.Path) ? 1 : 4);

        Handle? next = sight.Handles.Where(handle => handle.Kind == HandleKind.Button).Prepend(null).MinBy(CostOf);
        if (next == null)
        {
            driver.Back();
        }
        else
        {
            driver.Tap(next.Target);
        }

        _tries[(place, next?.Path)] = _tries.GetValueOrDefault((place, next?.Path)) + (game.HasQuit ? MostMoves : 1);
    }
}
