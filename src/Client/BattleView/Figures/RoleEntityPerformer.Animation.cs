/*
 * Turns what happens to the piece into calls on its Animator. Requests come from three sides:
 * commands through HandleCommand, callbacks of the entity's moves, unit state and abnormities, and
 * the result of the area. StartAnimating adds the callbacks and chooses the first animation, and
 * StopAnimating must follow with the same entity to remove them; _move and _unit hold values only
 * between the two. Requests carry a priority into RoleAnimation and may not take effect, so code
 * that retimes a clip first checks that it is the current one.
 */
namespace Vexmoor.Client;

// What the figure does: the animations that commands ask for, and those that follow from its moves, its state and the fight's result.
public sealed partial class RoleEntityPerformer
{
    private const string RunAnim = "run", JumpAnim = "jump", DeathAnim = "death", VictoryAnim = "victory", DizzyAnim = "vertigo";
    /// <summary>
    /// Death is asked for at 100 and dizziness at 50; run, jump, birth and victory all use 0.
    /// </summary>
    private const int DizzyPriority = 50, DeathPriority = 100, JustSummonedMs = 99, JustPlacedMs = 500;
    private const float LandingEffectSeconds = 5;

    /// <summary>
    /// Kept in fields so that StopAnimating removes the same delegates that StartAnimating added.
    /// For the abnormity handler, a lambda, a second one written there would not compare equal and
    /// would stay subscribed.
    /// </summary>
    private readonly Action<ComGridOccupy, bool> _onMoveEvent;
    private readonly Action<ComUnit, UnitState, UnitState> _onUnitStateChange;
    private readonly Action<EntityAbnormityType, bool> _onAbnormityChange;
    private ComGridOccupy? _move;
    private ComUnit? _unit;

    public Animator? RoleAnimator => field ??= GetComponentInChildren<Animator>();

    public RoleAnimInfo AnimInfo => RoleAnimInfo.Get(RoleAnimator);

    /// <summary>None for a model without an animator.</summary>
    public RoleAnimation? Animation => field ??= RoleAnimator is { } animator ? new RoleAnimation(animator) : null;

    /// <inheritdoc cref="RoleAnimation.Play"/>
    public void PlayAnim(string animName, int priority, float duration = 0, float curTime = 0) =>
        Animation?.Play(animName, priority, duration, curTime);

    public void StopAnim(string animName) => Animation?.Stop(animName);

    public void StopCurAnim() => Animation?.Stop(Animation.Current);

    /// <summary>
    /// True without an animator, since then there is nothing that could refuse to stop.
    /// </summary>
    public bool TryStopCurAnim(int newPriority) => Animation?.TryStop(newPriority) ?? true;

    public float GetAnimNormalizedTime(string animName) => RoleAnimator?.CurrentState?.Name == animName ? RoleAnimator.NormalizedTime : 0;

    public void HandleCommand(EpcAnim cmd)
    {
        // A command for a dead unit is dropped, so it cannot disturb the death animation.
        if (Entity?.Unit is not { IsAlive: true })
        {
            return;
        }

        if (cmd.AnimType == EpcAnimType.Stop)
        {
            StopAnim(cmd.Anim);
            return;
        }

        // A command can be handled some time after it was sent. The delay goes along as the clip's
        // current time and shortens the wait for the blow, so that a late figure stays in step
        // with the simulation.
        float elapsed = (float)(Time.Now - cmd.SendTime);
        PlayAnim(cmd.Anim, cmd.Priority, cmd.AnimDuration, elapsed);
        // The request may have lost against another animation; retiming would then hit the wrong
        // clip.
        if (Animation?.Current == cmd.Anim)
        {
            LandStroke(cmd, elapsed);
        }
    }

