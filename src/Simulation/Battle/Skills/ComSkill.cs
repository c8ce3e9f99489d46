/*
 * Creates an entity's skills from its record and creation info, updates them each frame and finds
 * them by id or slot number. Each creation goes through Create, which keeps the skill limit.
 * Removal takes a skill out of Skills at once but parks it in _removed, and it is uninitialized at
 * the end of UpdateFrame or in OnUninitialize. Casts and cooldowns come in through the Notify
 * methods, which note the frame and then tell the listeners. OnInitialize has to run before
 * listeners subscribe, since it clears the callbacks.
 */
namespace Vexmoor.Simulation;

/// <summary>Holds and updates the skills of an entity, and offers the active ones through slots.</summary>
[ResMeta(typeof(SkillResMeta))]
[DynMeta(typeof(SkillDynMeta))]
public sealed class ComSkill : ComBase
{
    /// <summary>
    /// Slot numbers from here on mean ExtSlots. The record's slots are capped at MaxSkills, so
    /// their numbers end at 63 at the latest and the two ranges stay apart.
    /// </summary>
    public const int ExtSlotStartIdx = 100;

    /// <summary>Keeps skills that grant skills from going on for ever.</summary>
    public const int MaxSkills = 64;

    public readonly List<SkillSlot> Slots = [];
    public readonly List<SkillSlot> ExtSlots = [];
    public readonly List<Skill> Skills = [];
    public readonly SkillEntityGroup EntityGroup = new();
    public Callbacks<Action<Skill>> SkillCastCallback;
    public Callbacks<Action<Skill>> SkillCooldownCallback;
    public Callbacks<Action<Skill>> SkillAddCallback;
    public Callbacks<Action<Skill>> SkillRemoveCallback;

    // Listeners remove skills in the middle of their hooks, so these are taken apart only at the end of an update.
    private readonly List<Skill> _removed = [];

    public Skill? ActiveSkill { get; set; }

    /// <summary>
    /// The frame of the latest reported cast or cooldown; 0 after initialization and after
    /// ResetNormalSkills.
    /// </summary>
    public int LastSkillCdFrame { get; private set; }

    public override void Warmup(object resMeta, uint skinId)
    {
        if (resMeta is not SkillResMeta meta)
        {
            return;
        }

        foreach (uint id in meta.PassiveSkills.Concat(meta.ActiveSkills).Concat(meta.ExtraSkill))
        {
            Warmupper.WarmupSkill(id, skinId);
        }
    }

    public override void UpdateFrame()
    {
        // Counts by index because an update may add or remove skills, which would make a foreach
        // throw. A skill added meanwhile goes to the end of the list and is updated in this same
        // pass.
        for (int i = 0; i < Skills.Count; i++)
        {
            Skills[i].Update();
        }

        DestroyRemoved();
    }

    /// <summary>The new skill has no slot. None when the id names no skill.</summary>
    public Skill? AddSkill(uint skillId, bool useSkin)
    {
        // Also null when the skill limit is reached. Create itself raises no callback, so skills
        // made straight from the record are not announced.
        Skill skill = Create(skillId, useSkin);
        if (skill != null)
        {
            SkillAddCallback.Invoke(skill);
        }

        return skill;
    }

    /// <summary>Adds a skill; an active one gets an extra slot.</summary>
    public Skill? AddExtSkill(uint skillId, bool useSkin)
    {
        Skill skill = AddSkill(skillId, useSkin);
        if (skill is not { IsActiveSkill: true })
        {
            return skill;
        }

        // Takes the first extra slot without a default skill before making another. With three
        // extra slots, all filled, the new one gets number 103.
        SkillSlot slot = ExtSlots.Find(static candidate => candidate.DefaultSkill == null);
        if (slot == null)
        {
            ExtSlots.Add(slot = SkillSlot.Alloc(ExtSlotStartIdx + ExtSlots.Count));
        }

        slot.SetDefault(skill);
        return skill;
    }

