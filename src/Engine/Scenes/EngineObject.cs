namespace Vexmoor.Engine;

/// <summary>Anything that can be destroyed while others still hold it. They ask <see cref="IsAlive"/>.</summary>
public abstract class EngineObject : IDestructible
{
    private static readonly List<EngineObject> Doomed = [];
    private static int _lastId;

    /// <summary>Unique for the run, rising with creation, never 0.</summary>
    public int Id { get; } = Interlocked.Increment(ref _lastId);

    [Runtime]
    public virtual string Name { get; set; } = "";

    /// <summary>False once the destruction hooks have run.</summary>
    public bool IsAlive { get; private set; } = true;

    /// <summary>True from the start of the destruction on.</summary>
    public bool IsDestroying { get; private set; }

    internal bool IsDoomed { get; private set; }

    /// <summary>Destroys at the end of the frame; until then the object works as before.</summary>
    public void Destroy()
    {
        if (IsDoomed || IsDestroying)
        {
            return;
        }

        IsDoomed = true;
        Doomed.Add(this);
    }

    /// <summary>Destroys inside this call.</summary>
    public void DestroyNow()
    {
        if (IsDestroying)
        {
            return;
        }

        IsDestroying = true;
        Release();
        IsAlive = false;
    }

    public override string ToString() => $"{Name} ({GetType().Name})";

    internal static void DestroyDoomed()
    {
        for (int i = 0; i < Doomed.Count; i++)
        {
            Doomed[i].DestroyNow();
        }

        Doomed.Clear();
    }

    /// <summary>Gives up what the object holds. Runs once.</summary>
    protected virtual void Release()
    {
    }
}
