/*
 * Runs a bullet as a chain of flights. InitBullet starts the first; UpdateFrame then either homes
 * on the target or sits out the pause after a hit. Arrive makes the hit and ends the bullet or
 * leads on to Bounce, directly or through the pause, and Bounce picks the next unit and starts
 * another flight. The hit list lasts for the whole chain, while IgnoreTarget is replaced at each
 * bounce.
 */
namespace Vexmoor.Simulation;

public sealed class ResComBounceBullet : ResTraceBullet
{
    /// <summary>What kind of attack every hit after the first counts as.</summary>
    public AttackType BounceAtkType = AttackType.Other;

    /// <summary>How far the next unit may be, in cells.</summary>
    [FixedNumber] public long BounceDistance = 5 * FixedMath.One;

    /// <summary>How many hits it makes in all.</summary>
    public int MaxReflCnt = 5;

    /// <summary>The pause between a hit and the next jump, in which the bullet can't be seen.</summary>
    public int BounceDelayMs;
}

/// <summary>Homes on a unit and jumps on to the nearest other one, preferring those that it has not hit yet.</summary>
[ResMeta(typeof(ResComBounceBullet))]
public sealed class ComBounceBullet : ComUnitBullet
{
    private readonly PoolObjectHandleList<ComUnit> _hitList = new();
    private readonly Func<Entity, int, int> _rankCandidate;
    private int _flights;
    private int _waitTimeMs;
    private bool _isWaiting;

    public ComBounceBullet()
    {
        // Kept for reuse, because passing the method itself would create a new delegate at each
        // bounce.
        _rankCandidate = RankCandidate;
    }

    public override int MaxTargetCount { get; set; }

    private ResComBounceBullet Meta => (ResComBounceBullet)BulletMeta;

    public override void InitBullet(ref BulletDynamicData data)
    {
        base.InitBullet(ref data);
        if (data.IgnoreTarget != null)
        {
            // Listed as hit, the ignored unit ranks behind fresh ones even after IgnoreTarget has
            // moved on to another unit.
            _hitList.Add(data.IgnoreTarget);
        }

        StartFlight();
    }

    public override void UpdateFrame()
    {
        if (_isWaiting)
        {
            Wait();
        }
        else if (_flights > 0 && Home())
        {
            Arrive();
        }
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        base.OnInitialize(resMeta, createInfo);
        MaxTargetCount = Meta.MaxReflCnt;
        _flights = 0;
        _hitList.Clear();
    }

    protected override void OnUninitialize()
    {
        // A bullet removed during its pause must still take back the mark that BeginWait added.
        EndWait();
        base.OnUninitialize();
    }

    private void StartFlight()
    {
        EndWait();
        _flights++;
        TurnToTarget();
    }

    private void Arrive()
    {
        ComUnit victim = LivingTarget;
        if (victim != null && !_hitList.Contains(victim))
        {
            _hitList.Add(victim);
        }

        // The hit comes before the limit check, so the last one still lands: with a maximum of 5,
        // the fifth arrival hits and then explodes. A dodged hit ends the chain at once.
        if (victim == null || !ProcessHitUnit(victim, Entity.Trans.Angle) || _flights >= MaxTargetCount)
        {
            ProcessExplode(victim?.Entity);
        }
        else if (Meta.BounceDelayMs > 0)
        {
            BeginWait();
        }
        else
        {
            Bounce();
        }
    }

    private void BeginWait()
    {
        _isWaiting = true;
        _waitTimeMs = 0;
        Entity.Abnormity.Add(EntityAbnormityType.Invisable);
    }

    private void Wait()
    {
        // Staying on the unit makes the next search and flight start from where it is then, not
        // from where it was hit.
        if (Target != null)
        {
            Move(Target.Entity.Trans.Pos - Entity.Trans.Pos);
        }

        _waitTimeMs += BattleArea.MsPerFrame;
        // With a delay of 100 and 33 ms per frame, the sum reads 33, 66, 99 and 132, so the jump
        // comes in the fourth frame.
        if (_waitTimeMs >= Meta.BounceDelayMs)
        {
            Bounce();
        }
    }

    private void EndWait()
    {
        if (_isWaiting)
        {
            Entity.Abnormity.Remove(EntityAbnormityType.Invisable);
        }

        _isWaiting = false;
    }

    private void Bounce()
    {
        // Must be set before the search, since RankCandidate refuses this unit, which would
        // otherwise be the nearest.
        IgnoreTarget = Target;
        SetDefaultAttackType(Meta.BounceAtkType);
        Entity next = BattleArea.CollisionMgr.FindNearestObjectIncircle(
            Entity.Trans.Pos, Meta.BounceDistance, Entity.CampId, CampCheckType.All, (uint)PhysicsLayer.Unit, _rankCandidate, 0);
        if (next == null)
        {
            ProcessExplode(Target?.Entity);
            return;
        }

        Target = next.Unit;
        StartFlight();
    }

    private int RankCandidate(Entity candidate, int bestRank)
    {
        if (candidate.Unit == null || candidate.Unit == IgnoreTarget.Value || candidate.Abnormity.Check(EntityAbnormityType.ForbidSelection)
            || !TargetFilter.Check(Meta.TgtFilter, BattleArea, Entity, candidate))
        {
            return -1;
        }

        return _hitList.Contains(candidate.Unit) ? 1 : 2;
    }
}
