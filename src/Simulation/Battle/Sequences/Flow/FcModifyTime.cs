namespace Vexmoor.Simulation;

public enum ModifyTimeType
{
    Custom,
    ToClipStart,
    ToClipEnd,
    ToSequenceStart,
}

public sealed class FcModifyTimeMeta : FunctionClipTickMeta
{
    public ModifyTimeType Type;

    /// <summary>The custom jump, in milliseconds.</summary>
    public FsIntParam Time = new(1000);
}

/// <summary>Makes the sequence's logic time jump.</summary>
[ResMeta(typeof(FcModifyTimeMeta))]
public sealed class FcModifyTime : FunctionClipTick<FcModifyTimeMeta>
{
    public override void OnTick() => Sequnece.ModifyTime(Meta.Type switch
    {
        ModifyTimeType.Custom => Meta.Time.GetInt(Param),
        ModifyTimeType.ToClipStart => -CurrentTimeMs,
        ModifyTimeType.ToClipEnd => DurationMs - CurrentTimeMs,
        ModifyTimeType.ToSequenceStart => -Sequnece.CurrentLogicTimeMs,
        _ => 0,
    });
}
