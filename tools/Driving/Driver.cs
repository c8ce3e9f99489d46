namespace Vexmoor.Driving;

/// <summary>
/// Plays the game as a person would, through posted input and the frame loop alone. While it lives, <see cref="Util.Clock"/> moves
/// with the frames. The README beside it says how targets are written. What cannot be done throws a <see cref="DriverException"/>.
/// </summary>
public sealed partial class Driver : IDisposable
{
    private const double InputSeconds = 1.0 / 60;
    private const int DragSteps = 8;

    private readonly TimeProvider _clockBefore = Util.Clock;
    private readonly FrameClock _clock = new();

    public Driver() => UseClock(_clock);

    /// <summary>Game time that passes after each action. By default motions have ended, and two taps are no double tap.</summary>
    public double SettleSeconds { get; set; } = 0.5;

    /// <summary>Game time that a target gets to appear and come within reach before an action on it fails.</summary>
    public double ReachSeconds { get; set; } = 3;

    public void Dispose() => UseClock(_clockBefore);

    /// <summary>Whether it is drawn somewhere on the screen, if only behind another window. No time passes.</summary>
    public bool IsShown(string target) => Targets.FindAll(target).Exists(found => found.IsInView);

    public SceneObject Find(string target) =>
        Look(target).Node?.SceneObject ?? throw new DriverException($"'{target}' is a point, not an object.");

    /// <summary>The texts at and below the target, without their tags, joined by " | ".</summary>
    public string Read(string target) => Shown.WordsIn(Find(target).Transform);

    /// <summary>One line for each thing that can be touched or read now, with a target that names it.</summary>
    public IEnumerable<string> List(string? within = null) => Listing.Lines(within == null ? null : Find(within).Transform);

    public void Tap(string target) => TapAt(Reach(target));

    public void Tap(Component target) => TapAt(Reach(Shown.PathOf(target.Transform), () => [Target.Of(target.Transform)]));

    /// <summary>Taps where the target is, although it is covered or switched off: to see that nothing happens, or a refusal.</summary>
    public void TapAnyway(string target) => TapAt(Look(target).Middle);

    public void TapAnyway(Component target)
    {
        Step(InputSeconds);
        TapAt(Target.Of(target.Transform).Middle);
    }

    public void DoubleTap(string target)
    {
        Vector2 point = Reach(target);
        Post(InputEvent.Press(point), InputEvent.Release(point));
        TapAt(point);
    }

    public void Hold(string target, double seconds = 1)
    {
        Press(target);
        Pass(seconds);
        Release();
    }

    /// <summary>The second target is looked for once the drag has begun, so it may be one that only a drag shows.</summary>
    public void Drag(string from, string to)
    {
        Press(from);
        MoveTo(to);
        Release();
    }

    /// <summary>Puts the pointer down and leaves it there, to look at the screen in the middle of a hold or a drag.</summary>
    public void Press(string target) => Post(InputEvent.Press(Reach(target)));

    public void MoveTo(string target)
    {
        Vector2 start = Input.Primary.Position;
        if (!IsShown(target))
        {
            Post(InputEvent.Move(start + new Vector2(0, 4 * EventSystem.DragThreshold)));
        }

        Vector2 end = Look(target).Middle;
        for (int step = 1; step <= DragSteps; step++)
        {
            Post(InputEvent.Move(Vector2.Lerp(start, end, (float)step / DragSteps)));
        }

        Step(InputSeconds);
    }

    public void Release() => Act(InputEvent.Release(Input.Primary.Position));

    /// <summary>Turns the mouse wheel over the target; positive notches go on towards the end of a list.</summary>
    public void Scroll(string target, float notches) =>
        Act(InputEvent.Move(Look(target).Middle), InputEvent.Scroll(new Vector2(0, -notches)));

    /// <summary>Taps a field and replaces its text. The field keeps the keyboard.</summary>
    public void Type(string target, string text)
    {
        Tap(target);
        if (Keyboard.Owner is not InputField)
        {
            throw new DriverException($"'{target}' takes no text.");
        }

        Write(text);
    }

    /// <summary>Replaces the text of the field that has the keyboard, if there is one.</summary>
    public void Write(string text)
    {
        Post(InputEvent.KeyDown(Key.A, KeyModifiers.Control), InputEvent.KeyUp(Key.A));
        Post(InputEvent.KeyDown(Key.Backspace), InputEvent.KeyUp(Key.Backspace));
        Act(InputEvent.Type(text));
    }

    public void PressKey(Key key) => Act(InputEvent.KeyDown(key), InputEvent.KeyUp(key));

    public void Back() => PressKey(Key.Escape);

    /// <summary>Draws the present moment into a PNG file. The application must have been started with graphics.</summary>
    public void Shot(string path)
    {
        // The first drawn frame wakes what loads when it becomes visible.
        FrameLoop.Step(0.0);
        Step(0.0);
        FrameLoop.Step(0.0);
        Screen.CaptureToFile(path);
    }

    // The server's time counts from a reading of the clock, so what an earlier login left must go with it.
    private static void UseClock(TimeProvider clock)
    {
        Util.Clock = clock;
        Util.SetSvrUtcTime(clock.GetUtcNow().ToUnixTimeSeconds());
    }

    private void TapAt(Vector2 point) => Act(InputEvent.Press(point), InputEvent.Release(point));

    private void Act(params ReadOnlySpan<InputEvent> inputs)
    {
        Post(inputs);
        Pass(SettleSeconds);
    }

    private void Post(params ReadOnlySpan<InputEvent> inputs)
    {
        foreach (InputEvent input in inputs)
        {
            Input.Post(input);
            Step(InputSeconds);
        }
    }

    /// <summary>Of several that match, the first that is not covered.</summary>
    private Target Look(string target)
    {
        Step(0.0);
        if (!RunUntil(() => IsShown(target), ReachSeconds, FramesBetweenSearches))
        {
            throw new DriverException(Targets.Miss(target));
        }

        List<Target> inView = Targets.FindAll(target).FindAll(found => found.IsInView);
        return inView.Find(found => !found.IsCovered) ?? inView[0];
    }

    private Vector2 Reach(string target) => Reach(target, () => Targets.FindAll(target));

    private Vector2 Reach(string name, Func<List<Target>> find)
    {
        // What was opened a moment ago has no layout yet.
        Step(InputSeconds);
        if (!RunUntil(() => find().Exists(found => found.Aim().IsPossible), ReachSeconds, FramesBetweenSearches))
        {
            List<Target> found = find();
            Target? nearest = found.FindLast(one => one.Control != null) ?? found.LastOrDefault();
            throw new DriverException(nearest == null ? Targets.Miss(name) : $"'{name}' {nearest.Aim().Obstacle}.");
        }

        List<Target> reached = find().FindAll(found => found.Aim().IsPossible);
        if (reached.Exists(found => found.Control != null))
        {
            reached = [.. reached.Where(found => found.Control != null).DistinctBy(found => found.Control)];
        }

        return reached is [Target only]
            ? only.Aim().Point
            : throw new DriverException($"'{name}' names {reached.Count} things. Say which: "
                + $"{string.Join(", ", reached.Take(6).Select(found => Targets.NameOf(found.Node!)))}.");
    }
}
