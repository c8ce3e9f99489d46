using System.Collections.Concurrent;

namespace Vexmoor.Engine;

/// <summary>The steps of one frame, in their order. The clocks are read before the first; destruction follows the last.</summary>
public enum FramePhase
{
    Input,
    PointerEvents,
    Update,
    Routines,
    Animation,
    LateUpdate,
    Layout,
    Draw,
    EndOfFrame,
}

/// <summary>Runs frames. Systems hook into a phase and run after the components' and routines' own part of it.</summary>
public static class FrameLoop
{
    private static readonly Action?[] Systems = new Action?[(int)FramePhase.EndOfFrame + 1];
    private static readonly ConcurrentQueue<Action> Posted = new();

    public static void Add(FramePhase phase, Action system) => Systems[(int)phase] += system;

    public static void Remove(FramePhase phase, Action system) => Systems[(int)phase] -= system;

    /// <summary>Hands work from any thread to the main thread, which does it at the start of its next frame.</summary>
    public static void Post(Action work) => Posted.Enqueue(work);

    /// <summary>One frame, as long as the time since the last, or exactly <paramref name="seconds"/> for tests and pictures.</summary>
    public static void Step(double? seconds = null)
    {
        Time.BeginFrame(seconds);
        Run(FramePhase.Input);
        for (int count = Posted.Count; count > 0 && Posted.TryDequeue(out Action? work); count--)
        {
            Guarded.Call(work);
        }

        AsyncOperation.CompleteReady();
        Updates.BeginFrame();

        Run(FramePhase.PointerEvents);
        Updates.RunUpdates();
        Run(FramePhase.Update);
        TimedCalls.Run();
        Routine.ResumeAll(atEndOfFrame: false);
        Run(FramePhase.Routines);
        Run(FramePhase.Animation);
        Updates.RunLateUpdates();
        Run(FramePhase.LateUpdate);
        Run(FramePhase.Layout);
        Run(FramePhase.Draw);
        Routine.ResumeAll(atEndOfFrame: true);
        Run(FramePhase.EndOfFrame);
        EngineObject.DestroyDoomed();
    }

    /// <summary>Steps frames of a sixtieth of a second until that much time has passed.</summary>
    public static void Advance(double seconds)
    {
        for (int frames = (int)Math.Round(seconds * 60.0); frames > 0; frames--)
        {
            Step(1.0 / 60.0);
        }
    }

    private static void Run(FramePhase phase) => Guarded.Call(Systems[(int)phase]);
}
