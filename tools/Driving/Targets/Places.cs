/*
 * Resolves targets given by numbers and lists the occupied ones, searching the scene's nodes anew
 * instead of keeping any state. Find and Taken share the same helpers: Cells narrows the grids to
 * the watched area, Pieces matches bodies to those cells by position, and Row picks the cards of
 * one grid type.
 */
namespace Vexmoor.Driving;

/// <summary>Targets that are given by numbers: pixels, and the places of the watched player's board.</summary>
internal static class Places
{
    private const float HalfACell = 0.5f;

    /// <summary>
    /// Each pattern needs its exact count of numbers, so a wrong count gives null, as does a place
    /// that is not found. "at" counts y from the top: 100,200 in a window 750 high becomes (100,
    /// 550).
    /// </summary>
    public static Target? Find(string kind, int[] numbers) => (kind, numbers) switch
    {
        ("at", [int x, int y]) => new PointTarget(new Vector2(x, Screen.Height - y)),
        ("cell", [int x, int y]) => TargetOf(Cells().FirstOrDefault(cell => (cell.GridX, cell.GridY) == (x, y))),
        ("piece", [int x, int y]) => TargetOf(Pieces().FirstOrDefault(piece => (piece.Cell.GridX, piece.Cell.GridY) == (x, y)).Body),
        ("hand", [int index]) => TargetOf(Row(EGridType.Hand).FirstOrDefault(place => place.Index == index)),
        ("share", [int index]) => TargetOf(Row(EGridType.Share).FirstOrDefault(place => place.Index == index)),
        _ => null,
    };

    /// <summary>The targets of the places on which a piece stands.</summary>
    public static IEnumerable<string> Taken() => Pieces().Select(piece => $"piece:{piece.Cell.GridX},{piece.Cell.GridY}")
        .Concat(Row(EGridType.Hand).Where(place => place.Data != null).Select(place => $"hand:{place.Index}"))
        .Concat(Row(EGridType.Share).Where(place => place.Data != null).Select(place => $"share:{place.Index}"));

    public static bool IsPlace(Transform node) => node.GetComponent<BattleChessGrid>() != null
        || node.GetComponent<HeroCardElement>() != null || node.GetComponent<ChessmanRaycastCollider>() != null;

    private static SceneTarget? TargetOf(Component? component) => component == null ? null : new SceneTarget(component.Transform);

    private static IEnumerable<T> All<T>()
        where T : class => Shown.Nodes().Select(node => node.GetComponent<T>()).OfType<T>();

    private static IEnumerable<BattleChessGrid> Cells() => All<BattleChessGrid>().Where(cell => cell.OwnId == BattleStuff.LockArea?.Id);

    // The watched player's own places come before a teammate's.
    private static IEnumerable<HeroCardElement> Row(EGridType type) =>
        All<HeroCardElement>().Where(place => place.GridType == type).OrderBy(place => place.OwnId != BattleStuff.LockPlayer?.ID);

    /// <summary>
    /// Position alone decides which cell a piece is on: it must be less than 0.5 away along both X
    /// and Z, and height is ignored. An offset of 0.4 matches, exactly 0.5 does not.
    /// </summary>
    private static IEnumerable<(ChessmanRaycastCollider Body, BattleChessGrid Cell)> Pieces()
    {
        // Copied once, because the query goes through the cells for each body and would otherwise
        // search the scene every time.
        BattleChessGrid[] cells = [.. Cells()];
        return from body in All<ChessmanRaycastCollider>()
               where body.Entity != null
               from cell in cells
               let offset = Vector3.Abs(body.Transform.Position - cell.Transform.Position)
               where offset.X < HalfACell && offset.Z < HalfACell
               select (body, cell);
    }
}
