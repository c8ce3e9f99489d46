namespace Vexmoor.Simulation;

public interface IFunctionClipTick
{
    void OnTick();
}

public class FunctionClipTickMeta
{
    /// <summary>Whether the clip fires at its start; otherwise it fires when it stops.</summary>
    public bool Start = true;
}

/// <summary>A clip that acts once, at its start or its stop, and again whenever its group is triggered. It takes nothing back.</summary>
public abstract class FunctionClipTick<TMeta> : FunctionClip<TMeta>, IFunctionClipTick
    where TMeta : FunctionClipTickMeta, new()
{
    public abstract void OnTick();

    protected sealed override void OnStart()
    {
        if (Meta.Start)
        {
            OnTick();
            Finish();
        }
    }

    protected sealed override void OnStop()
    {
        if (!Meta.Start)
        {
            OnTick();
        }
    }

    /// <summary>Ends the clip for this run without the tick that its stop would fire.</summary>
    protected void FinishWithoutTick() => State = FunctionClipState.Finish;
}
