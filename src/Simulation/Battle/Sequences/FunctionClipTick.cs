namespace Vexmoor.Simulation;

public interface IFunctionClipTick
{
    void OnTick();
}

public interface ITickMeta
{
    bool FiresAtStart { get; }
}

public class FunctionClipTickMeta : ITickMeta
{
    /// <summary>Whether the clip fires at its start; otherwise it fires when it stops.</summary>
    public bool Start = true;

    bool ITickMeta.FiresAtStart => Start;
}

/// <summary>A clip that acts once, at its start or its stop, and again whenever its group is triggered. It takes nothing back.</summary>
public abstract class FunctionClipTick<TMeta> : FunctionClip<TMeta>, IFunctionClipTick
    where TMeta : class, ITickMeta, new()
{
    public abstract void OnTick();

    protected sealed override void OnStart()
    {
        if (Meta.FiresAtStart)
        {
            OnTick();
            Finish();
        }
    }

    protected sealed override void OnStop()
    {
        if (!Meta.FiresAtStart)
        {
            OnTick();
        }
    }

    /// <summary>Ends the clip for this run without the tick that its stop would fire.</summary>
    protected void FinishWithoutTick() => State = FunctionClipState.Finish;
}
