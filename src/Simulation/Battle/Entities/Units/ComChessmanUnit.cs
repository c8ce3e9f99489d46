/*
 * Makes a piece's decisions, each of which answers how many milliseconds to wait before the next.
 * AiRefresh goes through a fixed order: wait out a move or stun, chase a locked target, cast a
 * skill, keep the current target, and last move toward a new one. Moves are started through
 * StartMove, whose duration lengthens the wait, and NoMove stands for a move that did not start.
 */
namespace Vexmoor.Simulation;

/// <summary>A piece's unit. Its decisions bring it into range and cast its skills; the weapon attacks by itself.</summary>
[ResMeta(typeof(ResMetaChessmanUnit))]
public sealed class ComChessmanUnit : ComUnit
{
    private const int NoMove = -1;

    public ResMetaChessmanUnit ChessmanMeta { get; private set; }

    /// <summary>The last decision started a move toward an enemy.</summary>
    public bool IsMove { get; private set; }

    protected override UnitTypeFlag InternalUnitFlag => UnitTypeFlag.Chessman;

    private static ChessmanAiConfig Timing => BattleConfig.Instance.ChessmanAiCfg;

    private long Reach => Entity.Attr.GetAttrValue(AttrType.AttackDistance);

    /// <summary>
    /// The division drops the remainder, so an attribute of 2500 adds 2 and anything below 1000
    /// adds nothing.
    /// </summary>
    public int GenerateAiDelay(int min, int max) =>
        BattleArea.Random.NextInt(min, max) + (int)(Entity.Attr.GetAttrValue(AttrType.AiDelay) / 1000);

    /// <summary>Starts one leg of the way to the nearest reachable enemy; answers its duration, or -1.</summary>
    public int DoJumpNormal()
    {
        BattleGridPathFinder paths = BattleArea.GridMgr.PathFinder;
        // The path finder is shared through the grid manager, so a search starts afresh from this
        // piece's cell before end positions are added. Each visible enemy adds one, so the path
        // may end within reach of any of them.
        paths.InitPathFind(Entity.Trans.GridPos);
        long reach = Reach;
        foreach (ComUnit unit in BattleArea.UnitList)
        {
            if (IsVisibleEnemy(unit))
            {
                paths.AddValidEndPos(unit.Entity.Trans.GridPos, reach);
            }
        }

        return MoveToNextCorner(paths);
    }

    /// <summary>Jumps to the farthest row that has a free cell within reach of an enemy; answers the duration, or -1.</summary>
    public int DoJumpAssassin()
    {
        int width = BattleArea.AreaWidth;
        int height = BattleArea.AreaHeight;
        bool fromRight = BattleArea.Random.NextRandom() % 2 == 1;
        // The camp decides which edge the search starts from: with 8 rows, row 0 of the loop is
        // row 7 for the board's own camp and row 0 for others. The random side only settles which
        // column wins within a row.
        bool fromTop = Entity.CampId == BattleArea.CampId;
        for (int row = 0; row < height; row++)
        {
            for (int column = 0; column < width; column++)
            {
                ComGrid cell = BattleArea.GridMgr.GetGrid(fromRight ? width - 1 - column : column, fromTop ? height - 1 - row : row);
                if (cell.OccupyEntity == null && ReachesEnemyFrom(cell))
                {
                    // The first fitting cell is final; if the move to it is refused, no other cell
                    // is tried.
                    return StartMove(cell);
                }
            }
        }

        return NoMove;
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        IsMove = false;
        // Set before the base call, so that overrides run from there, such as AiStart, would find
        // the record.
        ChessmanMeta = (ResMetaChessmanUnit)resMeta;
        base.OnInitialize(resMeta, createInfo);
    }

    protected override void AiStart() => AiRefreshLeftTimeMs = ChessmanMeta.JumpMethod == JumpMethod.Assassin
        ? BattleArea.Random.NextInt(Timing.AssassinInitDelayMinMs, Timing.AssassinInitDelayMaxMs)
        : BattleArea.Random.NextInt(Timing.NormalInitDelayMinMs, Timing.NormalInitDelayMaxMs);

