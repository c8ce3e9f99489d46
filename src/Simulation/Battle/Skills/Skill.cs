/*
 * Drives one skill through its states, from cooldown and ready over the wind-up to use and back.
 * Initialize binds the object to an entity and a record and must come before anything else, since
 * nearly every member reads them. Update then runs the hook of the current state, and ChangeState
 * runs the exit steps of the old state before the enter steps of the new one. Use pays charge and
 * mana, then calls EnterUsing, which ExitUsing later undoes. Uninitialize leaves the state,
 * releases the owner and retires the object to the area's pool.
 */
namespace Vexmoor.Simulation;

public enum SkillState
{
    Invalid,
    Cooldown,
    Ready,
    PreCast,
    Charge,
    Using,
}

/// <summary>One ability of a unit. This is the state machine that all kinds share; a kind says what happens while it is in use.</summary>
[TypeRegister(typeof(Skill), true)]
public abstract partial class Skill
{
    /// <summary>
    /// Bounds the state changes in one Update, so that a skill whose states all end at once cannot
    /// loop forever within a frame.
    /// </summary>
    private const int MaxHooksPerUpdate = 5;

    private readonly SkillAttrModify[] _attrs = new SkillAttrModify[(int)SkillAttrType.Count];
    private PoolObjectHandle<Entity> _target;
    private ComSkill _skills;
    private int _stateStartFrame;
    private int _postCastTimeMs;
    private bool _isPostCasting;
    /// <summary>
    /// Set once Use has found the state still Using; ExitState calls ExitUsing only when this is
    /// set.
    /// </summary>
    private bool _isInEffect;
    private bool _isLeaving;
    /// <summary>
    /// True from Uninitialize until the next Initialize; ChangeState then ignores late requests.
    /// </summary>
    private bool _isRetired;

    public uint SkinId { get; private set; }

    public SkillRes Res { get; private set; }

    public SkillState State { get; private set; }

    public Entity Entity { get; private set; }

    public BattleArea BattleArea { get; private set; }

    public SkillSlot? Slot { get; internal set; }

    public int SlotIdx => Slot?.SlotIdx ?? -1;

    public Entity? TargetEntity => _target.Value;

    /// <summary>
    /// Whole frames since the state was entered, so 0 in the frame of entry; 3 frames of 50 ms give
    /// 150.
    /// </summary>
    public int CurStateLastTimeMs => BattleArea.MsPerFrame * (BattleArea.CurrentFrame - _stateStartFrame);

    /// <summary>Active skills are cast by the unit; passive ones switch themselves on.</summary>
    public abstract bool IsActiveSkill { get; }

    public bool ReadyForUse => Entity.IsLiveEntity();

    public string CurrentName => Res.LocalizadName;

    public string CurrentDesc => Res.LocalizadDesc;

    public uint CurrentIconId => Res.BaseId;

    public long CastDistance => GetAttrVaule(SkillAttrType.CastDistance);

    public virtual long CastRadius => GetAttrVaule(SkillAttrType.CastRadius);

    public virtual long CastAngle => GetAttrVaule(SkillAttrType.CastAngle);

    public virtual int CastCount => (int)GetAttrVaule(SkillAttrType.CastCount);

    public long CastHeight => GetAttrVaule(SkillAttrType.CastHeight);

    /// <summary>The skill's entities; the group is made when it is first asked for.</summary>
    public SkillEntityGroup EntityGroup => ExistingEntityGroup ??= Res.Has(SkillFlag.SharedEntityGroup) ? _skills.EntityGroup : new();

    /// <summary>
    /// Reading this never makes a group, so cleaning up a skill without entities creates none.
    /// </summary>
    internal SkillEntityGroup ExistingEntityGroup { get; private set; }

    /// <summary>The group, when there is one and it is not the shared one.</summary>
    internal SkillEntityGroup? OwnEntityGroup => Res.Has(SkillFlag.SharedEntityGroup) ? null : ExistingEntityGroup;

