namespace Vexmoor.Simulation;

/// <summary>A local match that is stepped as fast as it can be computed, without a clock or a picture.</summary>
public sealed class HeadlessMatch : IDisposable
{
    public HeadlessMatch(BattleCreateInfo info)
    {
        Context = BattleContext.Create(info.Mode, info.ModeConfig);
        try
        {
            Context.Initialize(info);
            Context.Start();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public BattleContext Context { get; }

    public int Frame => Context.FrameSynchr.CurrentFrame;

    /// <summary>Steps the given number of frames, or to the end of the match. Fights run ahead to the last of them.</summary>
    public void Advance(int frames)
    {
        var clock = (BaseFrameSynchr)Context.FrameSynchr;
        int target = Frame + frames;
        clock.AddTimeStamp((target + 1) * clock.MsPerFrame);
        Context.TryUpdateToFrame(target);
    }

    public void Dispose()
    {
        Context.Stop();
        Context.Uninitialize();
    }
}
