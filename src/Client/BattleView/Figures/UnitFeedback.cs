/*
 * Listens to a unit's callbacks and turns them into numbers, effects, sounds, a flash and the ring
 * of its side. Bind subscribes and Unbind removes everything again; both need the role's Entity,
 * and a null _unit marks the unbound state. Update fades the flash, moves the numbers and
 * refreshes the side's colours in each frame. ShowRing is called from outside when the phase
 * changes and from here when the unit's state does.
 */
namespace Vexmoor.Client;

/// <summary>How a figure shows what happens to its unit: its side, numbers, the flash and bits of a hit, a dodge, its fall.</summary>
public sealed class UnitFeedback : Component, IUpdate, IWarmuppable
{
    private const string CriticalEffect = "Effect/hit-critical", DodgeEffect = "Effect/dodge", FallEffect = "Effect/fall";
    private const string SummonEffect = "Effect/summon", StepSound = "Sound/Battle:step", FlinchAnim = "hit";
    private const int JustCalledMs = 200, UsualBits = 24;
    private const float FlashStrength = 0.25f, FlashSeconds = 0.14f, FlashPauseSeconds = 0.4f, EffectSeconds = 1.2f;

    /// <summary>What flies off it when it is struck.</summary>
    public string BitsEffect = "";

    public string HitSound = "";
    public string DeathSound = "";

    /// <summary>The ring of its side, on which it stands in a fight.</summary>
    public EffectPlayer? Ring;

    public Color OwnColor = Color.FromRgba(0x35C48DFF);
    public Color FoeColor = Color.FromRgba(0xF0505AFF);

    private readonly UnitNumbers _numbers = new();
    private readonly SufferCallbackFunction _onSuffer;
    private readonly RecoverCallbackFunction _onRecover;
    private readonly UnitBeAttackCallbackFunc _onMiss;
    private readonly Action<ComUnit, UnitState, UnitState> _onStateChange;
    private readonly Action<ComGridOccupy, bool> _onMove;
    private ModelRenderer _figure = null!;
    private RoleEntityPerformer _role = null!;
    private ComUnit? _unit;
    private ComGridOccupy? _move;
    private bool _isFight;
    private double _nextFlash;

    public UnitFeedback()
    {
        _onSuffer = OnSuffer;
        _onRecover = OnRecover;
        _onMiss = OnMiss;
        _onStateChange = OnStateChange;
        _onMove = OnMove;
    }

    private Entity Entity => _role.Entity!;

    private EntityPerformerCtrl View => Entity.PerformerCtrl;

    /// <summary>
    /// Expects a role whose entity has a unit. The role is stored first, because Entity and View
    /// read through it.
    /// </summary>
    public void Bind(RoleEntityPerformer role)
    {
        _role = role;
        _unit = role.Entity!.Unit!;
        _figure = GetComponent<ModelRenderer>()!;
        _nextFlash = 0;
        _move = Entity.GetComponent<ComGridOccupy>();
        _numbers.Bind(_unit);
        _unit.SufferCallback += _onSuffer;
        _unit.RecoverCallback += _onRecover;
        _unit.UnitStateChangeCallback += _onStateChange;
        _move?.MoveCallback += _onMove;
        Entity.BattleArea.UnitBeAttackMissCallback += _onMiss;
        ShowSide();
        // The effect is for units called during the fight: those made by its start frame are
        // excluded, and so is one already 200 ms old when its model is bound.
        if (Entity.BattleArea is { State: BattleAreaState.Fighting } area && Entity.CreateFrame > area.RunStartFrame
            && Entity.LifeTimeMs < JustCalledMs)
        {
            Show(SummonEffect);
        }
    }

    public void Unbind()
    {
        // Makes a call without a preceding Bind, or a second call, do nothing.
        if (_unit == null)
        {
            return;
        }

        _unit.SufferCallback -= _onSuffer;
        _unit.RecoverCallback -= _onRecover;
        _unit.UnitStateChangeCallback -= _onStateChange;
        _move?.MoveCallback -= _onMove;
        Entity.BattleArea.UnitBeAttackMissCallback -= _onMiss;
        _unit = null;
        _move = null;
        // The model may be used again for another unit, so flash and colour must not carry over.
        _figure.Flash = 0;
        _figure.TeamColor = OwnColor;
        _numbers.Bind(null);
        ShowRing(false);
    }

