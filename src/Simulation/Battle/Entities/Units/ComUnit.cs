/*
 * Holds a unit's attributes, callbacks and targets, and sets them up and takes them down with its
 * entity. OnInitialize clears what the previous use left behind, builds the attributes from
 * UnitMeta, joins the battle area and last of all starts the state machine, whose entry steps rely
 * on everything before it. OnUninitialize goes back through the state machine while the entity is
 * still connected. The attributes created here are what the hit, healing and state code reads and
 * changes.
 */
namespace Vexmoor.Simulation;

/// <summary>
/// Makes an entity a fighter: health, mana, defences, life and death. The order of its random draws is part of the rules.
/// </summary>
[ResMeta(typeof(ResMetaUnit))]
[RequireCom(typeof(ComPhysics2D))]
[DynMeta(typeof(DynUnitMeta))]
public partial class ComUnit : ComBase
{
    /// <summary>Raised with the unit, its last state and its new one.</summary>
    public Callbacks<Action<ComUnit, UnitState, UnitState>> UnitStateChangeCallback;

    /// <summary>Raised with the causer, while the unit still has its buffs.</summary>
    public Callbacks<Action<ComUnit, Entity>> DeathCallback;

    public Callbacks<Action<ComUnit>> ReviveCallback;

    /// <summary>Raised with this unit and the victim when it, or something it owns, kills.</summary>
    public Callbacks<Action<ComUnit, ComUnit>> KillCallback;

    /// <summary>
    /// Raised on the attacker for each hit that landed, even one whose damage is 0. SufferCallback
    /// is its counterpart on the unit that was struck and is raised first.
    /// </summary>
    public Callbacks<DamageCallbackFunction> DamageCallback;
    public Callbacks<SufferCallbackFunction> SufferCallback;
    /// <summary>
    /// Raised on the healer's unit and on those of its owners up the DirectOwner chain, while
    /// RecoverCallback is raised on the healed unit. Both receive the health gained and the part
    /// that found no room, so they also run at full health.
    /// </summary>
    public Callbacks<CureCallbackFunction> CureCallback;
    public Callbacks<RecoverCallbackFunction> RecoverCallback;

    /// <summary>Raised for each surviving visitor when a fight is decided.</summary>
    public Callbacks<DamageChessmanPlayerCallbackFunction> DamageChessmanPlayerCallback;

    public Callbacks<Action> ShieldChangeCallback;
    /// <summary>
    /// Run after shields have absorbed their part. The attacker's AttackModifiers come first and
    /// the target's BeAttackModifiers second, so the target has the last word on info.Damage.
    /// </summary>
    public Callbacks<AttackModifier> AttackModifiers;
    public Callbacks<AttackModifier> BeAttackModifiers;
    public Callbacks<FindTargetModifier> FindTargetModifiers;

    public readonly List<uint> EquipList = [];

    /// <summary>
    /// Other units are held through pool handles, not plain references, so read them through Value
    /// and expect null.
    /// </summary>
    private PoolObjectHandle<ComUnit> _lockTarget;
    private PoolObjectHandle<ComUnit> _attackTarget;
    private PoolObjectHandle<ComUnit> _lastAttacker;
    private IUnitDieEndProcessor _dieEndProcessor;
    private FunctionRes[] _deathFunc;

    public ResMetaUnit UnitMeta { get; private set; }

    /// <summary>
    /// A flag set in the meta data wins; the subclass's own flag is used only when that one is
    /// None.
    /// </summary>
    public UnitTypeFlag UnitFlag => UnitMeta.UnitFlag != UnitTypeFlag.None ? UnitMeta.UnitFlag : InternalUnitFlag;

    /// <summary>Where the unit was created or last revived.</summary>
    public Vector2d BornPos { get; private set; }

    public bool Movable => Move != null && UnitMeta.Movable;

    public BaseAttr HpAttr { get; private set; }

    public BaseAttr HpRecoverSpeedAttr { get; private set; }

    public BaseAttr HpRecoverRatioAttr { get; private set; }

    public BaseAttr MpAttr { get; private set; }

    public BaseAttr MpRecoverSpeedAttr { get; private set; }

    public BaseAttr ArmorAttr { get; private set; }

    public BaseAttr MagicResistanceAttr { get; private set; }

    public BaseAttr DodgeAttr { get; private set; }

