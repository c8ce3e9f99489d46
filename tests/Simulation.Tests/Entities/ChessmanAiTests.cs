/*
 * Runs chess pieces on a board of their own and checks when they think, whom they pick and where
 * they stop. Thinker makes a piece with its AI switched on; tests add rivals, step the board and
 * read place and target. xUnit builds a new instance for each case, so every case has a fresh
 * board, which Dispose releases.
 */
using static Vexmoor.Simulation.EntityAbnormityType;
using static Vexmoor.Simulation.Tests.TestBoard;

namespace Vexmoor.Simulation.Tests;

public sealed class ChessmanAiTests : IDisposable
{
    private readonly TestBoard _board = new();

    public void Dispose() => _board.Dispose();

    [Theory]
    [InlineData(JumpMethod.Normal, 5, 999)]
    [InlineData(JumpMethod.Assassin, 1500, 1999)]
    public void CreatingAPieceDrawsItsFirstDelay(JumpMethod method, int least, int most)
    {
        Entity piece = null;
        // The delay costs exactly one random draw; a second one would shift the later draws of a
        // repeatable battle.
        Assert.Equal(1, _board.CountDraws(() => piece = _board.Unit(0, 0, OwnCamp, new ResMetaChessmanUnit { JumpMethod = method })));
        Assert.InRange(piece.Unit.AiRefreshLeftTimeMs, least, most);
    }

    [Fact]
    public void APieceWalksUntilTheEnemyIsExactlyInReach()
    {
        Entity piece = Thinker(3, 0), enemy = _board.Unit(3, 7, EnemyCamp);
        _board.Step(200);

        // Units stand in the middle of their cells, so the enemy is at 7.5 and the piece stops at
        // 5.5, exactly its reach of 2.
        Assert.Equal(
            (Vec(3.5, 5.5), enemy.Unit, false), (piece.Trans.Pos, piece.Unit.CurrentAttackTarget, ((ComChessmanUnit)piece.Unit).IsMove));
    }

    /// <summary>
    /// IgnoreCtrl cancels ForbidMove but not PauseMove, and being unable to attack or use skills
    /// does not stop a piece from walking.
    /// </summary>
    [Theory]
    [InlineData(false, ForbidMove)]
    [InlineData(false, PauseMove, IgnoreCtrl)]
    [InlineData(true, ForbidMove, ForbidAttack, ForbidSkill, IgnoreCtrl)]
    [InlineData(true, ForbidAttack, ForbidSkill)]
    public void OnlyAFreePieceWalks(bool walks, params EntityAbnormityType[] flags)
    {
        Entity piece = Thinker(3, 0);
        piece.Abnormity.Add(flags);
        _board.Unit(3, 7, EnemyCamp);
        _board.Step(40);

        Assert.Equal(walks, piece.Trans.GridPos.y > 0);
    }

    [Fact]
    public void ATauntDrawsAPieceAwayFromANearerEnemy()
    {
        Entity piece = Thinker(0, 0), near = _board.Unit(1, 0, EnemyCamp), taunter = _board.Unit(0, 7, EnemyCamp);
        piece.Unit.LockTarget = taunter.Unit;
        _board.Step(200);
        Assert.Equal(Vec(0.5, 5.5), piece.Trans.Pos);

        // Once the locked target is dead, the choice falls back to the nearest enemy within 15
        // frames.
        taunter.Unit.GoDie(DeathReason.Logic, null);
        _board.Step(15);
        Assert.Same(near.Unit, piece.Unit.CurrentAttackTarget);
    }

    /// <summary>
    /// Behind depends on the camp: from row 4, one side lands two rows up at 6 and the other two
    /// rows down at 2. Sixty frames are 4500 ms, well past the longest first delay of 1999 ms.
    /// </summary>
    [Theory]
    [InlineData(OwnCamp, EnemyCamp, 6)]
    [InlineData(EnemyCamp, OwnCamp, 2)]
    public void AnAssassinLandsBehindTheEnemy(uint camp, uint enemyCamp, int row)
    {
        Entity assassin = Thinker(0, 0, camp, new() { JumpMethod = JumpMethod.Assassin });
        _board.Unit(5, 4, enemyCamp);
        _board.Step(60);

        Assert.Equal(new IntVec2(5, row), assassin.Trans.GridPos);
    }

    [Fact]
    public void TheNearestEnemyIsTheFirstVisibleOneAndARootedKindLooksOnlyAsFarAsItReaches()
    {
        ComUnit tower = Thinker(3, 3, OwnCamp, new() { Movable = false }).Unit;
        _board.Unit(3, 4, EnemyCamp).Abnormity.Add(Hidden);
        _board.Unit(2, 3);
        // Both stand exactly 2 away, so the tie goes to the one found first. The nearer units are
        // passed over, one hidden and one not an enemy.
        Entity first = _board.Unit(5, 3, EnemyCamp), second = _board.Unit(1, 3, EnemyCamp);
        Assert.Same(first, tower.FindNearestEnemy());

        first.Unit.GoDie(DeathReason.Logic, null);
        // At 2.001 the last enemy is out of reach, and a piece that cannot move does not look
        // further.
        second.Trans.Pos -= Vec(0.001, 0);
        Assert.Null(tower.FindNearestEnemy());
    }

    [Fact]
    public void SlownessAddsToDelaysAndEqualBoundsDrawNothing()
    {
        var unit = (ComChessmanUnit)Thinker(0, 0).Unit;
        unit.Entity.Attr.InitAttrAttr(AttrType.AiDelay, Fix(0.25));

        // AiDelay is in seconds and is added: 500 + 250 = 750, where scaling would give 625.
        Assert.Equal(0, _board.CountDraws(() => Assert.Equal(750, unit.GenerateAiDelay(500, 500))));
    }

    private Entity Thinker(int x, int y, uint camp = OwnCamp, ResMetaChessmanUnit unit = null)
    {
        Entity piece = _board.Unit(x, y, camp, unit, typeof(ComWeaponCtrl));
        piece.Unit.AiRunning = true;
        return piece;
    }
}