    public void ShowRing(bool isFight)
    {
        // Remembered so that OnStateChange can decide about the ring anew when the unit falls or
        // rises within the same phase.
        _isFight = isFight;
        Ring?.SceneObject.SetActive(isFight && _unit is { IsAlive: true });
    }

    public void Update()
    {
        if (_unit == null)
        {
            return;
        }

        // Falls by 0.25 / 0.14 per second, so a full flash is gone after 0.14 s whatever the frame
        // rate.
        _figure.Flash = Mathf.MoveTowards(_figure.Flash, 0, Time.Delta * FlashStrength / FlashSeconds);
        _numbers.Follow();
        ShowSide();
    }

    public void Warmup()
    {
        Warmupper.WarmupArtRes(BitsEffect, 0, UsualBits);
        Warmupper.WarmupArtRes([CriticalEffect, DodgeEffect, FallEffect, SummonEffect], 0);
        foreach (string sound in (ReadOnlySpan<string>)[HitSound, DeathSound, StepSound])
        {
            Warmupper.WarmupAudio(sound);
        }
    }

    private void ShowSide()
    {
        EffectSide side = BattleEffect.SideOf(Entity);
        _figure.TeamColor = side == EffectSide.Own ? OwnColor : FoeColor;
        Ring?.Side = side;
    }

    private void OnSuffer(Entity sufferer, Entity attacker, ref AttackInfo hit)
    {
        bool isCritical = (hit.AtkFlag & AttackFlag.Crit) != 0, isBlow = hit.AtkType is AttackType.Melee or AttackType.Range;
        _numbers.Damage(hit.Damage, isBlow, isCritical);
        // The number is recorded even for a hidden figure. Damage other than a melee or ranged
        // blow gets effects and sound only when its amount is notable.
        if (!View.IsVisable || !(isBlow || _numbers.IsNotable(hit.Damage)))
        {
            return;
        }

        Show(isCritical ? CriticalEffect : null);
        Show(BitsEffect);
        View.Art.PlaySound(HitSound, View);

        // One that is beaten from all sides would never show its own colours.
        if (Time.Now < _nextFlash)
        {
            return;
        }

        // The flinch brings its own flash; a figure that is busy only lights up.
        _nextFlash = Time.Now + FlashPauseSeconds;
        // Flinching only from rest keeps a hit from breaking into an attack or a run.
        if (_role.Animation is { IsResting: true } && _unit!.IsAlive)
        {
            _role.PlayAnim(FlinchAnim, 0);
        }
        else
        {
            _figure.Flash = FlashStrength;
        }
    }

    private void OnRecover(ComUnit unit, Entity source, uint groupId, long gained, long excess) => _numbers.Healing(gained);

    private void OnMiss(ComUnit unit, ref AttackInfo hit)
    {
        // The callback belongs to the whole area and reports misses of other units too.
        if (unit != _unit)
        {
            return;
        }

        _numbers.Miss();
        Show(DodgeEffect);
    }

    private void OnStateChange(ComUnit unit, UnitState old, UnitState state)
    {
        // ShowRing checks whether the unit lives, so this hides the ring at death and brings it
        // back on revival during a fight.
        ShowRing(_isFight);
        if (state != UnitState.Dead)
        {
            return;
        }

        Show(FallEffect);
        View.Art.PlaySound(DeathSound, View);
    }

    private void OnMove(ComGridOccupy move, bool started)
    {
        // A jump has no step sound here; its landing is heard through the clip's own event in
        // RoleEntityPerformer.
        if (started && !move.IsJumping)
        {
            View.Art.PlaySound(StepSound, View);
        }
    }

    private void Show(string? key)
    {
        if (View.Art.ShowEffect(key, EffectSeconds, null, pos: View.Pos) is { } effect)
        {
            BattleEffect.Tie(effect, Entity);
        }
    }
}