    public BaseAttr DamageMpRecoverAttr { get; private set; }

    public BaseAttr SufferMpRecoverAttr { get; private set; }

    public BaseAttr NormalAttackHpStealAttr { get; private set; }

    public long PhysicalResistance => ArmorRule.Resistance(ArmorAttr.Value);

    /// <summary>
    /// Asked by GoDie before anything else happens. An answer of false calls the death off, and
    /// GoDie then leaves the health as it stands.
    /// </summary>
    public IUnitGieProcessor? GoDieProcessor { get; set; }

    /// <summary>
    /// Takes over the Dying state while it is set: the machine no longer goes on to Dead by itself,
    /// so the processor has to see to that change.
    /// </summary>
    public IUnitDieProcessor? DieProcessor { get; set; }

    public int LastBeAttackFrame { get; private set; }

    public ComUnit? LastAttacker => _lastAttacker.Value;

    /// <summary>The unit that a taunt forces this one to attack.</summary>
    public ComUnit? LockTarget
    {
        get => _lockTarget.Value;
        set => _lockTarget = value;
    }

    public ComUnit? CurrentAttackTarget
    {
        get => _attackTarget.Value;
        set => _attackTarget = value;
    }

    protected ComGridOccupy? Move { get; private set; }

    protected virtual UnitTypeFlag InternalUnitFlag => UnitTypeFlag.None;

    public override void Warmup(object resMeta, uint skinId)
    {
        if (resMeta is not ResMetaUnit meta)
        {
            return;
        }

        meta.BornEffect?.Warmup(skinId);
        meta.DeathEffect?.Warmup(skinId);
        Warmupper.WarmupFunction(meta.DieFn, skinId);
    }

    public void AddEquip(uint id) => EquipList.Add(id);

    public void ClearEquip() => EquipList.Clear();

    public void ClearAttacker()
    {
        LastBeAttackFrame = 0;
        _lastAttacker = default;
    }

    /// <summary>
    /// The target goes by reference, so a listener can put another unit in its place.
    /// </summary>
    public void OnFindTargetModifier(ref ComUnit target) => FindTargetModifiers.Invoke(this, ref target);

    /// <summary>The first of the nearest visible enemies; a unit that cannot move looks only as far as it reaches.</summary>
    public Entity? FindNearestEnemy()
    {
        // Distances are compared as squares, so no root is needed. The added 1 makes the reach
        // inclusive under the strict comparison below: a squared reach of 100 gives a limit of
        // 101, so 100 is accepted and 101 is not.
        long limit = Movable ? long.MaxValue : FixedMath.FixSquare(Entity.Attr.GetAttrValue(AttrType.AttackDistance)) + 1;
        Entity nearest = null;
        foreach (ComUnit unit in BattleArea.UnitList)
        {
            if (!IsVisibleEnemy(unit))
            {
                continue;
            }

            long distance = SqrDistanceTo(unit);
            // Skipping equal distances keeps the unit that comes first in UnitList, so a tie is
            // settled by list order.
            if (distance >= limit)
            {
                continue;
            }

            nearest = unit.Entity;
            limit = distance;
        }

        return nearest;
    }

    protected bool IsVisibleEnemy(ComUnit unit) =>
        unit.IsAlive && unit.Entity.CampId != Entity.CampId && unit.Entity.Abnormity.CheckVisableForEnemy();

    protected long SqrDistanceTo(ComUnit unit) => Vector2d.SqrDistance(unit.Entity.Trans.Pos, Entity.Trans.Pos);

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        Entity.Unit = this;
        BornPos = createInfo.Pos;
        UnitMeta = (ResMetaUnit)resMeta;
        // Has to come before the attributes, the processors and the first state change, because it
        // wipes callbacks and state that they would otherwise inherit or lose.
        ForgetLastLife();

        // Held off until the unit lives, so that only the living hold cells.
        Move = Entity.GetComponent<ComGridOccupy>();
        Move?.AddDisable();
        InitAttr();

