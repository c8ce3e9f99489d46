namespace Vexmoor.Simulation;

/// <summary>What happens after each melee hit while a trigger is registered.</summary>
public sealed class AttackTriggerRes
{
    /// <summary>What the attacker does to the victim.</summary>
    public FunctionRes[] Fns = [];

    /// <summary>
    /// A sequence that gets the trigger's owner, the attacker and the victim in entity slots 0 to 2, and the damage in number slot 0.
    /// </summary>
    [ResId(typeof(FunctionSeqRes))] public uint SeqId;
}

/// <summary>A trigger registered with a weapon component.</summary>
public readonly record struct AttackTriger(uint Id, PoolObjectHandle<Entity> Owner, AttackTriggerRes Res)
{
    public void Process(Entity atker, Entity target, long damage)
    {
        Function.ExecFunction(Res.Fns, target.BattleArea, atker, target);
        if (Res.SeqId == 0)
        {
            return;
        }

        var param = FsParam.Allocate();
        param.SetEntity(0, Owner.Value);
        param.SetEntity(1, atker);
        param.SetEntity(2, target);
        param.SetLong(0, damage);
        target.BattleArea.FuncSeqMgr.ExecFunctionSeq(Res.SeqId, param, Owner.Value?.SkinId ?? 0);
    }
}
