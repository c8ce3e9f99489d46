namespace Vexmoor.Simulation;

/// <summary>Runs functions on the own entity at delays and intervals, counted from when the component was enabled.</summary>
[ResMeta(typeof(ResTimer))]
[DynMeta(typeof(DynTimerData))]
public sealed class ComTimer : UpdatingCom<ResTimer>
{
    private ResTimerClip[] _dynClips;

    public int CurTimeMs { get; private set; }

    public ResTimerClip? MainClip => _dynClips is [var first, ..] ? first : Meta.Clips.FirstOrDefault();

    public override void Warmup(object resMeta, uint skinId)
    {
        foreach (ResTimerClip clip in (resMeta as ResTimer)?.Clips ?? [])
        {
            Warmupper.WarmupFunction(clip.Func, skinId);
        }
    }

    /// <summary>Forward, each clip whose marks were passed fires once; backward, they will fire again.</summary>
    public void AddTimeOffset(int timeMs)
    {
        if (!Enabled)
        {
            return;
        }

        int last = CurTimeMs;
        CurTimeMs += timeMs;
        FireBetween(last, CurTimeMs);
    }

    public override void UpdateFrame() => AddTimeOffset(BattleArea.MsPerFrame);

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        _dynClips = createInfo.GetMeta<DynTimerData>()?.Clips ?? [];
        CurTimeMs = 0;
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        CurTimeMs = 0;
        FireBetween(int.MinValue, 0);
    }

    private static long MarksUntil(ResTimerClip clip, long timeMs) =>
        timeMs < clip.DelayMs ? 0 : clip.ItvlMs < 1 ? 1 : 1 + (timeMs - clip.DelayMs) / clip.ItvlMs;

    private void FireBetween(int lastMs, int nowMs)
    {
        Fire(Meta.Clips, lastMs, nowMs);
        Fire(_dynClips, lastMs, nowMs);
    }

    private void Fire(ResTimerClip[] clips, int lastMs, int nowMs)
    {
        foreach (ResTimerClip clip in clips)
        {
            if (MarksUntil(clip, nowMs) > MarksUntil(clip, lastMs))
            {
                Function.ExecFunction(clip.Func, BattleArea, Entity, Entity);
            }
        }
    }
}

public sealed class ResTimer
{
    /// <summary>What runs when.</summary>
    public ResTimerClip[] Clips = [];
}

public sealed class DynTimerData : DynMeta
{
    public ResTimerClip[] Clips = [];
}

/// <summary>Functions with a time.</summary>
public sealed class ResTimerClip
{
    /// <summary>When they run first.</summary>
    public int DelayMs;

    /// <summary>How often they run from then on. 0: once.</summary>
    public int ItvlMs;

    /// <summary>What runs, on the entity itself.</summary>
    public FunctionRes[] Func;
}
