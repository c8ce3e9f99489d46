using System.Diagnostics;
using System.Runtime.CompilerServices;

namespace Vexmoor.Driving;

public sealed partial class Driver
{
    public const double UsualWaitSeconds = 30;

    // Hours pass in longer frames, but never so long that a heartbeat is missed.
    private const double MostFramesOfAPass = 3000, LongestFrameSeconds = 4;

    // A search walks the whole scene, so a long wait looks only every few frames.
    private const int FramesBetweenSearches = 3;

    private static readonly TimeSpan LongestStandstill = TimeSpan.FromMinutes(2);

    private double _nextPictureTime;

    /// <summary>The length of the frames in which time passes. Longer ones are cheaper, as on a slow machine.</summary>
    public double FrameSeconds { get; set => field = Math.Clamp(value, InputSeconds, LongestFrameSeconds); } = 1.0 / 30;

    /// <summary>Game time between the frames that are drawn. By default none is.</summary>
    public double? SecondsBetweenPictures { get; init; }

    /// <summary>Called after each frame, with its length. While it is set, all frames are drawn but those of no length.</summary>
    public Action<double>? FrameDrawn { get; set; }

    /// <summary>Whether time stands still while an answer, a download or a load is on its way. Off, requests can time out.</summary>
    public bool WaitsForAnswers { get; set; } = true;

    /// <summary>How long a wait that has used up its game time goes on in real time, for what a server sends unasked.</summary>
    public TimeSpan Grace { get; set; } = TimeSpan.FromSeconds(20);

    /// <summary>While the server is stalled its answers are not waited for, though downloads and loads still are.</summary>
    public Func<bool> IsServerStalled { get; set; } = () => false;

    /// <summary>Called after each frame with its length. Other games at the same server let as much time pass.</summary>
    public Action<double>? TimePassed { get; set; }

    /// <summary>Lets game time pass, in frames that are not drawn.</summary>
    public void Pass(double seconds)
    {
        double longest = Math.Clamp(seconds / MostFramesOfAPass, FrameSeconds, LongestFrameSeconds);
        int frames = (int)Math.Ceiling(seconds / longest - 1e-6);
        for (int i = 0; i < frames; i++)
        {
            Step(seconds / frames);
        }
    }

    /// <summary>Moves the date without a frame, as when the machine has slept.</summary>
    public void MoveClock(TimeSpan span) => _clock.Skipped += span;

    /// <summary>Waits until something is shown, and then for it to come to rest.</summary>
    public void WaitFor(string target, double seconds = UsualWaitSeconds)
    {
        if (!Wait(() => IsShown(target), seconds, FramesBetweenSearches))
        {
            throw new DriverException($"Waited {seconds} s. {Targets.Miss(target)}");
        }

        Pass(SettleSeconds);
    }

    public T WaitFor<T>(double seconds = UsualWaitSeconds)
        where T : UIMenu<T>
    {
        if (!Wait(() => UIMenu<T>.IsVisable, seconds, 1))
        {
            throw new DriverException($"{typeof(T).Name} did not open within {seconds} s. {Targets.OpenWindows()}");
        }

        T window = UIMenu<T>.Instance;
        Pass(SettleSeconds);
        return window;
    }

    public void WaitUntilGone(string target, double seconds = UsualWaitSeconds)
    {
        if (!Wait(() => !IsShown(target), seconds, FramesBetweenSearches))
        {
            throw new DriverException($"'{target}' is still shown after {seconds} s.");
        }
    }

    public void WaitUntil(Func<bool> condition, double seconds = UsualWaitSeconds,
        [CallerArgumentExpression(nameof(condition))] string wording = "")
    {
        if (!Wait(condition, seconds, 1))
        {
            throw new DriverException($"Not true within {seconds} s: {wording}. {Targets.OpenWindows()}");
        }
    }

    private bool Wait(Func<bool> condition, double seconds, int framesBetweenLooks)
    {
        if (RunUntil(condition, seconds, framesBetweenLooks))
        {
            return true;
        }

        for (var waited = Stopwatch.StartNew(); waited.Elapsed < Grace;)
        {
            Thread.Sleep(TimeSpan.FromSeconds(FrameSeconds));
            Step(FrameSeconds);
            if (condition())
            {
                return true;
            }
        }

        return false;
    }

    internal bool RunUntil(Func<bool> condition, double seconds, int framesBetweenLooks)
    {
        for (double end = Time.Unscaled + seconds; !condition();)
        {
            if (Time.Unscaled >= end)
            {
                return false;
            }

            for (int i = 0; i < framesBetweenLooks; i++)
            {
                Step(FrameSeconds);
            }
        }

        return true;
    }

    /// <summary>One frame, and then frames of no length until all that it asked of the outside has come back.</summary>
    public void Step(double seconds)
    {
        if (FrameDrawn != null && seconds > 0)
        {
            FrameLoop.Step(seconds);
            FrameDrawn(seconds);
        }
        else if (SecondsBetweenPictures is { } between && Time.Real >= _nextPictureTime)
        {
            _nextPictureTime = Time.Real + between;
            FrameLoop.Step(seconds);
        }
        else
        {
            Application.StepUnseen(seconds);
        }

        long start = Stopwatch.GetTimestamp();
        while (WaitsForAnswers && OutsideWork.Pending(IsServerStalled()) is { } awaited)
        {
            if (Stopwatch.GetElapsedTime(start) > LongestStandstill)
            {
                throw new DriverException($"The game has waited {LongestStandstill.TotalMinutes} minutes for {awaited}.");
            }

            OutsideWork.GiveTime();
            Application.StepUnseen(0);
        }

        TimePassed?.Invoke(seconds);
    }
}
