namespace Vexmoor.Simulation;

/// <summary>Which launch data a bullet expects.</summary>
public enum BulletType
{
    None,
    Unit,
    Direction,
    Pos,
}

[Flags]
public enum BulletFlag
{
    /// <summary>A bullet that flies straight goes on after a hit.</summary>
    DontDestroyOnHit = 1,

    /// <summary>No bullet reads it.</summary>
    OnlyHitTarget = 8,
}

/// <summary>What the records of all bullet kinds share.</summary>
public class ResMetaBullet
{
    /// <summary>Who may be hit, seen from the bullet.</summary>
    public TargetFilterRes[] TgtFilter = [];

    /// <summary>Exceptions to how bullets usually work.</summary>
    public BulletFlag Flags;

    /// <summary>Its speed, in cells a second.</summary>
    [FixedNumber] public long MoveSpeed;

    /// <summary>A number of your own by which buffs tell its damage from other.</summary>
    public uint DmgGroupId;

    /// <summary>What lowers its damage: armour, magic resistance, or for <see cref="DamageType.Real"/> neither.</summary>
    public DamageType DmgType = DamageType.Physical;

    /// <summary>Whether its hit can be dodged, blocked or critical.</summary>
    public AttackFlag AtkFlag = AttackFlag.CanBlock | AttackFlag.CanCrit | AttackFlag.CanDodge;

    /// <summary>What the bullet does to a unit that it hits.</summary>
    public FunctionRes[] HitFunctions = [];

    /// <summary>What is seen and heard on that unit.</summary>
    public PlayEffectConfig HitEffect = new() { AttachPos = EffectAttachPos.Body };

    /// <summary>Whether the hit effect is turned the way the bullet flew.</summary>
    public bool IsMatchAtkDir;

    /// <summary>What it does when it ends, to the unit that it reached, if any.</summary>
    public FunctionRes[] DestroyFunctions = [];

    /// <summary>What is seen and heard where it ends.</summary>
    public PlayEffectConfig DestroyEffect = new() { AttachPos = EffectAttachPos.Foot };

    public virtual BulletType BulletType => BulletType.None;

    public bool CheckFlag(BulletFlag flag) => (Flags & flag) != 0;
}
