using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Client;

/// <summary>Follows a piece with its stars, synergies and equipment, and on the bench with the button that merges it.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIChessmanMountElement", true)]
public sealed class UIChessmanMountElement : PrefabInstance<UIChessmanMountElement>
{
    /// <summary>The units of the screen that one unit of the scene covers when the widget has its own size.</summary>
    private const float UsualUnit = 76;

    private static readonly Vector3 Waist = new(0, 0.5f, 0);

    public UIChessmanTotemElement TotemView = null!;
    public StarRow StarView = null!;
    public Button Button_StarUp = null!;
    public SceneObject Worn = null!;

    /// <summary>The hidden plate of one piece of equipment; its second child is the picture.</summary>
    public Image WornItem = null!;

    private ViewList<Image>? _worn;
    private ChessmanCardData? _shown;

    public RoleMountData MountData { get; } = new();

    /// <summary>The card lies on the bench and could gain a star without a purchase.</summary>
    public bool IsPresenterStarUp => UIBattleHelper.MayOperate
        && MountData.GetCardData() is { State: not ChessmanCardState.InBattle, Tag: ChessmanCardTag.None } card
        && UIBattleHelper.CanPresenterStartUpCardSet.Contains(card.Res);

    public void ClearView()
    {
        MountData.Clear();
        _shown = null;
    }

    public void OnClickStar()
    {
        if (IsPresenterStarUp)
        {
            UIBattleHelper.SendCommand(new CardMove(EMoveType.HandAssembly).ToCommand(MountData.GetCardData()!), null, repeatable: true);
        }
    }

    /// <summary>Once a frame, with the player's settings. A piece whose figure is still loading shows nothing yet.</summary>
    public void Run(bool showsTotems, bool showsStars, bool isSelected)
    {
        UIBattleVexmoorPresenter board = UIBattleVexmoorPresenter.Instance;
        ChessmanCardData? card = MountData.GetCardData();
        SceneObject.SetActive(card != null && !board.IsInSwapPreview(card));
        if (!SceneObject.ActiveSelf)
        {
            return;
        }

        Fill(card!);
        bool isOnBench = !MountData.IsBattleCard;
        bool isAtRest = isOnBench || board.CanOperationChessman;
        // In a fight the stars are part of the health bar.
        bool hasOwnStars = isOnBench || board.VexmoorContext.CurPhase == RoundPhase.Prepare;
        TotemView.SceneObject.SetActive(isSelected || (showsTotems && isAtRest));
        Worn.SetActive(isSelected || isAtRest);
        StarView.Count = hasOwnStars && (showsStars || isSelected) ? card!.Res.Stars : 0;
        Button_StarUp.SceneObject.SetActive(!board.IsDragChessman && !UIBattleEquipPanel.Instance.IsDragEquip && IsPresenterStarUp);
        FreshPos();
    }

    private void Fill(ChessmanCardData card)
    {
        if (card == _shown)
        {
            return;
        }

        _shown = card;
        TotemView.FreshView(card, isCanClick: false);
        _worn ??= new ViewList<Image>(WornItem);
        _worn.Show(card.EquipmentList, static (plate, item) =>
            plate.Transform.GetChild(1).GetComponent<Image>()!.Sprite = UIBattleHelper.GetEquipIcon(item.ResId));
    }

    // Scaled as the piece is seen, which also holds when the view is widened for a tall window.
    private void FreshPos()
    {
        Vector3 waist = MountData.MountPoint!.Position + Waist;
        Vector3 position = UIBattleEffectRoot.FromScene(waist);
        var scale = new Vector3(MathF.Abs(UIBattleEffectRoot.FromScene(waist + Vector3.UnitX).X - position.X) / UsualUnit);
        if (Vector3.DistanceSquared(position, Transform.Position) > 0.001f || scale != Transform.LocalScale)
        {
            Transform.Position = position;
            Transform.LocalScale = scale;
        }
    }
}
