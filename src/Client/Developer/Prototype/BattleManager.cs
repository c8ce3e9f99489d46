/*
 * Runs the prototype's rounds on eight boards. OnStart creates the boards and begins the first
 * round; Update then cuts the elapsed time into fixed steps, and Step moves the fights on and
 * changes the stage when its time is up. The stages go from Ready to Fight to Over and back to
 * Ready. A fight also ends early once each board has reported through ReportFightOver. A board's
 * controlId is its index in the list, which opponents, camera and commands rely on.
 */
namespace Vexmoor.Client;

/// <summary>An early form of the game: eight boards and a cycle of timed stages. It shares nothing with a real match.</summary>
public sealed class BattleManager : Component, IUpdate
{
    private const int Boards = 8, BoardSpacing = 10;

    private static readonly string[] FakeFreshList = ["h001s1", "h002s1", "h003s1", "h004s1", "h005s1"];

    // For each board, the board whose pieces it fights.
    private static readonly int[] Opponents = [1, 0, 3, 4, 5, 6, 7, 0];

    public List<string> EnenemyList = [];
    public BattlePanel m_battlePanel = null!;

    private readonly List<ChessTableControl> _chessTables = [];
    /// <summary>
    /// A set, so that a board which reports more than once in a stage counts once.
    /// </summary>
    private readonly HashSet<int> _finishedBoards = [];
    private int _curPlayerControlId;
    /// <summary>
    /// Time in a stage is counted in whole steps and starts again at each change of stage.
    /// </summary>
    private int _stepsInStage;
    private float _unspentSeconds;

    public static BattleManager? Instance { get => field.IfAlive(); private set; }

    public IReadOnlyList<ChessTableControl> ChessTables => _chessTables;

    public BattleRoundState RoundState { get; private set; }

    /// <summary>
    /// After 100 steps of 0.02 seconds the Ready stage has 10 - 2 = 8 seconds left.
    /// </summary>
    public float SecondsLeft => StageLimit - _stepsInStage * BattleParameter.FixedStep;

    private float StageLimit => RoundState switch
    {
        BattleRoundState.Ready => BattleParameter.BattleReadyTimeLimit,
        BattleRoundState.Fight => BattleParameter.BattleFightTimeLimit,
        _ => BattleParameter.BattleOverTimeLimit,
    };

    public void Update()
    {
        // The remainder is carried over: an update of 0.05 seconds runs two steps and leaves 0.01
        // for the next. A long update runs several steps, a short one perhaps none.
        for (_unspentSeconds += Time.Delta; _unspentSeconds >= BattleParameter.FixedStep; _unspentSeconds -= BattleParameter.FixedStep)
        {
            Step();
        }
    }

    public void CmdCreatBattle() => RpcCreatBattle(0);

    public void RpcCreatBattle(int id)
    {
        // Boards of an earlier battle are destroyed first, so the list holds just the new eight
        // and index and controlId stay equal.
        _chessTables.ForEach(table => table.SceneObject.Destroy());
        _chessTables.Clear();
        for (int i = 0; i < Boards; i++)
        {
            ChessTableControl table = GameEditorHelp.CreatChessTable();
            table.SceneObject.Name = "chessTables_" + i;
            table.Transform.SetParent(Transform);
            table.Transform.LocalPosition = Vector3.UnitX * BoardSpacing * i;
            table.Install(i);
            _chessTables.Add(table);
        }

        // The offers must exist before BeginRound fills them, and the boards before
        // SwitchControlId reads a camera point.
        m_battlePanel.Install();
        SwitchControlId(id);
        BeginRound();
    }

    public void SelfCreatNewChessman(string heroId) => CmdSelectNewChessman(_curPlayerControlId, heroId);

    public void CmdSelectNewChessman(int controlId, string heroId) => RpcSelectNewChessman(controlId, heroId);

    public void RpcSelectNewChessman(int controlId, string heroId) => _chessTables[controlId].AddToWarehouse(heroId);

    public void CmdChangeChessPos(int controlId, ChessElementData from, ChessElementData to) => RpcChangeChessPos(controlId, from, to);

    public void RpcChangeChessPos(int controlId, ChessElementData from, ChessElementData to) =>
        _chessTables[controlId].ChangeChessPos(from, to);

    /// <summary>Puts the heroes of <see cref="EnenemyList"/> into the first row of board 1.</summary>
    public void CreatFakeEnemey()
    {
        // Takes at most eight heroes, one for each column of the row.
        foreach ((int column, string heroId) in EnenemyList.Take(BattleParameter.ChessDissLenth).Index())
        {
            _chessTables[1].AddToField(heroId, column, 0);
        }
    }

    /// <summary>
    /// Makes this board the one that gets new pieces and moves the main camera to its view. The id
    /// must be the index of an existing board.
    /// </summary>
    public void SwitchControlId(int id)
    {
        m_battlePanel.controlId = _curPlayerControlId = id;
        Camera.Main?.Transform.Position = _chessTables[id].m_cameraPoint.Position;
        Camera.Main?.Transform.Rotation = _chessTables[id].m_cameraPoint.Rotation;
    }

    public void ReportFightOver(int controlId)
    {
        // Add is false for a repeated report, so the stage changes only once, at the eighth
        // different board.
        if (_finishedBoards.Add(controlId) && _finishedBoards.Count == Boards)
        {
            Enter(BattleRoundState.Over);
        }
    }

    protected override void OnCreate() => Instance = this;

    protected override void OnStart() => CmdCreatBattle();

    private void Step()
    {
        if (RoundState == BattleRoundState.Fight)
        {
            _chessTables.ForEach(static table => table.StepFight());
        }

        _stepsInStage++;
        // Zero still belongs to the stage; it ends on the step that takes the time below zero.
        if (SecondsLeft >= 0)
        {
            return;
        }

        switch (RoundState)
        {
            case BattleRoundState.Ready:
                BeginFight();
                break;
            case BattleRoundState.Fight:
                Enter(BattleRoundState.Over);
                break;
            case BattleRoundState.Over:
                BeginRound();
                break;
        }
    }

    private void BeginFight()
    {
        // Must come before the boards take their enemies: a board with an empty side reports at
        // once, and Enter clears the reports.
        Enter(BattleRoundState.Fight);
        foreach (ChessTableControl table in _chessTables)
        {
            // Pairs need not be mutual: board 2 fights copies of board 3's pieces, while board 3
            // fights copies of board 4's.
            table.TakeEnemies(_chessTables[Opponents[table.controlId]].OwnPieces);
        }
    }

    private void BeginRound()
    {
        // Brings survivors and fallen back to their starting cells before players may move pieces
        // again.
        _chessTables.ForEach(static table => table.ResetFormation());
        Enter(BattleRoundState.Ready);
        m_battlePanel.Refresh(FakeFreshList);
    }

    /// <summary>
    /// Each change of stage goes through here, so that the step count and the reports never carry
    /// over.
    /// </summary>
    private void Enter(BattleRoundState state)
    {
        RoundState = state;
        _stepsInStage = 0;
        _finishedBoards.Clear();
    }
}
