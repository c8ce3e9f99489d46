namespace Vexmoor.Simulation;

public enum ModifyTimeType
{
    /// <summary>By the time that is written.</summary>
    Custom,

    /// <summary>Back to the start of this clip.</summary>
    ToClipStart,

    /// <summary>On to the end of this clip.</summary>
    ToClipEnd,

    /// <summary>Back to the start of the sequence.</summary>
    ToSequenceStart,
}

public sealed class FcModifyTimeMeta : FunctionClipTickMeta
{
    /// <summary>Where it jumps: by <see cref="Time"/>, or to the start or end of this clip or the start of the sequence.</summary>
    public ModifyTimeType Type;

    /// <summary>How far it jumps for Custom, in milliseconds; less than 0 is back.</summary>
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
