/*
 * Owns the scene objects of one board and follows the board's state. Setting Visible switches the
 * root on or off, shows or clears what the board holds and then tells the avatars, which build or
 * drop their models. UpdatePresentation passes a drawn frame on to entities, updators, avatars,
 * equipment names and effects. State callbacks bring the enemy's avatar in at FightInit and send
 * visitors away at the next Prepare, so the first entry of _chessPlayers has to be the owner.
 * Uninitialize ends the callbacks and destroys the root.
 */
namespace Vexmoor.Client;

/// <summary>The picture of one board: its entities, avatars, effects and dropped equipment. A hidden board does no work.</summary>
public sealed partial class BattleAreaArt : IAreaView
{
    private readonly List<ChessPlayerPerformer> _chessPlayers = [];
    /// <summary>
    /// Removed entries leave a null behind, which AddPresentationUpdator fills again.
    /// </summary>
    private readonly List<IPresentationUpdator?> _updators = [];
    private readonly GroundEquipmentRow _groundEquipments;

    public BattleAreaArt(BattleArea area)
    {
        BattleArea = area;
        int seat = area.Context.PlayerMgr.GetTeam(area.CampId)?.PlayerList.FindIndex(player => player.ID == area.Id) ?? 0;
        // A board that is not found in its team has seat -1 and is treated as seat 0. Seat 2
        // stands two BattleArtSpace along x.
        SceneOffset = new Vector2d(Math.Max(seat, 0) * BattleConfig.Instance.BattleArtSpace, 0L);
        ArtRoot = new SceneObject($"BattleAreaRoot_{area.Id}", BattleWorld.Instance.Root).Transform;
        // Half the board back from its middle: 8 by 8 around the origin puts the root at (-4, 0,
        // -4).
        ArtRoot.LocalPosition = AreaOffsetPos - new Vector3(area.AreaWidth, 0, area.AreaHeight) / 2;
        // Matches Visible, which starts out false. The setter ignores an unchanged value, so a
        // root left active would not be switched off by setting false.
        ArtRoot.SceneObject.SetActive(false);
        _groundEquipments = new GroundEquipmentRow(area, ArtRoot);
        area.StateChangeCallback += OnAreaStateChange;
        area.Context.PhaseChangeCallback += OnPhaseChange;
    }

    public event Action<bool>? VisibleChangeCallback;

    public BattleArea BattleArea { get; }

    /// <summary>Stands at the board's corner, where the simulation's coordinates begin.</summary>
    public Transform ArtRoot { get; }

    public Vector2d SceneOffset { get; }

    /// <summary>The middle of the board in the scene. Teammates' boards stand side by side along x.</summary>
    public Vector3 AreaOffsetPos => SceneOffset.ToVector3Xzy();

    /// <summary>The owner's avatar comes first.</summary>
    public IReadOnlyList<ChessPlayerPerformer> ChessPlayers => _chessPlayers;

    public ChessPlayerPerformer? SelfChessPlayer => _chessPlayers is [var first, ..] ? first : null;

    public bool Visible
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            // The order counts: the value and the root are switched first, so that effects started
            // from OnVisible or from the callback pass the Visible check. On hiding, the effects
            // are cleared before the avatars drop their models.
            field = value;
            ArtRoot.SceneObject.SetActive(value);
            if (value)
            {
                OnVisible();
            }
            else
            {
                OnInvisible();
            }

