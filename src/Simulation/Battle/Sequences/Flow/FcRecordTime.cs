namespace Vexmoor.Simulation;

public enum TimeUnit
{
    /// <summary>Milliseconds, as a count.</summary>
    MSec,

    /// <summary>Seconds, as a number.</summary>
    Sec,
}

public sealed class FcRecordTimeMeta : FunctionClipTickMeta
{
    /// <summary>Whether seconds or milliseconds are stored.</summary>
    public TimeUnit Unit = TimeUnit.Sec;

    /// <summary>Count from the start of the sequence; otherwise from that of the clip.</summary>
    public bool Total;

    /// <summary>The number slot that gets the time.</summary>
    public FsParamIndex StoreIdx;
}

/// <summary>Stores the logic time, as whole milliseconds or as fixed-point seconds.</summary>
[ResMeta(typeof(FcRecordTimeMeta))]
public sealed class FcRecordTime : FunctionClipTick<FcRecordTimeMeta>
{
    public override void OnTick()
    {
        long timeMs = Meta.Total ? Sequnece.CurrentLogicTimeMs : CurrentTimeMs;
        if (Meta.Unit is TimeUnit.MSec or TimeUnit.Sec)
        {
            Param.SetLong(Meta.StoreIdx, Meta.Unit == TimeUnit.Sec ? timeMs * 1000 : timeMs);
        }
    }
}
