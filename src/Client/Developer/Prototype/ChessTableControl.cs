/*
 * Keeps one player's pieces and the copies they fight. New heroes enter the warehouse; in the
 * Ready stage two selections move a piece, through BattleManager and back into ChangeChessPos,
 * which also updates the formation. For a fight TakeEnemies copies another board's pieces,
 * StepFight advances both sides and CheckFightOver reports the end. ResetFormation then removes
 * the copies and returns the own pieces to their starting cells. The formation therefore holds
 * starting places, not where pieces stand during a fight.
 */
namespace Vexmoor.Client;

/// <summary>One board of the prototype: its warehouse and field, its own pieces and this round's enemies.</summary>
public sealed class ChessTableControl : NetControlTag
{
    private const int Side = BattleParameter.ChessDissLenth;

    public PlayerWarehouse m_warehouse = null!;
    public ChessDiss m_chessDiss = null!;
    public Transform m_cameraPoint = null!;
    public Transform m_scenePoint_A = null!;
    public Transform m_scenePoint_B = null!;

    // The own pieces on the field, each with the cell on which it begins a fight.
    private readonly OrderedDictionary<HeroControl, ChessElement> _formation = [];
    /// <summary>
    /// Copies made for this board alone, which it also destroys; the other board keeps its pieces.
    /// </summary>
    private readonly List<HeroControl> _enemies = [];
    /// <summary>
    /// The cell whose piece waits for a target; null when nothing is selected.
    /// </summary>
    private ChessElement? _curSelect;

    public List<ChessElement> Warehouse { get; } = [];

    public ChessElement[,] Field { get; } = new ChessElement[Side, Side];

    /// <summary>
    /// A live view of the formation, in its order; pieces in the warehouse are not in it.
    /// </summary>
    public IReadOnlyList<HeroControl> OwnPieces => _formation.Keys;

    public IReadOnlyList<HeroControl> Enemies => _enemies;

    public void Install(int id)
    {
        controlId = id;
        m_warehouse.Install(Warehouse, OnSelectChessElement);
        m_chessDiss.Install(Field, OnSelectChessElement);
        GameEditorHelp.CreatSceneSkin("SceneSkin_01", m_scenePoint_A);
        GameEditorHelp.CreatSceneSkin("SceneSkin_02", m_scenePoint_B);
    }

    /// <summary>Nothing happens when the warehouse is full.</summary>
    public void AddToWarehouse(string heroId)
    {
        if (Warehouse.Find(cell => cell.Chessman == null) is { } free)
        {
            Create(heroId, free);
        }
    }

    public void AddToField(string heroId, int x, int y)
    {
        // Asks for starting cells, not for present occupants: a cell whose piece has walked off in
        // a fight still counts as taken.
        if (!_formation.ContainsValue(Field[x, y]) && Create(heroId, Field[x, y]) is { } hero)
        {
            _formation[hero] = Field[x, y];
        }
    }

    public void OnSelectChessElement(ChessElement cell)
    {
        // Pieces can be moved only between fights, and rows 4 and up belong to the enemy.
        if (BattleManager.Instance is not { RoundState: BattleRoundState.Ready } manager
            || cell.y >= BattleParameter.ChessDissDivisionLimit)
        {
            return;
        }

        if (_curSelect != null && cell.Chessman == null)
        {
            manager.CmdChangeChessPos(controlId, _curSelect.Data, cell.Data);
            _curSelect = null;
        }
        else
        {
            // Another occupied cell takes over the selection; the same cell again, or an empty one
            // with nothing selected, clears it.
            _curSelect = cell != _curSelect && cell.Chessman != null ? cell : null;
        }
    }

    public void ChangeChessPos(ChessElementData from, ChessElementData to)
    {
        ChessElement target = CellOf(to);
        // Checked again here because the command can arrive without a selection on this board.
        if (CellOf(from).Chessman is not { } hero || target.Chessman != null)
        {
            return;
        }

        if (to.CurType == ChessElementData.Type.Warehouse)
        {
            // A piece in the warehouse takes no part in fights, so it leaves the formation.
            _formation.Remove(hero);
        }
        else
        {
            // Adds a piece that comes from the warehouse, or changes the starting cell of one
            // already on the field.
            _formation[hero] = target;
        }

        hero.Move(CellOf(from), target);
    }

    /// <summary>Copies another board's pieces onto the far half.</summary>
    public void TakeEnemies(IReadOnlyList<HeroControl> pieces)
    {
        RemoveEnemies();
        foreach (HeroControl piece in pieces)
        {
            // Turns the place by half a circle: a piece at (2, 1) is copied to (7 - 2, 7 - 1) =
            // (5, 6). The piece's name serves as the hero id, and a piece without a cell is left
            // out.
            if (piece.CurChessElement is { } cell && Create(piece.Name, Field[Side - 1 - cell.x, Side - 1 - cell.y]) is { } copy)
            {
                _enemies.Add(copy);
            }
        }

        // A side may be empty from the start, and such a fight is over at once.
        CheckFightOver();
    }

    public void StepFight()
    {
        // The own side acts first in each step, so its blows land before the enemies' turn.
        Step(OwnPieces, _enemies);
        Step(_enemies, OwnPieces);
    }

    public void CheckFightOver()
    {
        // All is true for an empty list, so a side without pieces counts as beaten.
        if (OwnPieces.All(hero => hero.Data.IsDead) || _enemies.All(hero => hero.Data.IsDead))
        {
            BattleManager.Instance?.ReportFightOver(controlId);
        }
    }

    public void ResetFormation()
    {
        // Every cell is freed first: a piece may stand on the cell to which another returns.
        RemoveEnemies();
        foreach (HeroControl hero in OwnPieces)
        {
            hero.CurChessElement?.RemoveChessman();
        }

        foreach ((HeroControl hero, ChessElement cell) in _formation)
        {
            hero.Revive();
            hero.SetPositon(cell);
        }
    }

    private static void Step(IReadOnlyList<HeroControl> side, IReadOnlyList<HeroControl> foes)
    {
        for (int i = 0; i < side.Count; i++)
        {
            // The dead are neither skipped here nor taken out of the foes; StepFight gets both
            // sides whole.
            side[i].StepFight(foes);
        }
    }

    /// <summary>
    /// The warehouse is a single row, so only X is used there.
    /// </summary>
    private ChessElement CellOf(ChessElementData data) =>
        data.CurType == ChessElementData.Type.Warehouse ? Warehouse[data.CurIndex.X] : Field[data.CurIndex.X, data.CurIndex.Y];

    /// <summary>
    /// Returns null after logging when the id is unknown, and callers then record nothing.
    /// </summary>
    private HeroControl? Create(string heroId, ChessElement cell)
    {
        if (GameEditorHelp.CreatHero(heroId) is not { } hero)
        {
            Log.Error("不存在英雄角色" + heroId);
            return null;
        }

        hero.controlId = controlId;
        hero.Transform.SetParent(Transform);
        hero.SetPositon(cell);
        return hero;
    }

    private void RemoveEnemies()
    {
        foreach (HeroControl enemy in _enemies)
        {
            // The cell must be freed as well, or it would stay an obstacle after its piece is
            // gone.
            enemy.CurChessElement?.RemoveChessman();
            enemy.SceneObject.Destroy();
        }

        _enemies.Clear();
    }
}
