/*
 * Starting the buff action picks one skill, applies the Modifies entries to it and subscribes to
 * skill removal; stopping applies the same entries with undo set. Between the two, _skill holds
 * the changed skill, and null means there is nothing to undo. A skill removed earlier is only
 * forgotten, so stopping then leaves it alone.
 */
namespace Vexmoor.Simulation;

public sealed class BaSkillModifyMeta
{
    /// <summary>The skill. Left out: the one in <see cref="Slot"/>.</summary>
    [ResId(typeof(SkillRes))] public uint SkillId;

    /// <summary>The skill's slot, counted from 0.</summary>
    public int Slot;

    /// <summary>What changes.</summary>
    public SkillAttrModifyInfo[] Modifies = [];
}

/// <summary>Changes attributes of one of the owner's skills.</summary>
[ResMeta(typeof(BaSkillModifyMeta))]
public sealed class BaSkillModify : BuffAction<BaSkillModifyMeta>
{
    private readonly Action<Skill> _onSkillRemoved;
    private Skill _skill;

    public BaSkillModify() => _onSkillRemoved = OnSkillRemoved;

    protected override void Warmup(BaSkillModifyMeta meta, uint skinId) => Warmupper.WarmupSkill(meta.SkillId, skinId);

    protected override void OnStart()
    {
        // A SkillId other than 0 wins over Slot: with SkillId 0 and Slot 2, the skill in slot 2 is
        // taken.
        _skill = Meta.SkillId != 0 ? Owner.Skill?.GetSkillByBaseId(Meta.SkillId) : Owner.Skill?.GetSkillBySlot(Meta.Slot);
        if (_skill != null)
        {
            Change(undo: false);
            Owner.Skill.SkillRemoveCallback += _onSkillRemoved;
        }
    }

    protected override void OnStop()
    {
        if (_skill != null)
        {
            Change(undo: true);
            // Must follow the undo, because Forget clears the _skill that Change works on.
            Forget();
        }
    }

    private void Change(bool undo)
    {
        foreach (SkillAttrModifyInfo modify in Meta.Modifies)
        {
            _skill.ChangeAttr(modify.Attr, modify.Mt, modify.ChgVal, undo);
        }
    }

    private void OnSkillRemoved(Skill skill)
    {
        if (skill == _skill)
        {
            Forget();
        }
    }

    private void Forget()
    {
        _skill = null;
        if (Owner.Skill is { } skills)
        {
            skills.SkillRemoveCallback -= _onSkillRemoved;
        }
    }
}