        UnitCreateData createData = createInfo.GetMeta<UnitCreateData>();
        _dieEndProcessor = createData?.DieEndProcessor;
        _deathFunc = createInfo.GetMeta<DynUnitMeta>()?.DeadFunc;
        BattleArea.AddUnit(this);
        // Comes last: entering Born fills HpAttr and may switch Move on, and a DefaultState of
        // DieEnd runs _deathFunc at once. Without create data the unit starts in Born.
        ChangeUnitState(createData?.DefaultState ?? UnitState.Born);
    }

    protected override void OnUninitialize()
    {
        BattleArea.RemoveUnit(this);
        // Runs the exit step of the present state, which takes back its flags and physics lock,
        // and switches Move off if the unit was alive. Move and Entity.Unit are therefore cleared
        // only afterwards.
        ChangeUnitState(UnitState.Invalid);
        Move = null;
        Entity.Unit = null;
    }

    protected override void OnEnable() => StartFrameUpdate(FrameUpdatePriority.Unit);

    protected override void OnDisable() => StopFrameUpdate();

    /// <summary>
    /// A callback or list added to the class needs its own line here, or listeners from an earlier
    /// use stay attached to the next unit.
    /// </summary>
    private void ForgetLastLife()
    {
        UnitStateChangeCallback.Clear();
        DeathCallback.Clear();
        ReviveCallback.Clear();
        KillCallback.Clear();
        DamageCallback.Clear();
        SufferCallback.Clear();
        CureCallback.Clear();
        RecoverCallback.Clear();
        DamageChessmanPlayerCallback.Clear();
        ShieldChangeCallback.Clear();
        AttackModifiers.Clear();
        BeAttackModifiers.Clear();
        FindTargetModifiers.Clear();
        EquipList.Clear();
        _blockModifiers.Clear();
        _critModifiers.Clear();
        // The old shields are let go without NotifyUseOut or ShieldChangeCallback; the callbacks
        // were already cleared above.
        _shields = null;
        _lockTarget = _attackTarget = default;
        GoDieProcessor = null;
        DieProcessor = null;
        ClearAttacker();
        // Puts the first recovery tick a full interval after creation.
        _lastRecoverTimeMs = BattleArea.CurrentTimeMs;
        ResetState();
    }

    private void InitAttr()
    {
        EntityAttr attr = Entity.Attr;
        // Attributes whose result is not kept are looked up by type instead, as FindNearestEnemy
        // does with AttackDistance.
        attr.InitAttrAttr(AttrType.MaxHp, UnitMeta.MaxHp);
        HpRecoverSpeedAttr = attr.InitAttrAttr(AttrType.HpRecoverSpeed, UnitMeta.HpRecover);
        HpRecoverRatioAttr = attr.InitAttrAttr(AttrType.HpRecoverRatio, FixedMath.One);
        attr.InitAttrAttr(AttrType.AttackDistance, UnitMeta.AttackDistance);
        attr.InitAttrAttr(AttrType.AttackPoint, UnitMeta.AttackPoint);
        // The meta data gives the seconds between attacks and the attribute holds attacks per
        // second, so an interval of 0.5 becomes 2.
        attr.InitAttrAttr(AttrType.AttackSpeed, FixedMath.FixInv(UnitMeta.AttackItvlSec));
        attr.InitAttrAttr(AttrType.MaxMp, UnitMeta.MaxMp);
        MpRecoverSpeedAttr = attr.InitAttrAttr(AttrType.MpRecover, UnitMeta.MpRecover);
        ArmorAttr = attr.InitAttrAttr(AttrType.Armor, UnitMeta.Armor);
        MagicResistanceAttr = attr.InitAttrAttr(AttrType.MagicResistance, UnitMeta.MagicResistance);
        DodgeAttr = attr.InitAttrAttr(AttrType.Dodge, UnitMeta.Dodge);
        // A ratio of One changes nothing when multiplied in, so these start neutral. The life
        // steal ratio is the exception: it starts at 0, which OnDamage treats as having none.
        DamageMpRecoverAttr = attr.InitAttrAttr(AttrType.DamageMpRecoverRatio, FixedMath.One);
        SufferMpRecoverAttr = attr.InitAttrAttr(AttrType.SufferMpRecoverRatio, FixedMath.One);
        NormalAttackHpStealAttr = attr.InitAttrAttr(AttrType.NormalAttackHpSealRatio, 0);
        // Health and mana both start at 0. Entering Born fills the health, while mana has to be
        // earned through recovery and hits.
        HpAttr = attr.InitAttrAttr(AttrType.Hp, 0);
        MpAttr = attr.InitAttrAttr(AttrType.Mp, 0);
    }
}