    protected override int AiRefresh()
    {
        EntityAbnormity status = Entity.Abnormity;
        // All three must be forbidden. A piece that only cannot move still goes on to cast or
        // attack.
        bool stunned = !status.CheckCanMove() && !status.CheckCanAttack() && !status.CheckCanSkill();
        if (Move is { IsUpdating: true } || stunned)
        {
            return Timing.IdleDelayMs;
        }

        // Comes before the skills, so none is cast from here while the locked target lives.
        if (LockTarget is { IsAlive: true } taunter)
        {
            return Chase(taunter);
        }

        // The extra slots go first, and the first successful cast ends the decision, so at most
        // one skill is cast each time.
        if (Entity.Skill is { } skills && (TryCast(skills.ExtSlots) || TryCast(skills.Slots)))
        {
            return GenerateAiDelay(Timing.SkillDelayMinMs, Timing.SkillDelayMaxMs);
        }

        if (Entity.WeaponCtrl == null)
        {
            return Stand();
        }

        // A living, visible target within reach is kept even if another enemy is nearer; otherwise
        // the nearest is chosen anew.
        if (CurrentAttackTarget is { IsAlive: true } target && target.Entity.Abnormity.CheckVisableForEnemy() && InReach(target))
        {
            return Stand();
        }

        CurrentAttackTarget = FindNearestEnemy()?.Unit;
        if (CurrentAttackTarget == null)
        {
            return Timing.IdleDelayMs;
        }

        // A piece that cannot move keeps the new target although it is out of reach.
        if (InReach(CurrentAttackTarget) || !status.CheckSelfCanMove() || !Movable)
        {
            return Stand();
        }

        int moveMs = ChessmanMeta.JumpMethod switch
        {
            JumpMethod.Normal => DoJumpNormal(),
            JumpMethod.Assassin => DoJumpAssassin(),
            _ => NoMove,
        };
        IsMove = moveMs >= 1;
        return DelayAfter(moveMs);
    }

    private static bool TryCast(List<SkillSlot> slots)
    {
        for (int i = 0; i < slots.Count; i++)
        {
            if (slots[i].Skill?.TryCastSkill() == true)
            {
                return true;
            }
        }

        return false;
    }

    private int Stand()
    {
        IsMove = false;
        return Timing.IdleDelayMs;
    }

    /// <summary>
    /// The next decision falls after the arrival: a move of 600 ms and a drawn delay of 100 give
    /// 700. NoMove gives the idle delay.
    /// </summary>
    private int DelayAfter(int moveMs) =>
        moveMs >= 1 ? moveMs + GenerateAiDelay(Timing.MoveDelayMinMs, Timing.MoveDelayMaxMs) : Timing.IdleDelayMs;

    private int Chase(ComUnit taunter)
    {
        CurrentAttackTarget = taunter;
        if (InReach(taunter) || !Movable || taunter.Entity.Abnormity.Check(EntityAbnormityType.ForbidSelection))
        {
            return Timing.IdleDelayMs;
        }

        BattleGridPathFinder paths = BattleArea.GridMgr.PathFinder;
        paths.InitPathFind(Entity.Trans.GridPos);
        // The locked target is the only end position, so other enemies do not divert the path.
        paths.AddValidEndPos(taunter.Entity.Trans.GridPos, Reach);
        return DelayAfter(MoveToNextCorner(paths));
    }

    private bool InReach(ComUnit unit) => SqrDistanceTo(unit) <= FixedMath.FixSquare(Reach);

    private bool ReachesEnemyFrom(ComGrid cell)
    {
        long reach = Reach;
        foreach (ComUnit unit in BattleArea.UnitList)
        {
            if (!IsVisibleEnemy(unit))
            {
                continue;
            }

            IntVec2 at = unit.Entity.Trans.GridPos;
            // The piece does not stand on this cell yet, so the distance comes from grid
            // coordinates instead of SqrDistanceTo.
            if (BattleConst.GetGridDist(at.x - cell.X, at.y - cell.Y) <= reach)
            {
                return true;
            }
        }

        return false;
    }

    private int MoveToNextCorner(BattleGridPathFinder paths) =>
        paths.ProcessFindNextCornor(out IntVec2 corner) ? StartMove(BattleArea.GridMgr.GetGrid(corner.x, corner.y)) : NoMove;

    /// <summary>
    /// The duration is read only after MoveTo has accepted the cell.
    /// </summary>
    private int StartMove(ComGrid cell) => Move.MoveTo(cell) ? Move.MoveDurationMs : NoMove;
}
