/*
 * Keeps a unit's list of weapons and decides which of them is in hand. The choice is the top entry
 * of the replacements, or the first weapon in the list when there is none; whatever changes either
 * calls RefreshWeaponSelection, which puts the old weapon away and equips the new one. Each frame
 * advances the reloading of the listed weapons, but only every third frame drives the attack of
 * the one in hand. Equipping and ending attacks raise callbacks that may call back into this
 * component, so the order of steps matters.
 */
namespace Vexmoor.Simulation;

public sealed class ResMetaWeaponCtrl
{
    /// <summary>Its weapons, of which it holds the first.</summary>
    [ResId(typeof(WeaponRes))] public uint[] WeaponList = [];
}

/// <summary>Holds the weapons of a unit and drives the one in hand.</summary>
[ResMeta(typeof(ResMetaWeaponCtrl))]
[RequireCom(typeof(ComPhysics2D))]
public sealed class ComWeaponCtrl : ComBase
{
    /// <summary>
    /// Weapon also rounds its wind-up time up to this many frames, so both change together.
    /// </summary>
    internal const int FramesPerUpdate = 3;

    private const int MaxReplacements = 1024;

    public readonly List<AttackTriger> AtkTriggers = [];

    /// <summary>Raised with the old and the new weapon.</summary>
    public Callbacks<Action<ComWeaponCtrl, Weapon, Weapon>> WeaponChangeCallback;
    public Callbacks<Action<Weapon, Entity>> StartOneAttackCallback;
    public Callbacks<Action<Weapon, bool>> StopOneAttackCallback;

    private readonly List<Weapon> _weapons = [];
    private readonly Replacements<Weapon> _replacements = new();
    /// <summary>
    /// Kept in a field so that OnUninitialize unsubscribes the same delegate that OnInitialize
    /// subscribed.
    /// </summary>
    private readonly Action<ComUnit> _onUnitRevive;
    private int _pauseConsumeCnt;

    public ComWeaponCtrl()
    {
        _onUnitRevive = _ => ResetWeapon();
    }

    public Weapon? CurrentWeapon { get; private set; }

    public Weapon? DefaultWeapon => GetWeaponByIndex(0);

    /// <summary>
    /// -1 when the unit is disarmed, or when the weapon in hand is a replacement that was never
    /// added to the list.
    /// </summary>
    public int CurrentWeaponIndex => _weapons.IndexOf(CurrentWeapon);

    /// <summary>
    /// Pauses are counted, so they may overlap: after two pauses and one resume the clip is still
    /// spared.
    /// </summary>
    public bool ConsumeClip => _pauseConsumeCnt < 1;

    public override void Warmup(object resMeta, uint skinId)
    {
        foreach (uint id in (resMeta as ResMetaWeaponCtrl)?.WeaponList ?? [])
        {
            Warmupper.WarmupWeapon(id, skinId);
        }
    }

    public override void UpdateFrame()
    {
        foreach (Weapon weapon in _weapons)
        {
            weapon.Clip?.UpdateReload(BattleArea, weapon.Res.ConsumePerAtk);
        }

        // The id spreads the units of a board over the frames.
        if ((Entity.ID + (uint)BattleArea.CurrentFrame) % FramesPerUpdate == 0)
        {
            CurrentWeapon?.UpdateFrame();
        }
    }

    /// <summary>Adds a weapon without taking it in hand. None when the id names no weapon.</summary>
    public Weapon? AddWeapon(uint resId)
    {
        Weapon weapon = Create(resId);
        if (weapon != null)
        {
            _weapons.Add(weapon);
        }

        return weapon;
    }

    /// <summary>Whoever put the weapon on top reverts that first.</summary>
    public void RemoveWeapon(Weapon weapon)
    {
        if (!_weapons.Remove(weapon))
        {
            return;
        }

        // Put away before it is retired, since this removes its sensor and buff and ends its
        // attack.
        weapon.IsEquipped = false;
        BattleArea.WeaponPool.Retire(weapon);
    }

    /// <summary>
    /// Does nothing when the index is out of range or the id names no weapon; the old weapon then
    /// stays.
    /// </summary>
    public void ReplaceWeaponAtIndex(int idx, uint weaponId)
    {
        if (GetWeaponByIndex(idx) is not { } old || Create(weaponId) is not { } weapon)
        {
            return;
        }

        old.IsEquipped = false;
        if (old == CurrentWeapon)
        {
            // Otherwise RefreshWeaponSelection would treat a retired weapon as the one in hand.
            // Listeners to the change therefore get null as the old weapon.
            CurrentWeapon = null;
        }

        _weapons[idx] = weapon;
        // Entries that put the old weapon in hand must name the new one before the selection is
        // refreshed.
        _replacements.Exchange(old, weapon);
        BattleArea.WeaponPool.Retire(old);
        RefreshWeaponSelection();
    }

