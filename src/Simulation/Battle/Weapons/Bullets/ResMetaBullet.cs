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
    DontDestroyOnHit = 1,
    OnlyHitTarget = 8,
}

/// <summary>What the records of all bullet kinds share.</summary>
public class ResMetaBullet
{
    /// <summary>Who may be hit, seen from the bullet.</summary>
    public TargetFilterRes[] TgtFilter = [];
    public BulletFlag Flags;

    /// <summary>Cells per second.</summary>
    [FixedNumber] public long MoveSpeed;
    public uint DmgGroupId;
    public DamageType DmgType = DamageType.Physical;
    public AttackFlag AtkFlag = AttackFlag.CanBlock | AttackFlag.CanCrit | AttackFlag.CanDodge;
    public FunctionRes[] HitFunctions = [];
    public PlayEffectConfig HitEffect = new() { AttachPos = EffectAttachPos.Body };

    /// <summary>Turn the hit effect the way the bullet flew.</summary>
    public bool IsMatchAtkDir;
    public FunctionRes[] DestroyFunctions = [];
    public PlayEffectConfig DestroyEffect = new() { AttachPos = EffectAttachPos.Foot };

    public virtual BulletType BulletType => BulletType.None;

    public bool CheckFlag(BulletFlag flag) => (Flags & flag) != 0;
}