    public void RemoveSkill(Skill skill)
    {
        if (!Skills.Remove(skill))
        {
            return;
        }

        _removed.Add(skill);
        // The skill has already left Skills here, so a listener that removes it again changes
        // nothing.
        SkillRemoveCallback.Invoke(skill);
    }

    public void RemoveSkill(uint id) => RemoveSkill(Skills.Find(skill => skill.Res.ResId == id));

    /// <summary>Adds a skill in place of the one with the same base id, whose charges and slot it takes over.</summary>
    public void ChangeSkill(uint skillId)
    {
        // The new skill is added first, so when creation fails, for instance at the limit, the old
        // one stays. When no other skill shares the base id, the new one is kept without a slot.
        Skill added = AddSkill(skillId, true);
        Skill old = added == null ? null : Skills.Find(skill => skill != added && skill.Res.BaseId == added.Res.BaseId);
        if (old == null)
        {
            return;
        }

        added.SetStoreState(old.CurStoreCount, old.StoreRatio);
        old.Slot?.InternalChange(old, added);
        RemoveSkill(old);
    }

    public SkillSlot? GetSlot(int idx)
    {
        // The cast turns negative numbers into huge ones, so one comparison checks both ends. With
        // two extra slots, 101 gives ExtSlots[1], while 102 gives null, and so does 99 when Slots
        // is shorter than that.
        if ((uint)idx < Slots.Count)
        {
            return Slots[idx];
        }

        return (uint)(idx - ExtSlotStartIdx) < ExtSlots.Count ? ExtSlots[idx - ExtSlotStartIdx] : null;
    }

    public Skill? GetSkillBySlot(int idx) => GetSlot(idx)?.Skill;

    /// <summary>The first skill with this id or icon id.</summary>
    public Skill? GetSkillById(uint id)
    {
        foreach (Skill skill in Skills)
        {
            if (skill.Res.ResId == id || skill.Res.IconId == id)
            {
                return skill;
            }
        }
        return null;
    }

    public Skill? GetSkillByBaseId(uint id) => GetSkillById(id);

    public void SetSlotDefault(int slotIdx, Skill skill) => GetSlot(slotIdx)?.SetDefault(skill);

    public void ReplaceSkill(int slotIdx, Skill skill, int priority) => GetSlot(slotIdx)?.Replace(skill, priority);

    public void RevertSkill(int slotIdx, Skill skill, int priority) => GetSlot(slotIdx)?.Revert(skill, priority);

    public Skill? RevertSkill(int slotIdx, uint skillResId, int priority) => GetSlot(slotIdx)?.Revert(skillResId, priority);

    /// <summary>
    /// Asks the skills in list order and stops at the first that casts, so at most one success
    /// comes from a call.
    /// </summary>
    public bool TryCastSkill() => Skills.Exists(static skill => skill.TryCastSkill());

    public void ResetNormalSkills()
    {
        LastSkillCdFrame = 0;
        for (int i = 0; i < Skills.Count; i++)
        {
            if (Skills[i].IsActiveSkill && !Skills[i].Res.Has(SkillFlag.InitCd))
            {
                Skills[i].ResetState(false);
            }
        }
    }

    internal void NotifySkillUseSkill(Skill skill)
    {
        LastSkillCdFrame = BattleArea.CurrentFrame;
        SkillCastCallback.Invoke(skill);
    }

    internal void NotifySkillCooldown(Skill skill)
    {
        LastSkillCdFrame = BattleArea.CurrentFrame;
        SkillCooldownCallback.Invoke(skill);
    }

    /// <summary>
    /// Entity.Skill is set before any skill is made, so code that runs during their creation can
    /// already reach this component.
    /// </summary>
    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        Entity.Skill = this;
        LastSkillCdFrame = 0;
        SkillCastCallback.Clear();
        SkillCooldownCallback.Clear();
        SkillAddCallback.Clear();
        SkillRemoveCallback.Clear();

