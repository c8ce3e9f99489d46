/*
 * Plays the prototype's battle scene and tests the path search on its board. The constructor
 * instantiates the template, and both tests then work on the first chess table. One takes a round
 * through Ready, Fight, Over and back to Ready by taps and waiting, while the other marks cells as
 * obstacles by hand and asks FindWayGrid for a route.
 */
namespace Vexmoor.Client.Tests;

public sealed class PrototypeTests : ClientTest
{
    private readonly BattleManager _game;

    public PrototypeTests()
    {
        _game = Assets.Load<Template>("Developer/Prototype")!.Instantiate().GetComponent<BattleManager>()!;
        Frames(1, 0);
    }

    private ChessTableControl Table => _game.ChessTables[0];

    [Fact]
    public void ARoundIsPlayedByTapsAndEndsWithEveryPieceBackOnItsCell()
    {
        Assert.Equal("准备阶段,剩余时间:10", _game.m_battlePanel.m_remainderTimeText.Value);
        Driver.Tap("Enemies");
        for (int i = 0; i < 3; i++)
        {
            Driver.Tap($"Offer{i}/m_SelectButton");
            Tap(Table.Warehouse[0]);
            // This tap must not settle the piece: the closing check finds obstacles only at (0,
            // 1), (1, 1) and (2, 1).
            Tap(Table.Field[0, 4]);
            Tap(Table.Field[i, 1]);
        }

        Driver.WaitUntil(() => _game.RoundState == BattleRoundState.Fight, seconds: 11);
        Assert.Equal([Table.Field[7, 7], Table.Field[6, 7]], Table.Enemies.Select(enemy => enemy.CurChessElement));
        Driver.WaitUntil(() => _game.RoundState == BattleRoundState.Over, seconds: 51);
        Assert.Contains(Table.Enemies, enemy => enemy.Data.IsDead);
        Driver.WaitUntil(() => _game.RoundState == BattleRoundState.Ready, seconds: 6);

        Assert.Equal(
            [(0, 1), (1, 1), (2, 1)], Table.Field.Cast<ChessElement>().Where(cell => cell.isObstacle).Select(cell => (cell.x, cell.y)));
        Assert.All(Table.OwnPieces, hero => Assert.Equal((100, true), (hero.Data.curHp, hero.SceneObject.ActiveSelf)));
    }

    [Fact]
    public void TheSearchGoesAroundPiecesButMayEndOnOne()
    {
        var grid = new FindWayGrid(Table.Field);
        // The goal is blocked too, yet it ends the route. With [1, 0] closed the way goes
        // diagonally over [1, 1], and the start is not part of the answer.
        Table.Field[1, 0].isObstacle = Table.Field[2, 0].isObstacle = true;
        Assert.Equal([Table.Field[1, 1], Table.Field[2, 0]], grid.FindWay(Table.Field[0, 0], Table.Field[2, 0]));

        // Now the three neighbours of the corner [0, 0] are closed, so no route exists and the
        // answer is null.
        Table.Field[0, 1].isObstacle = Table.Field[1, 1].isObstacle = true;
        Assert.Null(grid.FindWay(Table.Field[0, 0], Table.Field[2, 0]));
    }

    private void Tap(ChessElement cell) => Driver.Tap(cell);
}
