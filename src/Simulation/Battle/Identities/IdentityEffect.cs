namespace Vexmoor.Simulation;

/// <summary>The moments at which an identity effect acts.</summary>
[Flags]
public enum IdentityEffectMask
{
    Battle = 1,
    Counter = 2,
    Assemble = 4,
    ChessmanPlayer = 8,
}

/// <summary>What a level of a synergy does. Every operation gets the identity's id and the level's record.</summary>
[TypeRegister(typeof(IdentityEffect), true)]
public abstract class IdentityEffect
{
    public abstract IdentityEffectMask EffectMask { get; }

    public virtual void Warmup(IdentityEffectRes res)
    {
    }

    public virtual void ApplyOnCalcIdentityCount(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
    }

    public virtual void ApplyOnCalcIdentityCount(uint id, IdentityEffectRes res, List<IdentityBattleData> identities)
    {
    }

    public virtual void ApplyOnBattleStart(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
    }

    public virtual void ApplyOnChessPlayer(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
    }

    public virtual void ModifyAssembleSourceCnt(uint id, IdentityEffectRes res, uint camp, ChessmanCardRes card, ref int needCnt)
    {
    }

    public virtual void ModifyPlayerDamage(uint id, IdentityEffectRes res, ref int decHp)
    {
    }

    /// <summary>Called for an inactive level at every recount, so it must be safe to repeat.</summary>
    public virtual void RemoveIdentityEffect(uint id, IdentityEffectRes res, BattleArea area, uint camp)
    {
    }
}