    /// <summary>The board's clock has stopped: nothing ends a step, a stun or a buff any more. The winners cheer at the viewer.</summary>
    public void RefreshAreaResultState()
    {
        if (Entity?.BattleArea is not { State: BattleAreaState.FightOver or BattleAreaState.Finish, ResultParam: { } result } area)
        {
            return;
        }

        StopAnim(RunAnim);
        StopAnim(DizzyAnim);
        Entity.PerformerCtrl.FadeBuffEffects();
        // The result is told from the view of the area's own camp, so the other camp has won when
        // it says WINTYPE_FAIL. Any value besides these two matches neither side, and nobody
        // cheers.
        WINTYPE ownWin = Entity.CampId == area.CampId ? WINTYPE.WINTYPE_WIN : WINTYPE.WINTYPE_FAIL;
        if (result.Result != ownWin || _unit is not { IsAlive: true })
        {
            return;
        }

        // Each plays at a slightly different speed, so that they do not cheer in unison.
        PlayAnim(VictoryAnim, 0);
        // An ID of 9 gives 9 % 7 = 2 and a speed of 0.97; the seven steps run from 0.85 to 1.21.
        Animation?.SetSpeed(VictoryAnim, 0.85f + 0.06f * (Entity.ID % 7));
        if (HudManager.CameraNode?.Forward is { } view)
        {
            // The camera's direction is reversed to face the viewer, and its height is dropped so
            // that the figure stays upright.
            Entity.PerformerCtrl.TurnTo(Quaternion.LookRotation(new Vector3(-view.X, 0, -view.Z)));
        }
    }

    public void OnAnimationAction(string key)
    {
        if (Entity?.PerformerCtrl is not { IsActiveAndVisable: true } view)
        {
            return;
        }

        if (key == "born_down")
        {
            ShowLanding(BattleConfig.Instance.ChessmanEnterStageRes, view.Pos);
        }
        else if (key == "jump_down" && _move != null)
        {
            // The dust belongs to the grid the piece occupies; the piece's own scene position
            // serves only when it has no grid.
            ShowLanding(BattleConfig.Instance.ChessmanLandRes, (_move.OccupyGrid?.Entity ?? Entity).Trans.ScenePos3D);
            view.Art.PlaySound("Sound/UI:chessmove", view);
        }
    }

    protected override void OnAnimPause(bool pause) => RoleAnimator?.Speed = pause ? 0 : 1;

    /// <summary>
    /// Sets _move and _unit before anything else is decided, because IsNew and both refreshes at
    /// the end read them.
    /// </summary>
    private void StartAnimating(Entity entity)
    {
        Animation?.Reset();
        _move = entity.GetComponent<ComGridOccupy>();
        _unit = entity.Unit;
        _move?.MoveCallback += _onMoveEvent;
        _unit?.UnitStateChangeCallback += _onUnitStateChange;
        entity.Abnormity.AbnormityChangeDelg += _onAbnormityChange;
        // The order matters: a dead unit must not run or be born. One that died 1500 ms ago enters
        // its death clip at 1.5 s instead of falling again.
        if (_unit is { IsAlive: false })
        {
            PlayAnim(DeathAnim, DeathPriority, curTime: _unit.CurrentUnitStateLastTimeMs / 1000f);
        }
        else if (_move is { IsMoving: true })
        {
            OnMoveEvent(_move, started: true);
        }
        else if (IsNew(entity))
        {
            PlayAnim(BattleConfig.Instance.ChessmanAnimCfg.BornAnimName, 0);
        }

        RefreshDizziness();
        RefreshAreaResultState();
    }

    private void StopAnimating(Entity entity)
    {
        entity.Abnormity.AbnormityChangeDelg -= _onAbnormityChange;
        _unit?.UnitStateChangeCallback -= _onUnitStateChange;
        _move?.MoveCallback -= _onMoveEvent;
        _move = null;
        _unit = null;
        Animation?.Reset();
    }

    /// <summary>
    /// Tells a piece that has just appeared from one whose model is merely bound late. In a fight
    /// it must have been in the Born state for at most 99 ms. In preparation it must be made after
    /// the phase began and less than 500 ms ago, which at 50 ms per frame means fewer than 10
    /// frames.
    /// </summary>
    private bool IsNew(Entity entity)
    {
        BattleArea area = entity.BattleArea;
        int madeIn = entity.PerformerCtrl.CreateCtxFrame;
        return area.State switch
        {
            BattleAreaState.Fighting => _unit is { UnitState: UnitState.Born, CurrentUnitStateLastTimeMs: <= JustSummonedMs },
            BattleAreaState.Prepare =>
                madeIn > area.Context.PhaseStartFrame && BattleStuff.CurrentFrame - madeIn < JustPlacedMs / area.MsPerFrame,
            _ => false,
        };
    }

