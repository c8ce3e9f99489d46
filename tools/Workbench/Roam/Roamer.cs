/*
 * Decides what a walk does next from what is in sight, and returns it as script lines without
 * running them. Next goes through its choices by rank: going home, ending a hurry, a mishap, a
 * step for a match, and last a random press, which Curiosity weighs. The counters advance once per
 * call of Next, so it has to be called exactly once for each step. Mishaps draws from the same
 * dice, so an added or moved draw changes all later steps of a seed.
 */
namespace Vexmoor.Workbench;

/// <summary>Chooses the steps of a <see cref="Walk"/>. A step is one or a few lines of a script.</summary>
internal sealed class Roamer(Dice dice, LiveGame game)
{
    public const string UsualPace = "pace 0.5 0.125";

    private const string HastyPace = "pace 0.05 0.05", FastForward = "pace 0.5 0.5";
    private const int StepsOfAMatch = 220, StepsBetweenMatches = 500, LongestAbsence = 900;
    private const double BackFromTheGround = 0.06;

    private readonly Mishaps _mishaps = new(dice, game);
    private readonly Curiosity _curiosity = new();
    private Queue<string> _wayToAMatch = [];
    private int _stepsAway;
    private int _stepsInMatch;
    private int _stepsSinceMatch;
    private int _hastySteps;

    public string News() => _mishaps.News();

    /// <summary>
    /// The server comes first, as the way home may need it, and the pace is set back in case a
    /// hurry was going on.
    /// </summary>
    public string[] GoHome() => [.. _mishaps.End(), UsualPace, "home"];

    public string[] Next(Sight sight)
    {
        bool isInMatch = BattleState.IsInstanceActive;
        _stepsAway = sight.IsTown ? 0 : _stepsAway + 1;
        _stepsInMatch = isInMatch ? _stepsInMatch + 1 : 0;
        _stepsSinceMatch = isInMatch ? 0 : _stepsSinceMatch + 1;
        // Outside a match the way home is also drawn by chance, more often while offline. In a
        // match only the long absence counts.
        if (_stepsAway > LongestAbsence || (!isInMatch && _stepsAway > 0 && dice.OneIn(LiveGame.IsOnline ? 200 : 30)))
        {
            _stepsAway = 0;
            return GoHome();
        }

        if (_hastySteps > 0 && --_hastySteps == 0)
        {
            return [UsualPace];
        }

        return _mishaps.Next() ?? (isInMatch ? MatchStep() : null) ?? dice.Below(100) switch
        {
            0 => Hurry(),
            1 => [$"pass {dice.OneOf(1, 2, 6)}"],
            2 => [$"tap {AnyPixel()}"],
            3 => [$"drag {AnyPixel()} {AnyPixel()}"],
            4 => [$"key {dice.OneOf("Enter", "Tab", "Space", "Escape", "Escape")}"],
            _ => Touch(sight),
        };
    }

    private string[] Hurry()
    {
        // Gives 2 to 11. Next counts down before it acts, so a 2 leaves one hasty step, and the
        // call after it restores the usual pace.
        _hastySteps = 2 + dice.Below(10);
        return [HastyPace];
    }

    /// <summary>Random taps alone would see only a match's first rounds, and never its end.</summary>
    private string[]? MatchStep()
    {
        if (GuideManager.IsGuide)
        {
            // Null hands the step back to Next, which then presses something at random even
            // against the guide.
            return UIGuideTipView.Instance is { IsOpen: true } && dice.OneIn(2) ? ["obey", "pass 1"] : null;
        }

        bool isLate = _stepsInMatch > StepsOfAMatch;
        return dice.OneIn(isLate ? 3 : 25) && !UIBattlePlayerFinish.IsVisable
            ? [FastForward, isLate ? "pass 45" : "autoplay 20", UsualPace]
            : null;
    }

    private string[] Touch(Sight sight)
    {
        if (sight.Handles is [])
        {
            return [dice.OneOf("back", "pass 1", $"tap {AnyPixel()}")];
        }

        if (StepTowardsAMatch(sight) is { } step)
        {
            // The queue is empty once its last part, the Play button, was taken, and the match
            // gets more time to begin.
            return [$"tap {step.Target}  # {step.Path}", _wayToAMatch.Count == 0 ? "pass 6" : "pass 0.5"];
        }

        bool isGround = sight.IsTown || sight.Handles.Exists(handle => handle.Kind == HandleKind.Place);
        double back = isGround ? BackFromTheGround : _curiosity.Boredom;
        // The null choice stands for the back key. Weigh has to run before NotePress, which looks
        // the handle up among those weighed last. Boredom starts at 0.08 and reaches 1.08 after 50
        // presses in a window, about the weight of a new button.
        List<(Handle? Choice, double Weight)> choices = [.. _curiosity.Weigh(sight.Handles), (null, back)];
        if (dice.Weighted(choices) is not { } chosen)
        {
            _curiosity.NoteBack();
            return ["back"];
        }

        _curiosity.NotePress(chosen);
        string[] lines = Use(chosen, sight);
        // Openings compares this text to the letter, with its two spaces, to tell whether a tap
        // can be repeated. The press therefore has to be the first line that Use returns.
        lines[0] += $"  # {chosen.Path}";
        return [.. _mishaps.BeforeAPress(), .. lines];
    }

    /// <summary>After long without a match, chooses any mode and presses Play.</summary>
    private Handle? StepTowardsAMatch(Sight sight)
    {
        if (sight.IsTown && _stepsSinceMatch > StepsBetweenMatches)
        {
            // Set to 450 rather than 0, so that a failed attempt can be followed by another after
            // 51 steps.
            _stepsSinceMatch = StepsBetweenMatches - 50;
            _wayToAMatch = new Queue<string>(["/ModeArrow", "/PnlModeList/", "/PlayButton"]);
        }

        // A part is used up even if nothing in sight matches it. The step then becomes an ordinary
        // press, and the next one looks for the following part.
        return _wayToAMatch.TryDequeue(out string? part)
            && sight.Handles.FindAll(handle => handle.Path.Contains(part, StringComparison.Ordinal)) is [_, ..] found
            ? dice.OneOf(found)
            : null;
    }

    private string[] Use(Handle handle, Sight sight)
    {
        string at = handle.Target;
        // The order of the arms matters: fields, lists and sliders are caught before the general
        // ones. Of 20 rolls a place is dragged on 8, and a plain button on one and simply tapped
        // on 17.
        return (handle.Kind, dice.Below(20)) switch
        {
            (HandleKind.Field, < 10) => [$"tap {at}", $"write \"{Nonsense.Any(dice)}\""],
            (HandleKind.Field, _) => [$"tap {at}", $"write \"{Nonsense.Any(dice)}\"", "key Enter"],
            (HandleKind.List, < 14) => [$"scroll {at} {dice.OneOf(-30, -3, 3, 8, 60)}"],
            (HandleKind.List or HandleKind.Slider, _) => [$"drag {at} {AnyPixel()}"],
            (HandleKind.Place, < 8) or (_, 0) => [$"drag {at} {dice.OneOf(sight.Handles).Target}"],
            (HandleKind.Place, 8) => [$"press {at}", $"move {AnyPixel()}", dice.OneOf("back", "pass 8"), "release"],
            (_, 9) => [$"double-tap {at}"],
            (_, 10) => [$"hold {at}"],
            _ => [$"tap {at}"],
        };
    }

    private string AnyPixel() => Sight.PixelOf(new Vector2(dice.Below(Screen.Width), dice.Below(Screen.Height)));
}
