namespace Vexmoor.Simulation;

public sealed class SkillAreaFunctionMeta : InstantSkillMeta
{
    /// <summary>The most targets, chosen at random; 0 takes all.</summary>
    public int MaxTgtCnt;

    /// <summary>Leave out units that cannot be selected.</summary>
    public bool CheckSelection = true;

    /// <summary>What a unit must pass, seen from the caster.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>What is done to the caster afterwards.</summary>
    public FunctionRes[] SelfFn = [];
}

/// <summary>Runs functions on the units around the caster, then others on the caster.</summary>
[ResMeta(typeof(SkillAreaFunctionMeta))]
public sealed class SkillAreaFunction : InstantSkill<SkillAreaFunctionMeta>
{
    private readonly List<Entity> _candidates = new(capacity: 16);

    public override void WarmupSkillRes(SkillRes res, uint skinId)
    {
        base.WarmupSkillRes(res, skinId);
        Warmupper.WarmupFunction(((SkillAreaFunctionMeta)res.Meta).SelfFn, skinId);
    }

    protected override void EnterUsing()
    {
        _candidates.Clear();
        long radius = CastDistance;
        for (int i = 0; i < BattleArea.UnitList.Count; i++)
        {
            Entity unit = BattleArea.UnitList[i].Entity;
            if (!NearbyUnits.Qualifies(Entity, unit, radius, Meta.CheckSelection, Meta.Filter))
            {
                continue;
            }

            if (Meta.MaxTgtCnt > 0)
            {
                _candidates.Add(unit);
            }
            else
            {
                ApplyTo(unit);
            }
        }

        if (_candidates.Count > Meta.MaxTgtCnt)
        {
            NearbyUnits.Shuffle(_candidates, Meta.MaxTgtCnt, BattleArea.Random);
        }

        for (int i = 0; i < Math.Min(_candidates.Count, Meta.MaxTgtCnt); i++)
        {
            ApplyTo(_candidates[i]);
        }

        Function.ExecFunction(Meta.SelfFn, BattleArea, Entity, Entity);
        BeginCoolDown();
    }
}
