/*
 * Takes a skill from Ready to Using. TryCastSkill checks state, cost and prohibitions before it
 * searches for a target, then enters PreCast, or Using at once when there is no wind-up time.
 * UpdatePreCast checks again on each call and either falls back to Ready or, when the time is up,
 * goes on to Using. EnterPreCast and ExitPreCast pause and release the owner, and share the list
 * of effects that a break must remove.
 */
namespace Vexmoor.Simulation;

// Choosing a target and winding up.
public abstract partial class Skill
{
    private const string CastAnim = "skill01";

    private readonly List<(bool IsTarget, float TimeLeft, PreCastEffect Effect)> _preCastEffects = new(1);
    private BaseAttr _mpAttr;

    /// <summary>False, and nothing changes, when the skill is not ready, paid for, allowed or has no target.</summary>
    public bool TryCastSkill()
    {
        if (State != SkillState.Ready || _mpAttr.Value < Res.MpCost || IsForbidden())
        {
            return false;
        }

        if (!Res.Has(SkillFlag.NoPause) && OwnerHas(EntityAbnormityType.PauseSkill))
        {
            return false;
        }

        if (!FindTarget())
        {
            return false;
        }

        ChangeState(Res.PreCastTimeMs > 0 ? SkillState.PreCast : SkillState.Using);
        return true;
    }

    /// <summary>
    /// Only skills from a unit or from equipment can be forbidden here, each by its own abnormity
    /// or by the common one; NoForbidden lifts both.
    /// </summary>
    private bool IsForbidden() => !Res.Has(SkillFlag.NoForbidden) && Res.SkillSrc switch
    {
        SkillSource.Unit => OwnerHas(EntityAbnormityType.ForbidOnlySkill) || OwnerHas(EntityAbnormityType.ForbidSkill),
        SkillSource.Equipment => OwnerHas(EntityAbnormityType.ForbidOnlyEquipemt) || OwnerHas(EntityAbnormityType.ForbidSkill),
        _ => false,
    };

    private bool FindTarget()
    {
        // Without a finder the owner is the target. A failed search leaves the previous _target as
        // it was.
        Entity target = Res.Finder == null ? Entity : Res.Finder.FindResult(this);
        if (target != null)
        {
            _target = target;
        }

        return target != null;
    }

    private void EnterPreCast()
    {
        PauseOwner(true);
        if (Res.Has(SkillPreCastFlag.LookAtTarget | SkillPreCastFlag.KeepLookAtTarget))
        {
            LookAtTarget();
        }

        float seconds = Res.PreCastTimeMs / 1000f;
        Entity.Performer.PlayAnim(CastAnim, 0, Res.Has(SkillPreCastFlag.PreCastAnimTimeScaled) ? seconds : 0, seconds);
        ShowPreCastEffects(onlyOnTarget: false);
    }

    private void UpdatePreCast()
    {
        bool silenced = OwnerHas(EntityAbnormityType.ForbidOnlySkill)
            || (OwnerHas(EntityAbnormityType.ForbidSkill) && !Res.Has(SkillFlag.NoForbidden));
        if (silenced || (Res.MpCost > 0 && _mpAttr.Value < Res.MpCost) || !KeepTarget())
        {
            ChangeState(SkillState.Ready);
            return;
        }

        if (CurStateLastTimeMs < Res.PreCastTimeMs)
        {
            if (Res.Has(SkillPreCastFlag.KeepLookAtTarget))
            {
                LookAtTarget();
            }

            return;
        }

        // The wind-up is complete, so effects may play out their remaining time. Clearing the list
        // before the state change keeps RemovePreCastEffects from cutting them off.
        foreach ((_, float timeLeft, PreCastEffect effect) in _preCastEffects)
        {
            BattleArea.ArtBase.EndPreCastEffect(effect, timeLeft);
        }

        _preCastEffects.Clear();
        ChangeState(SkillState.Using);
    }

    private void ExitPreCast()
    {
        RemovePreCastEffects(onlyOnTarget: false);
        PauseOwner(false);
    }

    private bool KeepTarget()
    {
        // Without CheckTarget the target is not examined, even if it is gone. With it, a target
        // must exist and satisfy the finder, if there is one.
        if (!Res.Has(SkillPreCastFlag.CheckTarget) || (TargetEntity is { } target && (Res.Finder?.CheckResultValid(this, target) ?? true)))
        {
            return true;
        }

        if (!Res.Has(SkillPreCastFlag.ReselectTargetOnInvalid) || !FindTarget())
        {
            return false;
        }

        // FindTarget has already stored the new target, so the effects shown next appear on it,
        // while those on the caster play on.
        RemovePreCastEffects(onlyOnTarget: true);
        ShowPreCastEffects(onlyOnTarget: true);
        return true;
    }

    private void LookAtTarget()
    {
        if (TargetEntity is { } target && target != Entity)
        {
            Entity.Trans.SetDirection(target.Trans.Pos - Entity.Trans.Pos, null);
        }
    }

    private void ShowPreCastEffects(bool onlyOnTarget)
    {
        if (!BattleArea.ArtBase.Visible)
        {
            return;
        }

        foreach (SkillPreCastEffectItem item in Res.PreCastEffects)
        {
            if (onlyOnTarget && !item.IsTarget)
            {
                continue;
            }

            PreCastEffect effect = BattleArea.ArtBase.ShowPreCastEffect(item, (item.IsTarget ? TargetEntity : Entity).Performer, SkinId);
            if (effect != default && item.RemoveOnBreak)
            {
                // The time kept is what the effect has left after the wind-up, in seconds: 1.5
                // shown with 1000 ms of wind-up leaves 0.5.
                _preCastEffects.Add((item.IsTarget, item.ShowTime - Res.PreCastTimeMs / 1000f, effect));
            }
        }
    }

    private void RemovePreCastEffects(bool onlyOnTarget)
    {
        // Runs backwards so that RemoveAt does not shift entries still to be visited.
        for (int i = _preCastEffects.Count - 1; i >= 0; i--)
        {
            if (onlyOnTarget && !_preCastEffects[i].IsTarget)
            {
                continue;
            }

            BattleArea.ArtBase.EndPreCastEffect(_preCastEffects[i].Effect, 0);
            BattleArea.ArtBase.StopSound(_preCastEffects[i].Effect.Sound);
            _preCastEffects.RemoveAt(i);
        }
    }
}
