namespace Vexmoor.Simulation;

public delegate void DamageCallbackFunction(Entity source, ComUnit target, ref AttackInfo info);

public delegate void SufferCallbackFunction(Entity sufferer, Entity attacker, ref AttackInfo info);

public delegate void CureCallbackFunction(Entity source, ComUnit target, uint groupId, long deltaVal, long overVal);

public delegate void RecoverCallbackFunction(ComUnit unit, Entity source, uint groupId, long deltaVal, long overVal);

public delegate void DamageChessmanPlayerCallbackFunction(ComUnit unit, IAvatarView avatar);

public delegate void AttackModifier(ComUnit target, ref AttackInfo info);

public delegate void FindTargetModifier(ComUnit own, ref ComUnit target);

public delegate void UnitBeAttackCallbackFunc(ComUnit unit, ref AttackInfo info);

/// <summary>May take a fixed amount off a hit. The largest blocks are asked first, and the first that says yes counts.</summary>
public interface IAttackBlockModifier
{
    long BlockValue { get; }

    bool CheeckEffect(ComUnit sufferUnit, ref AttackInfo info);
}

/// <summary>May multiply a hit. The largest ratios are asked first, and the first that says yes counts.</summary>
public interface ICritAttackModifier
{
    long DamageRatio { get; }

    bool CheeckEffect(ComUnit target, ref AttackInfo info);
}

/// <summary>May refuse a death.</summary>
public interface IUnitGieProcessor
{
    bool ProcessGoDie(object causer);
}

/// <summary>Holds a unit in <see cref="UnitState.Dying"/> until it changes the state itself.</summary>
public interface IUnitDieProcessor
{
    void OnUnitEnterDeath();

    void OnUnitUpdateDeath();

    void OnUnitExitDeath();
}

/// <summary>Hears that a corpse is gone; false keeps the unit's own end from running.</summary>
public interface IUnitDieEndProcessor
{
    bool OnUnitDieEnd(ComUnit unit);
}