    /// <summary>A blow is seen to land when the weapon fires, and a skill's when its wind-up ends.</summary>
    private void LandStroke(EpcAnim cmd, float elapsed)
    {
        if (MotionOf(cmd.Anim) is not { Mark: > 0 and var mark })
        {
            return;
        }

        if (Entity!.WeaponCtrl?.CurrentWeapon is { IsAttacking: true } weapon && cmd.Anim.StartsWith("attack", StringComparison.Ordinal))
        {
            // With a wind-up of 300 ms, a length of 0.8 s and 0.1 s elapsed, the mark is due in
            // 0.2 s and 0.5 s remain after it.
            float windUp = weapon.WindUpMs / 1000f;
            Animation!.LandStroke(mark, windUp - elapsed, cmd.AnimDuration - windUp);
        }
        else if (cmd.AnimDuration == 0 && Entity.Skill?.Skills.Exists(static skill => skill.State == SkillState.PreCast) == true)
        {
            Animation!.LandStroke(mark, cmd.Duration - elapsed, 0);
        }
    }

    private void OnMoveEvent(ComGridOccupy move, bool started)
    {
        // A model without a jump clip runs through its jump instead. The end of a jump stops
        // nothing, because the rest of the clip is still the landing.
        if (move.IsJumping && AnimInfo[JumpAnim] is { } jump)
        {
            if (started)
            {
                Jump(move, jump);
            }
        }
        else if (started)
        {
            PlayAnim(RunAnim, 0);
            Animation?.SetSpeed(RunAnim, FixedMath.FixToFloat(BattleConfig.Instance.ChessRunSpeedParam));
        }
        else
        {
            StopAnim(RunAnim);
        }
    }

    /// <summary>
    /// The first part of the clip fills the move, and the rest is the landing. A clip's own landing event overrides the setting.
    /// </summary>
    private void Jump(ComGridOccupy move, RoleAnimStateInfo clip)
    {
        float elapsed = (Entity!.BattleArea.CurrentTimeMs - move.MoveStartTimeMs) / 1000f;
        // A clip of 1.2 s whose jump part ends at 400 ms, for a move of 600 ms, is stretched to
        // 1.2 * 600 / 400 = 1.8 s, so its first 0.4 s fill the move. The lower bound of 1 prevents
        // a division by zero.
        PlayAnim(JumpAnim, 0, clip.ClipLength * move.MoveDurationMs / Math.Max(1, BattleConfig.Instance.JumpAnimEndTimeMs), elapsed);
        if (Animation!.Current == JumpAnim && MotionOf(JumpAnim) is { EventTime: > 0 and var landing })
        {
            Animation.LandStroke(landing, move.MoveDurationMs / 1000f - elapsed, 0);
        }
    }

    private ModelMotion? MotionOf(string animName) => GetComponent<ModelRenderer>()?.Model?.Motions?.Find(animName);

    private void ShowLanding(string? effect, Vector3 spot)
    {
        if (Entity!.BattleArea.Art.ShowEffect(effect, LandingEffectSeconds, null, pos: spot with { Y = 0 }) is { } shown)
        {
            BattleEffect.Tie(shown, Entity);
        }
    }

    private void OnUnitStateChange(ComUnit unit, UnitState old, UnitState state)
    {
        if (state == UnitState.Dead)
        {
            PlayAnim(DeathAnim, DeathPriority);
        }
        else if (unit.IsAlive && Animation?.Current == DeathAnim)
        {
            // UpdatePresentation may have sunk the body into the ground, so a revived figure is
            // lifted back before it is born again.
            Transform.LocalPosition = Vector3.Zero;
            StopAnim(DeathAnim);
            PlayAnim(BattleConfig.Instance.ChessmanAnimCfg.BornAnimName, 0);
        }
    }

    /// <summary>
    /// Recomputed from the present state at each abnormity change, so several overlapping causes
    /// need no counting. Outside a running fight, or for a dead unit, it always stops the
    /// animation.
    /// </summary>
    private void RefreshDizziness()
    {
        if (Entity!.PerformerCtrl.IsHelpless && _unit is { IsAlive: true } && _unit.BattleArea.State == BattleAreaState.Fighting)
        {
            PlayAnim(DizzyAnim, DizzyPriority);
        }
        else
        {
            StopAnim(DizzyAnim);
        }
    }
}
