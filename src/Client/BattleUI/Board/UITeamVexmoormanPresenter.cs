/*
 * Turns swipes into a camera move to the teammate's board, and maps cards between hand and share
 * row. Initialize hooks OnScreenTouch to the slider of the team mode; an accepted swipe goes to
 * SwitchAreaByCamera, whose tween enters the other player's area only on arrival. The two card
 * overrides look in the shares of the watched player by original data, and in the teammate's by
 * mirror data.
 */
namespace Vexmoor.Client;

/// <summary>The board input of a team match: it glides to the teammate's board, and knows the share rows.</summary>
public sealed class UITeamVexmoormanPresenter : UIBattleVexmoorPresenter
{
    private const float GlideSeconds = 0.5f;

    private UIScrollSlider? _swipe;
    private Tween? _glide;

    /// <summary>None in a solo match.</summary>
    public static new UITeamVexmoormanPresenter? Instance => UIBattleVexmoorPresenter.Instance as UITeamVexmoormanPresenter;

    public static new void CreateInstance() => CreateInstance(typeof(UITeamVexmoormanPresenter));

    public override void Initialize()
    {
        base.Initialize();
        _swipe = (UIBattleVexmoorMode.Instance as UIBattleVexmoorTeamMode)?.ScrollSlider_TouchMove;
        _swipe?.Install(OnScreenTouch);
    }

    public override void Uninitialize()
    {
        base.Uninitialize();
        _swipe?.UnInstall(OnScreenTouch);
    }

    public override void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
        base.OnUnlockArea(area, targetArea);
        _glide?.Kill();
    }

    /// <summary>The player to whose board a swipe leads.</summary>
    public static BattlePlayer? FreshCameraMovePlayer() => BattleStuff.LockPlayer?.Teammate;

    public void OnScreenTouch(SliderDir dir)
    {
        if (IsDragChessman || IsZoomIn || UIBattleEquipPanel.Instance.IsDragEquip
            || BattleStuff.LockArea is not { } area || FreshCameraMovePlayer() is not { } mate)
        {
            return;
        }

        // The swipe must go against the mate's side, as if dragging the picture: with the mate at
        // X -20 and the watched board at 0, Left is ignored and Right passes. A finished mate
        // passes in either direction, so that SwitchAreaByCamera shows the error tip.
        bool isMateAtLeft = mate.BattleArea.Art.AreaOffsetPos.X < area.Art.AreaOffsetPos.X;
        if (mate.IsFinish || dir != (isMateAtLeft ? SliderDir.Left : SliderDir.Right))
        {
            SwitchAreaByCamera(mate);
        }
    }

    /// <summary>The player's board is watched once the camera has arrived.</summary>
    public void SwitchAreaByCamera(BattlePlayer targetPlayer)
    {
        if (targetPlayer.IsFinish)
        {
            UIBattleHelper.ShowErrorPopTips("Battle_Error_01");
            return;
        }

        Transform rig = BattleCamera.Instance.Transform;
        Vector3 end = targetPlayer.BattleArea.Art.AreaOffsetPos;
        // Two running glides would both write the rig's position.
        _glide?.Kill();
        _glide = Tween.To(this, () => rig.Position, position => rig.Position = position, end, GlideSeconds)
            .OnComplete(() =>
            {
                // Comes first because the resting position is then read from LockPlayer, which
                // this call is expected to have settled.
                UIBattlePlayerPanel.Instance.OnEnterPlayerArea(targetPlayer);
                // The teammate may have dropped out on the way.
                rig.Position = BattleStuff.LockPlayer!.BattleArea.Art.AreaOffsetPos;
            });
    }

    protected override void OnPressCardChange(ref ChessmanCardData data)
    {
        if (data is not { State: ChessmanCardState.OnHand, Tag: ChessmanCardTag.Share })
        {
            return;
        }

        BattlePlayer player = BattleStuff.LockPlayer!;
        // The share is looked up at the pressed card's own place, PosX. If none is there, the card
        // stays as it was.
        data = (data.OwnerId == player.ID
            ? player.GetShareCardByPos(data.PosX)?.OrginData
            : player.Teammate?.GetShareCardByPos(data.PosX)?.MirrorData) ?? data;
    }

    protected override void OnSelectChessman(ChessmanCardData cardData)
    {
        BattlePlayer player = BattleStuff.LockPlayer!;
        ChessmanShareData? share = player.GetShareCardByOrginData(cardData) ?? player.Teammate?.GetShareCardByMirrorData(cardData);
        // Matched on share.Data because that is what FreshShareCards puts into the slot, not the
        // original or the mirror.
        if (share != null && UITeamChessmanPresenterPanel.Instance?.AllShareList.Find(slot => slot.Data == share.Data) is { } place)
        {
            SetSelectBattleCardEffect(true, place.Transform, isMultiple: true);
        }
    }
}
