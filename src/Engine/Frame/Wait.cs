namespace Vexmoor.Engine;

/// <summary>Something a routine can wait for; asked once a frame.</summary>
public interface IWaitable
{
    bool KeepWaiting { get; }
}

/// <summary>What a routine yields. Null waits for the next frame; an enumerator or a <see cref="Routine"/> is run to its end.</summary>
public static class Wait
{
    /// <summary>Resumes in the same frame, after layout and drawing.</summary>
    public static object EndOfFrame { get; } = new();

    /// <summary>Game seconds. The result may be kept and yielded again and again.</summary>
    public static object Seconds(float seconds) => new Duration(seconds);

    public static IWaitable Until(Func<bool> condition) => new Condition(condition);

    internal sealed record Duration(float Seconds);

    private sealed class Condition(Func<bool> isMet) : IWaitable
    {
        public bool KeepWaiting => !isMet();
    }
}
