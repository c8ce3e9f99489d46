namespace Vexmoor.Simulation;

/// <summary>A skill whose effect can be set off without a cast.</summary>
public interface ITriggerableSkill
{
    void Trigger(int cnt);
}

public sealed class SkillFunctionSeqMeta
{
    /// <summary>The sequence.</summary>
    [ResId(typeof(FunctionSeqRes))] public uint FcId;

    /// <summary>How far the skill reaches, in cells; 0 is everywhere. The sequence finds it in number slot 0.</summary>
    [FixedNumber] public long Distance;

    /// <summary>A radius for the sequence, in number slot 1.</summary>
    [FixedNumber] public long Radius;

    /// <summary>An angle for the sequence, in number slot 2.</summary>
    [FixedRad] public long Angle;

    /// <summary>A height for the sequence, in number slot 3.</summary>
    [FixedNumber] public long Height;

    /// <summary>A count for the sequence, in number slot 4.</summary>
    public int CastCnt = 1;

    /// <summary>The sequence stops when the caster dies.</summary>
    public bool StopOnDeath = true;

    /// <summary>The caster does nothing else while the sequence runs.</summary>
    public bool PauseOperation = true;

    /// <summary>Further numbers for the sequence, from number slot 5 on.</summary>
    [FixedNumber] public long[] ExtParam = [];
}

/// <summary>
/// Runs a sequence and stays in use as long as it does. The sequence gets caster and target in entity slots 0 and 1, the skill in
/// object slot 0, and in the number slots distance, radius, angle, height, count and, from slot 5 on, the further values.
/// </summary>
[ResMeta(typeof(SkillFunctionSeqMeta))]
public sealed class SkillFunctionSeq : Skill, ITriggerableSkill
{
    private SkillFunctionSeqMeta _meta;
    private PoolObjectHandle<FunctionSeq> _seq;

    public override bool IsActiveSkill => true;

    public override void WarmupSkillRes(SkillRes res, uint skinId)
    {
        Warmupper.WarmupFunctionSeq(((SkillFunctionSeqMeta)res.Meta).FcId, skinId);
    }

    public void Trigger(int cnt) => StartSequence();

    /// <summary>Lets the sequence play on when the skill leaves its use.</summary>
    public void DetachFuncionSeq() => _seq = default;

    protected override void OnInitialize()
    {
        _meta = (SkillFunctionSeqMeta)Res.Meta;
        SetBase(SkillAttrType.CastDistance, _meta.Distance);
        SetBase(SkillAttrType.CastRadius, _meta.Radius);
        SetBase(SkillAttrType.CastCount, _meta.CastCnt);
        SetBase(SkillAttrType.CastHeight, _meta.Height);
        SetBase(SkillAttrType.CastAngle, _meta.Angle);
    }

    protected override void EnterUsing()
    {
        if (_meta.PauseOperation)
        {
            PauseOwner(true);
        }

        // A clip at the very start may already have sent the skill into its cooldown; the sequence is then on its own.
        FunctionSeq sequence = StartSequence();
        if (State == SkillState.Using)
        {
            _seq = sequence;
        }
    }

    protected override void UpdateUsing()
    {
        if (_seq.Value is not { Running: true } || (_meta.StopOnDeath && !ReadyForUse))
        {
            BeginCoolDown();
        }
    }

    protected override void ExitUsing()
    {
        _seq.Value?.Stop();
        DetachFuncionSeq();
        if (_meta.PauseOperation)
        {
            PauseOwner(false);
        }
    }

    private FunctionSeq? StartSequence()
    {
        var param = FsParam.Allocate();
        param.SetEntity(0, Entity);
        param.SetEntity(1, TargetEntity);
        param.SetObject(0, this);
        int slot = 0;
        foreach (long value in (ReadOnlySpan<long>)[CastDistance, CastRadius, CastAngle, CastHeight, CastCount])
        {
            param.SetLong(slot++, value);
        }

        foreach (long value in _meta.ExtParam)
        {
            param.SetLong(slot++, value);
        }

        return BattleArea.FuncSeqMgr.ExecFunctionSeq(_meta.FcId, param, SkinId);
    }
}
