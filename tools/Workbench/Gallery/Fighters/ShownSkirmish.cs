namespace Vexmoor.Workbench;

/// <summary>A fight of two line-ups on the stage of a match that has no players.</summary>
public sealed class ShownSkirmish : Component, IUpdate
{
    private const uint BoardId = 1;
    private const int Size = 8, LongestFightMs = 45_000;

    public BattleArea Board { get; private set; } = null!;

    /// <summary>The first piece of the near side.</summary>
    public Entity Lead { get; private set; } = null!;

    /// <summary>Both sides are written as for <c>./dev fight</c>. Destroying its object ends it.</summary>
    public static ShownSkirmish Start(string near, string far, int seed)
    {
        BattleWorld world = BattleWorld.CreateInstance();
        for (IEnumerator<float> load = world.Load(new BattleCreateInfo { BattleId = 1, FrameSynchrType = typeof(LocalFrameSynchr) }); load.MoveNext();)
            Application.StepUnseen(0);

        BattleArea board = world.Context!.AddBattleArea(BoardId, Skirmish.LeftCamp, new BattleAreaInitParam { AreaWidth = Size, AreaHeight = Size });
        List<ChessmanCardData> cards = LineUp.Parse(near);
        board.Random.InitSeed((ulong)seed);
        board.AddChessmans(Skirmish.LeftCamp, cards);
        board.InitRunParam(new BattleAreaRunParam { CampId = Skirmish.RightCamp, EnemyCards = LineUp.Parse(far), MaxRunTimeMs = LongestFightMs });
        board.Art.Visible = BattleCamera.IsRendering = true;
        WatchedMatch.RunUntil(() => !BoardScenes.IsLoading, frameSeconds: 0);
        world.StartGame();
        board.StartRunning();

        ShownSkirmish shown = new SceneObject("Skirmish").AddComponent<ShownSkirmish>();
        (shown.Board, shown.Lead) = (board, board.GetChessman(Skirmish.LeftCamp, cards[0].PosX, cards[0].PosY).Entity.Value);
        return shown;
    }

    public void Update()
    {
        BattleWorld.Instance.UpdateLogic();
        BattleWorld.Instance.UpdatePresentation();
    }

    protected override void OnDestroy()
    {
        if (!BattleWorld.HasInstance)
            return;

        BattleWorld.Instance.Unload();
        BattleWorld.DestroyInstance();
        AutoDestroyManager.ClearAll();
        GameObjectPoolMgr.ClearAll();
    }
}
