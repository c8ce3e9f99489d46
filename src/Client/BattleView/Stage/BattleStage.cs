using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// The picture of a match as a whole: camera, scene and cells follow the watched board, and the shown boards are updated.
/// </summary>
[TypeRegister(typeof(BattleStage))]
public abstract class BattleStage : IBattleLockMonitor, IRenderLevelObject
{
    private readonly AvatarTap _avatarTap = new();
    private readonly PlayerFeedback _feedback = new();
    private readonly PieceUnlocks _unlocks = new();
    private BoardCells? _cells;
    private BattlePlayer? _nextWatched;
    private Routine? _fade;

    public BattleContext? Context => BattleStuff.BattleContext;

    public FormerPlaces FormerPlaces { get; } = new();

    public bool IsLoadingScene => BoardScenes.IsLoading;

    /// <summary>The watched player, or whoever will be as soon as the veil is down.</summary>
    public BattlePlayer? Watched => _nextWatched ?? BattleStuff.LockPlayer;

    /// <summary>The stage of the mode; an empty one when the mode has none.</summary>
    public static BattleStage Create(BattleMode mode) => BattleModeClasses.Create<BattleStage>(mode) ?? new EmptyBattleStage();

    public void Initalize(BattleContext context)
    {
        _cells = new BoardCells(BattleWorld.Instance.Root);
        BattleCamera.CreateInstance(BattleWorld.Instance.Root);
        BattleStuff.AddMonitor(this);
        BattleStuff.AddMonitor(_unlocks);
        OnInitialize(context);
        RenderLevelManager.Instance.AddRenderLevelObject(this);
    }

    public void Uninitalize()
    {
        RenderLevelManager.Instance.RemoveRenderLevelObject(this);
        OnUninitialize();
        BattleStuff.RemoveMonitor(_unlocks);
        BattleStuff.RemoveMonitor(this);
        BattleCamera.DestroyInstance();
        BoardScenes.Unload();
        Scheduler.Instance.StopCoroutine(ref _fade);
        _nextWatched = null;
    }

    /// <summary>Asks for the surroundings of a board skin; 0 for none.</summary>
    public virtual void SetScene(uint sceneId) => BoardScenes.Show(sceneId == 0 ? null : BoardScenes.NameOf(sceneId));

    public void UpdatePresentation()
    {
        foreach (BattleArea area in Context!.BattleAreaList)
        {
            if (area.Art.Visible)
            {
                area.Art.UpdatePresentation();
            }
        }

        _avatarTap.Update();
    }

    /// <summary>Another camp's board comes up behind a veil.</summary>
    public void ShowBoardOf(BattlePlayer player)
    {
        if (player.CampId != BattleStuff.LockCamp)
        {
            _nextWatched = player;
            Scheduler.Instance.StartCoroutine(ChangeBoard(player), ref _fade);
            return;
        }

        // Maybe back from a change that has just begun.
        _nextWatched = null;
        BattleStuff.LockPlayer = player;
        Scheduler.Instance.StartCoroutine(LiftVeil(), ref _fade);
    }

    public void SetRenderLevel(RenderLevel level) =>
        BattleStuff.LockArea?.EntityMgr.ForeachEntity(entity => entity.PerformerCtrl.Performer?.QualityLevel = (int)level);

    public virtual void OnLockPlayer(BattlePlayer player) => _feedback.Follow(player);

    public virtual void OnUnlockPlayer(BattlePlayer player) => _feedback.Leave(player);

    public void OnLockArea(BattleArea area, BattleArea? lastArea)
    {
        _cells?.Rebuild(area);
        if (_nextWatched == null && lastArea != null && lastArea.CampId != area.CampId)
        {
            UIBattleAreaSwitch.Cover();
            Scheduler.Instance.StartCoroutine(LiftVeil(), ref _fade);
        }

        ShowCamp(area, true);
    }

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
        _feedback.StopVoice();
        if (targetArea?.CampId != area.CampId)
        {
            ShowCamp(area, false);
        }
    }

    protected virtual void OnInitialize(BattleContext context)
    {
    }

    /// <summary>The match has been taken apart by now, and its callbacks with it.</summary>
    protected virtual void OnUninitialize()
    {
    }

    private static void ShowCamp(BattleArea area, bool shown)
    {
        foreach (BattleArea board in area.Context.BattleAreaList)
        {
            if (board.CampId == area.CampId)
            {
                board.Art.Visible = shown;
            }
        }
    }

    private static IEnumerator LiftVeil()
    {
        yield return Wait.Until(() => !BoardScenes.IsLoading);
        yield return Wait.Seconds(UIBattleAreaSwitch.FadeOut());
    }

    private IEnumerator ChangeBoard(BattlePlayer player)
    {
        yield return Wait.Seconds(UIBattleAreaSwitch.FadeIn());
        if (!player.IsFinish)
        {
            BattleStuff.LockPlayer = player;
        }

        _nextWatched = null;
        yield return LiftVeil();
    }
}

/// <summary>The stage of a match without a mode.</summary>
[BattleMode(BattleMode.None)]
public sealed class EmptyBattleStage : BattleStage;
