namespace Vexmoor.Simulation;

/// <summary>The status flags of one entity. Each is counted by holder and on while anybody holds it.</summary>
public sealed class EntityAbnormity
{
    /// <summary>Raised when a flag turns on or off.</summary>
    public Callbacks<Action<EntityAbnormityType, bool>> AbnormityChangeDelg;

    private readonly int[] _counts = new int[(int)EntityAbnormityType.Count];

    public uint Mask { get; private set; }

    public void Add(EntityAbnormityType type)
    {
        if (++_counts[(int)type] != 1)
        {
            return;
        }

        Mask |= 1u << (int)type;
        AbnormityChangeDelg.Invoke(type, true);
    }

    public void Remove(EntityAbnormityType type)
    {
        if (--_counts[(int)type] != 0)
        {
            return;
        }

        Mask &= ~(1u << (int)type);
        AbnormityChangeDelg.Invoke(type, false);
    }

    public void Add(ReadOnlySpan<EntityAbnormityType> types)
    {
        foreach (EntityAbnormityType type in types)
        {
            Add(type);
        }
    }

    public void Remove(ReadOnlySpan<EntityAbnormityType> types)
    {
        foreach (EntityAbnormityType type in types)
        {
            Remove(type);
        }
    }

    public int Get(EntityAbnormityType type) => _counts[(int)type];

    public bool Check(EntityAbnormityType type) => (Mask & (1u << (int)type)) != 0;

    /// <summary>Whether any of the mask's flags is on.</summary>
    public bool Check(EntityAbnormityTypeMask mask) => (Mask & (uint)mask) != 0;

    public bool CheckVisableForSelf() => !Check(EntityAbnormityType.Invisable);

    public bool CheckVisableForEnemy() =>
        CheckVisableForSelf() && (Check(EntityAbnormityType.Expose) || !Check(EntityAbnormityType.Hidden));

    public bool CheckCanMove() => Allows(EntityAbnormityType.ForbidMove);

    public bool CheckCanAttack() => Allows(EntityAbnormityType.ForbidAttack);

    public bool CheckCanSkill() => Allows(EntityAbnormityType.ForbidSkill);

    // What an entity asks before it acts by itself: ignoring control lifts prohibitions, never pauses.
    public bool CheckSelfCanMove() => !Check(EntityAbnormityType.PauseMove) && CheckCanMove();

    public bool CheckSelfCanAttack() => !Check(EntityAbnormityType.PauseAttack) && CheckCanAttack();

    public bool CheckSelfCanSkill() => !Check(EntityAbnormityType.PauseSkill) && CheckCanSkill();

    internal void Reset()
    {
        Array.Clear(_counts);
        Mask = 0;
        AbnormityChangeDelg.Clear();
    }

    private bool Allows(EntityAbnormityType prohibition) => !Check(prohibition) || Check(EntityAbnormityType.IgnoreCtrl);
}
