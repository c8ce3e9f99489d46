namespace Vexmoor.Simulation;

/// <summary>The part of a record that says which hits it is about.</summary>
public abstract class AttackMatchMeta
{
    /// <summary>Only hits with this <see cref="FnDamageMeta.GroupId"/>. 0: any.</summary>
    public uint GroupId;

    /// <summary>The kinds of attack that count.</summary>
    public AttackType AtkType = AttackType.All;

    /// <summary>The kinds of damage that count.</summary>
    public DamageType DmgType = DamageType.All;

    /// <summary>The other one must pass all of these.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>A group, when one is named, decides alone.</summary>
    public bool MatchesGroupOrTypes(in AttackInfo info) => GroupId != 0 ? GroupId == info.GroupId : info.IsOfType(AtkType, DmgType);

    public bool MatchesGroupAndTypes(in AttackInfo info) => (GroupId == 0 || GroupId == info.GroupId) && info.IsOfType(AtkType, DmgType);
}
