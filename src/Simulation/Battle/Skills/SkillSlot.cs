/*
 * Decides which skill a unit casts from one place and tells listeners when that changes.
 * SetDefault, Replace, Revert and InternalChange edit the default or the replacements, then call
 * RefreshSlot, which works out the top skill. They also keep each skill's Slot reference in step.
 */
namespace Vexmoor.Simulation;

/// <summary>A place from which a unit casts: its default skill, unless a replacement lies on top.</summary>
public sealed class SkillSlot
{
    public Callbacks<Action<Skill>> SkillChangeCallback;

    private readonly Replacements<Skill> _replacements = new();

    public int SlotIdx { get; private set; }

    public Skill? Skill { get; private set; }

    public Skill? DefaultSkill { get; private set; }

    public void SetDefault(Skill skill)
    {
        if (skill == DefaultSkill)
        {
            return;
        }

        DefaultSkill?.Slot = null;
        DefaultSkill = skill;
        // Listeners run inside this call, before the new skill's Slot is set below.
        RefreshSlot();
        skill?.Slot = this;
    }

    /// <summary>No skill empties the slot while that entry is on top.</summary>
    public void Replace(Skill skill, int priority)
    {
        _replacements.Add(skill, priority);
        RefreshSlot();
        skill?.Slot = this;
    }

    public void Revert(Skill skill, int priority)
    {
        _replacements.Remove(skill, priority);
        RefreshSlot();
        skill?.Slot = null;
    }

    /// <summary>Takes out the replacement with this id or base id and returns it; id 0 names an empty entry.</summary>
    public Skill? Revert(uint skillId, int priority)
    {
        for (int i = 0; i < _replacements.Count; i++)
        {
            (Skill skill, int entryPriority) = _replacements[i];
            // A skill with id 1200 and base id 1100 is found by either number. The loop returns
            // right after the removal, so the changed list is not walked further.
            if (entryPriority == priority && (skill == null ? skillId == 0 : skill.Res.ResId == skillId || skill.Res.BaseId == skillId))
            {
                Revert(skill, priority);
                return skill;
            }
        }
        return null;
    }

    /// <summary>
    /// Swaps a skill wherever it stands, as replacement or default; neither argument may be null.
    /// </summary>
    public void InternalChange(Skill oldSkill, Skill newSkill)
    {
        _replacements.Exchange(oldSkill, newSkill);
        if (DefaultSkill == oldSkill)
        {
            DefaultSkill = newSkill;
        }

        RefreshSlot();
        oldSkill.Slot = null;
        newSkill.Slot = this;
    }

    /// <summary>
    /// Pooled slots can carry old contents, so everything is reset here.
    /// </summary>
    internal static SkillSlot Alloc(int index)
    {
        SkillSlot slot = ObjectPool<SkillSlot>.DefaultAlloc();
        slot.SlotIdx = index;
        slot.Skill = null;
        slot.DefaultSkill = null;
        slot.SkillChangeCallback.Clear();
        slot._replacements.Clear();
        return slot;
    }

    private void RefreshSlot()
    {
        Skill top = _replacements.TopOr(DefaultSkill);
        // A new default beneath a replacement leaves the top as it was, so listeners hear nothing.
        if (top == Skill)
        {
            return;
        }

        Skill = top;
        SkillChangeCallback.Invoke(top);
    }
}
