namespace Vexmoor.Simulation;

public sealed class FcAddBuffTickMeta : FunctionClipTickMeta
{
    /// <summary>The slot of whoever gives it.</summary>
    public FsParamIndex Source;

    /// <summary>The first receiver's slot.</summary>
    public FsParamIndex Target = FsParamIndex.Param1;

    /// <summary>How many receivers.</summary>
    public FsIntParam Cnt = new(1);

    /// <summary>The buff.</summary>
    [ResId(typeof(BuffRes))] public uint BuffResId;

    /// <summary>Raise the buff's level in place of adding it.</summary>
    public bool IncLvl;

    /// <summary>The level at which it is given, from 1 on.</summary>
    public int Level = 1;

    /// <summary>How long the buff lasts. None: as long as its level says. Below 1 nothing is given.</summary>
    public FsIntParam TimeMs = new() { Type = IntParamType.None };
}

/// <summary>Gives a run of entities a buff that lives its own life.</summary>
[ResMeta(typeof(FcAddBuffTickMeta))]
public sealed class FcAddBuffTick : FunctionClipTick<FcAddBuffTickMeta>
{
    public override void OnTick()
    {
        Entity source = Param.GetEntity(Meta.Source);
        int count = source == null ? 0 : Count(Meta.Cnt);
        for (int i = 0; i < count; i++)
        {
            BuffContainer buffs = Param.GetEntity(Meta.Target + i)?.Buff;
            int timeMs = Meta.TimeMs.GetInt(Param);
            if (Meta.IncLvl)
            {
                buffs?.IncBuffLevel(Meta.BuffResId, Sequnece.SkinId, source);
            }
            else if (timeMs >= 1 || Meta.TimeMs.Type == IntParamType.None)
            {
                buffs?.AddBuff(Meta.BuffResId, Sequnece.SkinId, source, Meta.Level, timeMs);
            }
        }
    }

    protected override void Warmup(FcAddBuffTickMeta meta, uint skinId) => Warmupper.WarmupBuff(meta.BuffResId, skinId);
}