    /// <summary>
    /// The cast turns a negative index into a huge number, so one comparison checks both ends.
    /// </summary>
    public Weapon? GetWeaponByIndex(int idx) => (uint)idx < _weapons.Count ? _weapons[idx] : null;

    public Weapon? GetWeaponByResId(uint resId)
    {
        foreach (Weapon weapon in _weapons)
        {
            if (weapon.ResId == resId)
            {
                return weapon;
            }
        }
        return null;
    }

    /// <summary>No weapon disarms the unit while that entry is on top.</summary>
    public void ReplaceWeapon(Weapon weapon, int priority)
    {
        if (_replacements.Count >= MaxReplacements)
        {
            BattleArea.ReportLimit($"entity {Entity.ResID} has {MaxReplacements} weapon changes that were never taken back");
            return;
        }

        _replacements.Add(weapon, priority);
        RefreshWeaponSelection();
    }

    /// <summary>
    /// Takes the same weapon and priority that were given to ReplaceWeapon.
    /// </summary>
    public void RevertWeapon(Weapon weapon, int priority)
    {
        _replacements.Remove(weapon, priority);
        RefreshWeaponSelection();
    }

    public void PauseClipConsume() => _pauseConsumeCnt++;

    /// <summary>
    /// Call it once for each pause. A surplus resume leaves the count at -1, and the next pause
    /// would then have no effect.
    /// </summary>
    public void ResumeClipConsume() => _pauseConsumeCnt--;

    public uint AddAttackTrigger(Entity owner, AttackTriggerRes res)
    {
        uint id = BattleArea.NextFreeId();
        AtkTriggers.Add(new AttackTriger(id, owner, res));
        return id;
    }

    public void RemoveAttackTrigger(uint id)
    {
        // Runs backwards so that a removal does not shift entries still to be checked.
        for (int i = AtkTriggers.Count - 1; i >= 0; i--)
        {
            if (AtkTriggers[i].Id == id)
            {
                AtkTriggers.RemoveAt(i);
            }
        }
    }

    public void ResetWeapon()
    {
        // Goes by index because Refresh can raise StopOneAttackCallback, and a listener that
        // changes the list would make a foreach throw.
        for (int i = 0; i < _weapons.Count; i++)
        {
            _weapons[i].Refresh();
        }
    }

    /// <summary>The clip that weapons with this id share; none for id 0.</summary>
    internal WeaponClip? GetClip(uint id) => id == 0 ? null : _weapons.Find(weapon => weapon.Clip?.ClipId == id)?.Clip;

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        // Must come before AddWeapon: Weapon.Initialize reads its controller, and through it any
        // shared clip, from the entity.
        Entity.WeaponCtrl = this;
        _pauseConsumeCnt = 0;
        WeaponChangeCallback.Clear();
        StartOneAttackCallback.Clear();
        StopOneAttackCallback.Clear();
        foreach (uint id in (resMeta as ResMetaWeaponCtrl)?.WeaponList ?? [])
        {
            AddWeapon(id);
        }

        RefreshWeaponSelection();
        Entity.Unit?.ReviveCallback += _onUnitRevive;
    }

    protected override void OnUninitialize()
    {
        Entity.Unit?.ReviveCallback -= _onUnitRevive;
        // The weapon in hand is put away while its controller and listeners are still in place,
        // and before the pool gets it back.
        CurrentWeapon?.IsEquipped = false;
        CurrentWeapon = null;
        _replacements.Clear();
        foreach (Weapon weapon in _weapons)
        {
            BattleArea.WeaponPool.Retire(weapon);
        }

        _weapons.Clear();
        AtkTriggers.Clear();
        Entity.WeaponCtrl = null;
    }

    protected override void OnEnable() => StartFrameUpdate(FrameUpdatePriority.Common);

    protected override void OnDisable() => StopFrameUpdate();

    /// <summary>
    /// Only makes the weapon ready for this entity; the caller puts it in the list.
    /// </summary>
    private Weapon? Create(uint resId)
    {
        WeaponRes res = BattleMetas.Instance.GetWeaponRes(resId);
        Weapon weapon = BattleArea.WeaponPool.Alloc(res?.Type);
        weapon?.Initialize(Entity, res);
        return weapon;
    }

    private void RefreshWeaponSelection()
    {
        Weapon old = CurrentWeapon;
        if (_replacements.TopOr(DefaultWeapon) == old)
        {
            return;
        }

        // Putting a weapon away ends its attack and its buff, and their listeners may choose again: look afresh afterwards.
        CurrentWeapon = null;
        old?.IsEquipped = false;
        // A listener may already have equipped this weapon through a nested call. The IsEquipped
        // setter ignores a repeated value, so its sensor and buff are not added twice.
        CurrentWeapon = _replacements.TopOr(DefaultWeapon);
        CurrentWeapon?.IsEquipped = true;
        WeaponChangeCallback.Invoke(this, old, CurrentWeapon);
    }
}