        SkillDynMeta extra = createInfo.GetMeta<SkillDynMeta>();
        if (resMeta is SkillResMeta meta)
        {
            CreateFromRecord(meta, extra is { ForbidActiveSkill: true });
        }

        if (extra != null)
        {
            CreateExtra(extra);
        }
    }

    protected override void OnUninitialize()
    {
        ObjectPool<SkillSlot>.DefaultRecycleList(ExtSlots);
        ObjectPool<SkillSlot>.DefaultRecycleList(Slots);
        DestroyRemoved();
        // Takes the skills down one by one from the end. One that is removed by another's teardown
        // lands in _removed and is handled in the same round. SkillRemoveCallback is not raised
        // here.
        while (Skills.Count > 0)
        {
            _removed.Add(Skills[^1]);
            Skills.RemoveAt(Skills.Count - 1);
            DestroyRemoved();
        }

        ActiveSkill = null;
        EntityGroup.DestroyAll();
        Entity.Skill = null;
    }

    protected override void OnEnable() => StartFrameUpdate(FrameUpdatePriority.Common);

    protected override void OnDisable() => StopFrameUpdate();

    /// <summary>
    /// With passiveOnly the slots are still made, so that CreateExtra can fill them.
    /// </summary>
    private void CreateFromRecord(SkillResMeta meta, bool passiveOnly)
    {
        for (int i = 0; i < Math.Min(meta.SlotCnt, MaxSkills); i++)
        {
            Slots.Add(SkillSlot.Alloc(i));
        }

        foreach (uint id in meta.PassiveSkills)
        {
            Create(id, true);
        }

        if (passiveOnly)
        {
            return;
        }

        for (int i = 0; i < meta.ActiveSkills.Count; i++)
        {
            // The position in the list is the slot number. With two slots and three active skills,
            // the third exists but has no slot.
            SetSlotDefault(i, Create(meta.ActiveSkills[i], true));
        }

        foreach (uint id in meta.ExtraSkill)
        {
            Create(id, true);
        }
    }

    private void CreateExtra(SkillDynMeta extra)
    {
        foreach (SkillDynItem item in extra.Skills ?? [])
        {
            if (item.SkillId == 0 || Create(item.SkillId, true) is not { } skill)
            {
                continue;
            }

            SetSlotDefault(item.SlotIdx, skill);
            skill.InitStoreRatio(item.StoreRatio);
        }

        // The last ordinary slot is taken as the ultimate's. This runs after the loop above, so
        // the ratio goes to the skill that finally holds that slot.
        if (extra.UltimateSkillEnergyRatio > 0 && Slots.Count > 0)
        {
            Slots[^1].DefaultSkill?.InitStoreRatio(extra.UltimateSkillEnergyRatio);
        }

        foreach (uint id in extra.ExtSkills ?? [])
        {
            AddSkill(id, true);
        }
    }

    private Skill? Create(uint skillId, bool useSkin)
    {
        // Removed skills count until they are destroyed, so adding and removing by turns within
        // one update cannot pass the limit: 60 held and 4 removed already refuse the next.
        if (Skills.Count + _removed.Count >= MaxSkills)
        {
            BattleArea.ReportLimit($"entity {Entity.ResID} got skill {skillId} while it had {MaxSkills} already");
            return null;
        }

        Skill skill = SkillManager.CreateSkill(Entity, skillId, useSkin);
        if (skill != null)
        {
            Skills.Add(skill);
        }

        return skill;
    }

    private void DestroyRemoved()
    {
        // Count is read again at each step, so skills removed during an Uninitialize are still
        // handled before the list is cleared.
        for (int i = 0; i < _removed.Count; i++)
        {
            _removed[i].Uninitialize();
        }

        _removed.Clear();
    }
}
