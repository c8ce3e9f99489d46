namespace Vexmoor.Client;

/// <summary>
/// A player's avatar at one board. What it does and where it stands advance with the frames of the match, also while the board is
/// hidden; its model follows in every drawn frame.
/// </summary>
public sealed partial class ChessPlayerPerformer : IAvatarView, ILockAreaMonitor, IBattleAreaEventHandler<BattleAreaResultEvent>
{
    private const float TurnShare = 0.25f;

    /// <summary>
    /// Where a player stands who visits a teammate's board, from that teammate's own place: further up the same side, where
    /// the piece tip does not reach.
    /// </summary>
    private static readonly Vector2d GuestOffset = new(0L, 6_750_000L);

    private readonly FastRandom _random = new();
    private BattleArea _area = null!;
    private Transform _rootNode = null!;
    private Vector2d _curPos;
    private Vector2d _curDir;
    private Vector2d _targetPos;
    private int _curRoundCombo;

    public BattlePlayer Player { get; private set; } = null!;

    /// <summary>It grows with its player's run of wins.</summary>
    public float Scale { get; private set; } = 1;

    public Vector2d DefaultPos => _area.Context.Mode switch
    {
        BattleMode.Vexmoor => IsAtHome ? Config.SelfChessPlayerPos : Config.EnemyChessPlayerPos,
        BattleMode.VexmoorTeam => SeatOf(_area, IsAtHome ? Config.TeamSelfChessPlayerPos : Config.TeamEnemyChessPlayerPos),
        _ => Vector2d.Zero,
    };

    private static BattleConfig Config => BattleConfig.Instance;

    private BattleAreaArt Art => _area.Art;

    private bool IsAtHome => Player.CampId == _area.CampId;

    public static float RoundComboToScale(int combo) =>
        FixedMath.FixToFloat(
            Config.ChessPlayerDefaultScale + Config.ChessPlayerIncScale * Math.Clamp(combo, 0, Config.ChessPlayerIncScaleCnt));

    public static Vector2d GetTeamAreaDefaultPos(BattleArea area) => SeatOf(area, Config.TeamSelfChessPlayerPos);

    public Transform GetRootTransform() => _rootNode;

    public void Initialize(BattleArea area, BattlePlayer player)
    {
        _area = area;
        Player = player;
        _rootNode = new SceneObject("ChessPlayer", HomeOfCamp().Art.ArtRoot).Transform;
        _random.InitSeed(area.Random.CurrentSeed + area.Id + player.ID);
        TakeCombo();
        _targetPos = _curPos = DefaultPos;
        FaceCenter();
        OnAreaVisibleChange(Art.Visible);
        ShowOnModel(Config.ChessPlayerEntryRes);

        Art.VisibleChangeCallback += OnAreaVisibleChange;
        area.StateChangeCallback += OnAreaStateChange;
        area.Context.FrameActionCallback += OnUpdateFrame;
        area.Context.PostAreaEventCallback += OnAreaEvent;
        BattleStuff.AddMonitor(this);
    }

    public void Uninitizlie()
    {
        Art.VisibleChangeCallback -= OnAreaVisibleChange;
        _area.StateChangeCallback -= OnAreaStateChange;
        _area.Context.FrameActionCallback -= OnUpdateFrame;
        _area.Context.PostAreaEventCallback -= OnAreaEvent;
        ShowOnModel(Config.ChessPlayerDepartureRes);
        UninitModel();
        _rootNode.SceneObject.Destroy();
        BattleStuff.RemoveMonitor(this);
    }

    public void UpdatePresentation()
    {
        if (Model == null)
        {
            return;
        }

        float speed = FixedMath.FixToFloat(Config.ChessPlayerMoveSpeed);
        Vector3 goal = _curPos.ToVector3Xzy();
        if (_state == ChessPlayerState.ForceMove)
        {
            IFrameSynchr clock = _area.Context.FrameSynchr;
            Vector3 way = _targetPos.ToVector3Xzy() - goal;
            goal += way.Normalized * Math.Min(speed * (clock.SmoothTime - clock.CurrentTimeMs / 1000f), way.Length());
        }

        // A hair faster than it walks, so that it never falls behind; and the rest of the way at once when the match runs fast.
        float step = Math.Max(speed * Time.Delta * 1.001f, Vector3.Distance(_rootNode.LocalPosition, goal) - 1);
        _rootNode.LocalPosition = Vector3.MoveTowards(_rootNode.LocalPosition, goal, step);
        Model.Transform.LocalRotation = Quaternion.Slerp(Model.Transform.LocalRotation, Facing, TurnShare);
    }

    public void ForceMoveToPos(CommandMoveChessPlayer.EMoveType moveType, Vector2d pos)
    {
        if (moveType == CommandMoveChessPlayer.EMoveType.Flash)
        {
            Flash(pos);
        }
        else if (_state is not (ChessPlayerState.Death or ChessPlayerState.ForceAnim))
        {
            WalkTo(pos);
        }
    }

    /// <summary>In a team match the local player's avatar goes along to the teammate's board that its player looks at.</summary>
    public void OnLockArea(BattleArea area, BattleArea? lastArea)
    {
        if (area.Context.Mode != BattleMode.VexmoorTeam || Player != BattleStuff.HostPlayer || !IsAtHome || area.CampId != Player.CampId)
        {
            return;
        }

        CommandMoveChessPlayer command = FrameCommandHelper.CreateLockPlayerCommand<CommandMoveChessPlayer>();
        command.PlayerControlID = Player.ID;
        command.MoveType = CommandMoveChessPlayer.EMoveType.Flash;
        command.Pos = area == Player.BattleArea ? DefaultPos : GetTeamAreaDefaultPos(area) + GuestOffset;
        FrameCommandHelper.Send(command);
    }

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
    }

    private static Vector2d SeatOf(BattleArea area, Vector2d[] seats) =>
        seats.ElementAtOrDefault(area.Context.PlayerMgr.GetTeam(area.CampId)?.PlayerList.FindIndex(member => member.ID == area.Id) ?? -1);

    /// <summary>
    /// The board in whose space the avatar moves. A team's avatars share that of its first member, to walk between the boards.
    /// </summary>
    private BattleArea HomeOfCamp() =>
        _area.Context.Mode == BattleMode.VexmoorTeam && _area.Context.PlayerMgr.GetTeam(_area.CampId)?.PlayerList is [var first, ..]
            ? _area.Context.GetBattleArea(first.ID) ?? _area
            : _area;

    private void TakeCombo() => Scale = RoundComboToScale(_curRoundCombo = Player.RoundResultCombo);

    private void FaceCenter()
    {
        var center = new Vector2d(_area.AreaWidth * FixedMath.Half, _area.AreaHeight * FixedMath.Half);
        _curDir = (center + Art.SceneOffset - HomeOfCamp().Art.SceneOffset - _curPos).Normalized;
    }

    private void Flash(Vector2d pos)
    {
        ShowOnModel(Config.ChessPlayerDepartureRes);
        _targetPos = _curPos = pos;
        PlaceModel();
        ShowOnModel(Config.ChessPlayerEntryRes);
        FaceCenter();
    }

    private void OnAreaEvent(BattleAreaEventBase evt)
    {
        if (evt.Area == _area)
        {
            evt.Dispatch(this);
        }
    }
}