            VisibleChangeCallback?.Invoke(value);
        }
    }

    IAvatarView? IAreaView.SelfChessPlayer => SelfChessPlayer;

    public void Uninitialize()
    {
        BattleArea.StateChangeCallback -= OnAreaStateChange;
        BattleArea.Context.PhaseChangeCallback -= OnPhaseChange;
        // Goes before the avatars are taken down, while they still listen: they drop their models
        // here, and their departure effects are then skipped.
        Visible = false;
        _chessPlayers.ForEach(avatar => Guarded.Call(avatar.Uninitizlie));
        _chessPlayers.Clear();
        // Comes last, because the avatars still hand ArtRoot over as the place for leftover
        // effects while they are taken down.
        ArtRoot.SceneObject.Destroy();
    }

    public Vector3 GetAreaCenterPos() => AreaOffsetPos + new Vector3(BattleArea.AreaWidth / 2f, 0, BattleArea.AreaHeight / 2f);

    public Vector3 GetAreaSelfCenterPos() => AreaOffsetPos + new Vector3(BattleArea.AreaWidth / 2f, 0, BattleArea.AreaHeight / 4f);

    /// <summary>
    /// An unknown id adds nothing. The first avatar added counts as the owner's, for
    /// SelfChessPlayer as well as for RemoveVisitors.
    /// </summary>
    public void AddChessPlayer(uint playerId)
    {
        if (BattleArea.Context.PlayerMgr.GetPlayer(playerId) is not { } player)
        {
            return;
        }

        var avatar = new ChessPlayerPerformer();
        _chessPlayers.Add(avatar);
        Guarded.Call(() => avatar.Initialize(BattleArea, player));
    }

    public IAvatarView? FindChessPlayer(uint campId)
    {
        // Goes in the order of adding, so the owner's avatar wins over a later one of the same
        // camp.
        foreach (ChessPlayerPerformer avatar in _chessPlayers)
        {
            if (avatar.Player.CampId == campId)
            {
                return avatar;
            }
        }

        return null;
    }

    public void AddPresentationUpdator(IPresentationUpdator updator)
    {
        // Takes the first gap before the list grows: after B is removed from A, B, C, a new D
        // gives A, D, C.
        int free = _updators.IndexOf(null);
        if (free < 0)
        {
            _updators.Add(updator);
        }
        else
        {
            _updators[free] = updator;
        }
    }

    public void RemovePresentationUpdator(IPresentationUpdator updator)
    {
        if (_updators.IndexOf(updator) is >= 0 and int place)
        {
            // Emptied rather than removed, so that an updator may take itself out during
            // UpdatePresentation without shifting the next one into a place already passed.
            _updators[place] = null;
        }
    }

    public void UpdatePresentation()
    {
        BattleArea.EntityMgr.UpdatePresentation();
        // An index loop, as an updator may add another one meanwhile, which would break a foreach.
        // Count is read on each turn, so one appended during the loop still runs in this frame.
        for (int i = 0; i < _updators.Count; i++)
        {
            _updators[i]?.UpdatePresentation(Time.Delta);
        }

        foreach (ChessPlayerPerformer avatar in _chessPlayers)
        {
            avatar.UpdatePresentation();
        }

        _groundEquipments.UpdateNames();
        _effects.Update();
    }

    private void OnVisible()
    {
        _groundEquipments.Show();
        // The stage is shared by the boards, so each one sets its own skin as it appears; a board
        // without a player uses 0.
        BattleStuff.BattleStage?.SetScene(BattleArea.InitParam.Player?.ChessBoardSkinId ?? 0);
        BattleArea.EntityMgr.ForeachEntity(static entity => entity.PerformerCtrl.RefreshActive());
    }

    private void OnInvisible()
    {
        BattleArea.EntityMgr.ForeachEntity(static entity => entity.PerformerCtrl.RefreshActive());
        _groundEquipments.Hide();
        _effects.Clear();
    }

    private void OnAreaStateChange(BattleAreaState old, BattleAreaState state)
    {
        if (state == BattleAreaState.Prepare)
        {
            RemoveVisitors();
        }
        else if (state == BattleAreaState.FightInit)
        {
            // The enemy stays through the fight and its result, until the next Prepare removes it.
            AddChessPlayer(BattleArea.EnemyId);
        }
        else if (state == BattleAreaState.FightOver)
        {
            BattleArea.EntityMgr.ForeachEntity(static entity => RoleOf(entity)?.RefreshAreaResultState());
        }

        // True on entering and on leaving the fight, so the HUDs are refreshed at both ends.
        if (old == BattleAreaState.Fighting || state == BattleAreaState.Fighting)
        {
            BattleArea.EntityMgr.ForeachEntity(static entity => RoleOf(entity)?.RefreshHudState());
        }

        static RoleEntityPerformer? RoleOf(Entity entity) => entity.PerformerCtrl.Performer as RoleEntityPerformer;
    }

    // The board of a player who is out is never prepared again.
    private void OnPhaseChange(int round, RoundPhase phase)
    {
        if (phase == RoundPhase.RoundStart && BattleArea.InitParam.Player is { IsFinish: true })
        {
            RemoveVisitors();
        }
    }

    private void RemoveVisitors()
    {
        // Runs backwards so that RemoveAt does not shift entries still to come, and stops before
        // index 0 to keep the owner: of three avatars it removes 2, then 1. An empty list starts
        // at -1 and does nothing.
        for (int i = _chessPlayers.Count - 1; i > 0; i--)
        {
            _chessPlayers[i].Uninitizlie();
            _chessPlayers.RemoveAt(i);
        }
    }
}
