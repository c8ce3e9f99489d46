namespace Vexmoor.Simulation;

/// <summary>One way of striking; a weapon plays its tricks in turn.</summary>
public sealed class WeaponMeleeTrickInfo
{
    /// <summary>What is seen and heard on the attacker as the blow lands.</summary>
    public PlayEffectConfig AtkEffect = new() { AttachPos = EffectAttachPos.Hand1 };

    /// <summary>What is seen and heard on the target, unless it dodged.</summary>
    public PlayEffectConfig HitEffect = new() { AttachPos = EffectAttachPos.Body };

    /// <summary>The share of the attack's time after which the blow lands.</summary>
    [FixedNumber] public long AtkTimeRatio;

    /// <summary>A number of your own by which buffs tell this damage from other.</summary>
    public uint DmgGroupId;

    /// <summary>What kind of attack it counts as.</summary>
    public AttackType AtkType = AttackType.Melee;

    /// <summary>What lowers it: armour, magic resistance, or for <see cref="DamageType.Real"/> neither.</summary>
    public DamageType DmgType = DamageType.Physical;

    /// <summary>Whether it can be dodged, blocked or critical.</summary>
    public AttackFlag AtkFlag = AttackFlag.CanBlock | AttackFlag.CanCrit | AttackFlag.CanDodge;

    /// <summary>What the attacker does to the target, unless it dodged.</summary>
    public FunctionRes[] AtkFuncs = [];
}

public sealed class WeaponMeleeMeta
{
    /// <summary>The ways of striking, one to five.</summary>
    public WeaponMeleeTrickInfo[] Tricks = [];
}

/// <summary>Strikes its target directly.</summary>
[ResMeta(typeof(WeaponMeleeMeta))]
public sealed class WeaponMelee : Weapon
{
    private const int UsualBlowsInView = 20;

    public override int TrickCount => Tricks(Res).Length;

    protected override long TriggerRatio => Tricks(Res)[CurrentTrickIndex].AtkTimeRatio;

    protected override void WarmupTricks(WeaponRes res, uint skinId)
    {
        foreach (WeaponMeleeTrickInfo trick in Tricks(res))
        {
            trick.AtkEffect?.Warmup(skinId, UsualBlowsInView);
            trick.HitEffect?.Warmup(skinId, UsualBlowsInView);
            Warmupper.WarmupFunction(trick.AtkFuncs, skinId);
        }
    }

    protected override void OnTriggerAttack(ComUnit target)
    {
        WeaponMeleeTrickInfo trick = Tricks(Res)[CurrentTrickIndex];
        var hit = new AttackInfo
        {
            GroupId = trick.DmgGroupId,
            AtkType = trick.AtkType,
            DmgType = trick.DmgType,
            AtkFlag = trick.AtkFlag,
            Attacker = Entity,
            AttackPoint = GenerateAttackPoint(),
        };
        if (target.BeAttack(ref hit))
        {
            List<AttackTriger> triggers = Entity.WeaponCtrl.AtkTriggers;
            for (int i = 0; i < triggers.Count; i++)
            {
                triggers[i].Process(Entity, target.Entity, hit.Damage);
            }

            Function.ExecFunction(trick.AtkFuncs, BattleArea, Entity, target.Entity);
            target.Entity.ShowEffect(trick.HitEffect);
        }
        Entity.ShowEffect(trick.AtkEffect);
    }

    private static WeaponMeleeTrickInfo[] Tricks(WeaponRes res) => ((WeaponMeleeMeta)res.Meta).Tricks;
}