    /// <summary>The pause after a use, in which the owner does nothing else.</summary>
    public bool IsPostCasting
    {
        get => _isPostCasting;
        set
        {
            // Setting the same value twice must not pause or release the owner twice, because
            // PauseOwner calls have to stay paired.
            if (_isPostCasting == value)
            {
                return;
            }

            _isPostCasting = value;
            _postCastTimeMs = 0;
            PauseOwner(value);
        }
    }

    public void Initialize(Entity entity, SkillRes res, bool useSkin)
    {
        State = SkillState.Invalid;
        Slot = null;
        _target = default;
        _isRetired = false;
        SetStoreState(0, 0);
        SkinId = useSkin ? entity.SkinId : 0;
        Entity = entity;
        BattleArea = entity.BattleArea;
        Res = res;
        _skills = entity.Skill;
        _mpAttr = entity.Attr.GetAttr(AttrType.Mp);
        // The constructor call matters: it sets the factor to one, while a default struct would
        // have factor 0 and make every value 0. It also drops changes left from an earlier use of
        // the object.
        Array.Fill(_attrs, new SkillAttrModify());
        SetBase(SkillAttrType.MaxStoreCount, res.MaxStoreCount);
        // The ratio is a fixed-point one, whereas the two counts beside it are plain integers.
        SetBase(SkillAttrType.CdRatio, FixedMath.One);
        SetBase(SkillAttrType.CastCount, 1);
        FollowCdRatio();
        CreateEntities();
        OnInitialize();
        ResetState(false);
    }

    public void Uninitialize()
    {
        ChangeState(SkillState.Invalid);
        // Must follow the state change, because leaving Using may just have begun the pause and
        // the owner would stay paused.
        IsPostCasting = false;
        OnUninitialize();
        OwnEntityGroup?.DestroyAll();
        ExistingEntityGroup = null;
        UnfollowCdRatio();
        // Set only now, since ChangeState above would otherwise do nothing.
        _isRetired = true;
        BattleArea.SkillPool.Retire(this);
    }

    /// <summary>Called on an object that is never initialised: it may read only the record.</summary>
    public virtual void WarmupSkillRes(SkillRes res, uint skinId)
    {
    }

    public long GetAttrVaule(SkillAttrType attrType) => _attrs[(int)attrType].Value;

    /// <summary>
    /// To undo a change, pass the same arguments again with inv turned round.
    /// </summary>
    public void ChangeAttr(SkillAttrType attrType, SkillAttrModifyType param, long chgVal, bool inv)
    {
        _attrs[(int)attrType].ChangeValue(param, chgVal, inv);
    }

    public void Update()
    {
        for (int hooks = 0; hooks < MaxHooksPerUpdate; hooks++)
        {
            // A state entered by a hook gets its own hook in the same call; the loop ends as soon
            // as a hook leaves the state as it was.
            SkillState before = State;
            UpdateState();
            if (State == before)
            {
                break;
            }
        }

        // Runs after the states, so a use that ends in this call already counts this frame. With
        // 50 ms frames and a pause of 120 ms, the sum goes 50, 100, 150 and the pause ends on the
        // third update.
        if (_isPostCasting && (_postCastTimeMs += BattleArea.MsPerFrame) >= Res.PostCastTimeMs)
        {
            IsPostCasting = false;
        }

        OnUpdate();
    }

    public void BeginCoolDown() => ChangeState(SkillState.Cooldown);

    /// <summary>
    /// Only a use is broken off here; in any other state the call does nothing.
    /// </summary>
    public void Break()
    {
        if (State == SkillState.Using)
        {
            BeginCoolDown();
        }
    }

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnUninitialize()
    {
    }

    protected virtual void OnUpdate()
    {
    }

    /// <summary>
    /// An override that does not call this one also skips Recharge.
    /// </summary>
    protected virtual void UpdateReady() => Recharge();

    protected virtual void EnterUsing()
    {
    }

    protected virtual void UpdateUsing()
    {
    }

    protected virtual void ExitUsing()
    {
    }

    protected void SetBase(SkillAttrType attrType, long value) => _attrs[(int)attrType].SetBaseVal(value);

    protected bool OwnerHas(EntityAbnormityType flag) => Entity.Abnormity.Check(flag);

