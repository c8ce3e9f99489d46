namespace Vexmoor.Simulation;

/// <summary>What a trigger does when its event comes, and how often.</summary>
public interface ITriggerMeta
{
    TriggerSettings Settings { get; }
}

public readonly record struct TriggerSettings(TargetFilterRes[] Filter, FunctionRes[] Fns, uint SeqId, long Prob, bool FakeRand, int Cnt);

/// <summary>An action that answers an event of its owner, by chance, with functions and a sequence.</summary>
public abstract class TriggerAction<TMeta> : UnitHookAction<TMeta>
    where TMeta : class, ITriggerMeta, new()
{
    private PseudoRandomChance _chance;

    protected sealed override int UseLimit => Meta.Settings.Cnt;

    protected sealed override void Warmup(TMeta meta, uint skinId)
    {
        Warmupper.WarmupFunction(meta.Settings.Fns, skinId);
        Warmupper.WarmupFunctionSeq(meta.Settings.SeqId, skinId);
    }

    protected override void Hook(ComUnit unit) => _chance = new PseudoRandomChance(Meta.Settings.Prob);

    /// <summary>The sequence finds the owner in entity slot 0 and the three given entities behind it.</summary>
    protected void Trigger(Entity target, Entity slot1, Entity slot2 = null, Entity slot3 = null, long? damage = null)
    {
        TriggerSettings settings = Meta.Settings;
        if (!Passes(settings.Filter, Owner, target) || !Roll(settings))
        {
            return;
        }

        uint version = VersionId;
        Function.ExecFunction(settings.Fns, Area, Owner, target);
        if (version == VersionId && settings.SeqId != 0)
        {
            var param = FsParam.Allocate(Owner, slot1);
            param.SetEntity(2, slot2);
            param.SetEntity(3, slot3);
            if (damage is { } dealt)
            {
                param.SetLong(0, dealt);
            }

            Area.FuncSeqMgr.ExecFunctionSeq(settings.SeqId, param, Owner.SkinId);
        }

        if (version == VersionId)
        {
            CountUse();
        }
    }

    private bool Roll(in TriggerSettings settings) =>
        settings.Prob >= FixedMath.One || (settings.FakeRand ? _chance.Roll(Area.Random) : Area.Random.Roll(settings.Prob));
}