    /// <summary>Keeps the owner from walking, attacking and casting. Calls come in pairs.</summary>
    protected void PauseOwner(bool pause)
    {
        foreach (EntityAbnormityType flag in (ReadOnlySpan<EntityAbnormityType>)
            [EntityAbnormityType.PauseAttack, EntityAbnormityType.PauseMove, EntityAbnormityType.PauseSkill])
        {
            if (pause)
            {
                Entity.Abnormity.Add(flag);
            }
            else
            {
                Entity.Abnormity.Remove(flag);
            }
        }
    }

    /// <summary>An enter hook may change the state again; the state just entered is then left in the normal way.</summary>
    protected void ChangeState(SkillState state)
    {
        // What a leaving skill sets off (a stopping sequence, a removed buff) must not make it leave a second time.
        if (state == State || _isLeaving || _isRetired)
        {
            return;
        }

        // Cleared in a finally block, because a hook that throws would otherwise leave the skill
        // refusing every later change.
        _isLeaving = true;
        try
        {
            ExitState();
        }
        finally
        {
            _isLeaving = false;
        }

        // Assigned after the exit steps, which still need to see the state being left.
        State = state;
        _stateStartFrame = BattleArea.CurrentFrame;
        EnterState();
    }

    private void ExitState()
    {
        if (State == SkillState.PreCast)
        {
            ExitPreCast();
        }

        if (State != SkillState.Using)
        {
            return;
        }

        if (_isInEffect)
        {
            ExitUsing();
        }

        _isInEffect = false;
        // Any way out of Using starts the pause, including Break.
        if (Res.PostCastTimeMs > 0)
        {
            IsPostCasting = true;
        }

        // Another skill may have become the active one meanwhile, and its entry must stay.
        if (_skills.ActiveSkill == this)
        {
            _skills.ActiveSkill = null;
        }
    }

    private void EnterState()
    {
        if (State == SkillState.Cooldown)
        {
            _skills.NotifySkillCooldown(this);
        }
        else if (State == SkillState.PreCast)
        {
            EnterPreCast();
        }
        else if (State == SkillState.Using)
        {
            Use();
        }
    }

    private void Use()
    {
        // A use without a charge is possible, and the count must not drop below zero.
        if (CurStoreCount > 0)
        {
            CurStoreCount--;
        }

        if (Res.MpCost > 0)
        {
            Entity.Attr.ChangeAttr(AttrType.Mp, AttrParam.Add1, -Res.MpCost, Entity, false);
        }

        if (IsActiveSkill)
        {
            _skills.ActiveSkill = this;
            _skills.NotifySkillUseSkill(this);
        }

        // A listener to the cast may have reset the skill. It takes effect all the same, but then leaves nothing switched on.
        _isInEffect = State == SkillState.Using;
        // Kept in a local because EnterUsing may itself end the use; ExitState then calls
        // ExitUsing, and a second call here would be one too many.
        bool wasReset = !_isInEffect;
        EnterUsing();
        // ExitState ran before the effect began and so skipped ExitUsing; this call completes the
        // pair.
        if (wasReset)
        {
            ExitUsing();
        }
    }

    /// <summary>
    /// Invalid and Charge have no hook, so a skill stays in them until something else changes the
    /// state.
    /// </summary>
    private void UpdateState()
    {
        switch (State)
        {
            case SkillState.Cooldown:
                UpdateCooldown();
                break;
            case SkillState.Ready:
                UpdateReady();
                break;
            case SkillState.PreCast:
                UpdatePreCast();
                break;
            case SkillState.Using:
                UpdateUsing();
                break;
        }
    }

    /// <summary>
    /// Needs the entity, area, record and skin to be set. Without entries the loop never asks for
    /// EntityGroup, so none is made.
    /// </summary>
    private void CreateEntities()
    {
        foreach (SkillEntityRes entry in Res.Ents)
        {
            EntityGroup.Create(BattleArea, new EntityCreateInfo
            {
                OwnerPlayer = Entity.OwnerPlayer,
                Owner = Entity,
                ResId = entry.ResId,
                SkinId = SkinId,
                CampId = Entity.CampId,
                Pos = Entity.Trans.Pos,
                HeightPos = entry.Height,
                Enabled = entry.Enable,
            });
        }
    }
}
