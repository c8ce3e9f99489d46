/*
 * Shows one piece of equipment as a tree, its parts in the lower branch and the items it goes into
 * in the upper one, and sends the command to make it. The switch control opens and closes it
 * through the callbacks given in Initialize, and a set _curShowData is what counts as open.
 * FreshView lays out the nodes and hands over to CheckComposeEquipButton, which marks them and
 * sets the two make buttons from the middle node's compose type. A tap on a neighbour runs MoveTo,
 * which replaces _curShowData halfway and calls FreshView again. Update closes the tree once
 * neither the piece tip nor the depot is open.
 */
using System.Collections;
using static Vexmoor.Client.UIEquipElement;

namespace Vexmoor.Client;

/// <summary>One piece of equipment between its parts below and what it is part of above, with the buttons that make it.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/UIEquipComposeTreePanel", true)]
public sealed class UIEquipComposeTreePanel : PrefabSingleton<UIEquipComposeTreePanel>, IUpdate
{
    private const float NodePitch = 124.5f;

    // Nodes that stand closer than this shrink.
    private const float LeastPitch = 65;

    private const float LineThickness = 2;
    private const float LongestLine = 390;

    // What the depot or the synergies at the left and the piece tip at the right take together.
    private const float SidePanelsWidth = 594;

    public SceneObject Window = null!;

    /// <summary>The parent of the nodes; the middle one stands at its centre.</summary>
    public RectTransform AnimContent = null!;

    public RectTransform Tree = null!;
    public CanvasGroup Lines = null!;
    public TreeBranch UpperBranch = null!;
    public TreeBranch DownBranch = null!;
    public Text Text_Name = null!;
    public Text Text_Des = null!;
    public SceneObject Text_BattleComposeTip = null!;
    public Button Button_InWaveHouse = null!;
    public Button Button_InChessman = null!;
    public float CenterScale = 1.1f;

    /// <summary>For each half of the move to another node.</summary>
    public float MoveSeconds = 0.14f;

    /// <summary>
    /// Index 0 is the middle item, then come its parts, then the items made from it. Placing,
    /// marking and moving all go by this order.
    /// </summary>
    private ViewList<UIEquipElement> _nodes = null!;
    private EquipmentData? _curShowData;
    private Routine? _move;
    /// <summary>
    /// True only in the first half of a move, while the old nodes are still on show.
    /// </summary>
    private bool _isMoving;
    /// <summary>
    /// Decided at touch down and used at touch up, so a tree that the touch itself opens in between
    /// is not closed by its release.
    /// </summary>
    private bool _isClickClose;

    public bool IsOpen => _curShowData != null;

    /// <summary>The pieces on which the middle item can be made.</summary>
    public List<ChessmanCardData> CurComposeChessmans { get; private set; } = [];

    private static UIBattleEquipPanel Depot => UIBattleEquipPanel.Instance;

    private static ChessmanCardData? ShownCard => BattleHeroTipElement.Instance.CardShowData?.CardData;

    /// <summary>The width of the line that joins so many nodes.</summary>
    public static float LineWidth(int count) => MathF.Min(LongestLine, (count - 1) * NodePitch + LineThickness);

    public override void Initialize()
    {
        _nodes = new ViewList<UIEquipElement>(() => UIEquipElement.Create(AnimContent)!);
        UISwitchViewControl.Register(new SwitchViewData
        {
            GroupId = BattleSwitchConfig.CenterArea,
            Obj = SceneObject,
            IsOverly = true,
            OpenCallback = data => OpenView((EquipmentData)data!),
            CloseCallback = CloseView,
        });
        InputListenerManager.RegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.RegisterTouchUpEvent(OnTouchUp);
    }

    public override void Uninitialize()
    {
        UISwitchViewControl.Unregister(SceneObject);
        InputListenerManager.UnRegisterTouchDownEvent(OnTouchDown);
        InputListenerManager.UnRegisterTouchUpEvent(OnTouchUp);
    }

    /// <summary>Hides the open tree during a drag.</summary>
    public void SetWindowActive(bool active) => Window.SetActive(active && IsOpen);

    /// <summary>With new data it may also open the tip of a piece on which the item can be made.</summary>
    public void FreshView(bool isNewData)
    {
        // MoveTo clears the flag before its own call, so only refreshes from elsewhere are
        // dropped, and the move makes up for them with a full one.
        if (_curShowData is not { } item || _isMoving)
        {
            return;
        }

        List<EquipmentData> parts = Composing.PartsOf(item);
        _nodes.Show<EquipmentData>([item, .. parts, .. item.DestEquipments],
            static (node, shown) => node.FreshView(new EquipSource(shown, EquipSource.State.InComposeTree)));
        Place(_nodes[0], Vector2.Zero, CenterScale);
        // Set after Show, because a node's own FreshView clears its selection, its owned mark and
        // its fading.
        _nodes[0].IsSelect = true;
        PlaceBranch(DownBranch, first: 1, parts.Count);
        PlaceBranch(UpperBranch, first: 1 + parts.Count, item.DestEquipments.Count);
        // A move that was stopped midway leaves the lines faded.
        Lines.Alpha = 1;
        // Parts alone lift the tree by half a row, outcomes alone lower it by half a row, and with
        // both or neither it stays at 0.
        Tree.AnchoredPosition = new Vector2(0, RiseOf(item));
        Text_Name.Value = item.Res.LocalizedName;
        Text_Des.Value = item.Res.LocalizedDesc2;
        CheckComposeEquipButton(isNewData);
    }

    /// <summary>Moves the tree to a node. Ignored during the move, for the book's tree, and if the tree closed during the tap.</summary>
    public void FreshSelect(UIEquipElement node)
    {
        if (IsOpen && node.Transform.Parent == AnimContent && node != _nodes[0] && !_isMoving)
        {
            StartRoutine(ref _move, MoveTo(node));
        }
    }

    /// <summary>The tree stays only beside the tip of a piece on which its item can be made.</summary>
    public void OnPieceShown(ChessmanCardData? card)
    {
        // The list is empty when the item cannot be made, so then every piece closes the tree, as
        // no piece does.
        if (card != null && CurComposeChessmans.Contains(card))
        {
            CheckComposeEquipButton(isNewData: false);
        }
        else
        {
            Hide();
        }
    }

    public void SetComposeInChessmanButtonActive(bool active)
    {
        Button_InChessman.SceneObject.SetActive(active);
        BattleHeroTipElement.Instance?.Image_ComposeTip.SetActive(active);
    }

    public void OnComposeInWaveHouse() => Compose(null);

    public void OnComposeInChessman()
    {
        if (ShownCard is { } card)
        {
            Compose(card);
        }
    }

    public void Update()
    {
        if (IsOpen && !BattleHeroTipElement.Instance.IsOpen && !Depot.IsOpen)
        {
            Hide();
        }

        // Asked again, since Hide may just have closed the tree. The window shrinks but never
        // grows: 686 of room for a window 980 wide gives 0.7.
        if (IsOpen)
        {
            float room = RectTransform.Rect.Width - SidePanelsWidth;
            Window.Transform.LocalScale = new Vector3(MathF.Min(1, room / Window.RectTransform.Rect.Width));
        }

        // Runs for a closed tree too, so the tip goes out after CloseView has switched the button
        // off.
        Text_BattleComposeTip.SetActive(
            Button_InChessman.SceneObject.ActiveSelf && BattleStuff.BattleContext?.CurPhase == RoundPhase.Battle);
    }

    private static void Place(UIEquipElement node, Vector2 position, float scale)
    {
        node.RectTransform.AnchoredPosition = position;
        node.Transform.LocalScale = new Vector3(scale);
    }

    // A tree with one branch stands in the middle of its ground.
    private float RiseOf(EquipmentData item) =>
        (Math.Sign(item.SrcEquipemnts.Count) - Math.Sign(item.DestEquipments.Count)) * UpperBranch.RowHeight / 2;

    private void PlaceBranch(TreeBranch branch, int first, int count)
    {
        branch.Show(count, LineWidth(count));
        // Four nodes get a line of 375.5; from five on it stays at 390 and they move closer. Seven
        // stand 65 apart at full size, eight about 55.7 apart at a scale of about 0.86. A single
        // node has no gap to divide by.
        float scale = count > 1 ? MathF.Min(1, LineWidth(count) / (count - 1) / LeastPitch) : 1;
        for (int i = 0; i < count; i++)
        {
            Place(_nodes[first + i], branch.PlaceOf(i), scale);
        }
    }

    private void OpenView(EquipmentData data)
    {
        // Opening the item already shown only brings its window back. A new one also cuts off a
        // running move, which would otherwise put its own node in the middle later.
        bool isNew = data != _curShowData;
        _curShowData = data;
        SetWindowActive(true);
        if (isNew)
        {
            UISounds.Play("Sound/UI:commontab");
            StopMove();
            FreshView(isNewData: true);
        }
    }

    private void Hide()
    {
        if (IsOpen)
        {
            UISwitchViewControl.Instance.CloseView(SceneObject);
        }
    }

    private void CloseView()
    {
        // Comes first: a move still running would set _curShowData halfway and make the closed
        // tree count as open again.
        StopMove();
        _curShowData = null;
        CurComposeChessmans = [];
        SetWindowActive(false);
        SetComposeInWaveButtonActive(false);
        SetComposeInChessmanButtonActive(false);
        Depot.FreshComposeMarks();
    }

    private void SetComposeInWaveButtonActive(bool active)
    {
        Button_InWaveHouse.SceneObject.SetActive(active);
        Depot.Image_ComposeTip.SetActive(active);
    }

    // Two equal parts are marked as owned only as often as they are.
    private void MarkNodes()
    {
        // A new list, as entries are taken out of it below. With a piece in the tip, that piece's
        // equipment counts beside the player's; without one, the depot's does.
        List<EquipmentData> owned = ShownCard is { } card
            ? [.. BattleStuff.LockPlayer!.EquipmentList, .. card.EquipmentList]
            : [.. Depot.AllEquips.Select(source => source.Data)];
        for (int i = 0; i < _nodes.Count; i++)
        {
            // Remove takes out one entry and tells whether there was one. With one copy owned and
            // two needed, the first node is marked and the second is not; the middle node has the
            // first claim.
            _nodes[i].IsHave = owned.Remove(_nodes[i].EquipSrc!.Data);
            _nodes[i].FreshComposeType();
        }
    }

    private void CheckComposeEquipButton(bool isNewData)
    {
        // Comes first, since it works out the compose type that is read from the middle node next.
        MarkNodes();
        ComposeType where = _nodes[0].CurComposeType;
        CurComposeChessmans = _nodes[0].IsCompose ? Composing.Wearers(BattleStuff.LockPlayer!, _curShowData!) : [];
        SetComposeInWaveButtonActive(where.HasFlag(ComposeType.InWaveHouse));
        SetComposeInChessmanButtonActive(where.HasFlag(ComposeType.InChessmanShow));
        Depot.FreshComposeMarks();
        if (isNewData && where.HasFlag(ComposeType.InWaveHouse))
        {
            UISwitchViewControl.Instance.OpenView(Depot.SceneObject, isOverly: true);
        }

        // This flag is set only when the item has wearers, so the list is not empty here. The
        // piece whose equipment is worth most in total is picked.
        if (isNewData && where.HasFlag(ComposeType.InChessmanNoShow))
        {
            UIBattleVexmoorPresenter.Instance.SetChessmanInfoActive(
                true, CurComposeChessmans.MaxBy(card => card.EquipmentList.Sum(item => item.Res.Value)));
        }
    }

    /// <summary>
    /// No piece stands for the depot.
    /// </summary>
    private void Compose(ChessmanCardData? piece)
    {
        if (UIBattleHelper.MayOperate && _curShowData is { } item)
        {
            Composing.Send(piece, 0, item.ResId, static () => UISounds.Play("Sound/UI:equipcompose"));
        }
    }

    private void StopMove()
    {
        _move?.Stop();
        _isMoving = false;
    }

    // The tapped node goes to the middle while the others fade; then its own neighbours come up.
    private IEnumerator MoveTo(UIEquipElement node)
    {
        _isMoving = true;
        Vector2 start = node.RectTransform.AnchoredPosition;
        float startScale = node.Transform.LocalScale.X;
        // Where the new middle will be once FreshView has shifted the tree, measured in the old
        // tree, so the node does not jump. From a tree lowered by half a row to one raised by half
        // a row, it ends a whole row above the old centre.
        Vector2 end = new Vector2(0, RiseOf(node.EquipSrc!.Data)) - Tree.AnchoredPosition;
        for (float share = 0; share < 1; share += Time.UnscaledDelta / MoveSeconds)
        {
            // Quick at first, then slower: half the time covers 0.75 of the way.
            float eased = 1 - (1 - share) * (1 - share);
            Place(node, Vector2.Lerp(start, end, eased), Mathf.Lerp(startScale, CenterScale, eased));
            FadeAround(node, 1 - eased);
            yield return null;
        }

        // FreshView needs the flag down and the new data in place. After it the middle is
        // _nodes[0], no longer the tapped node, so the second half fades around that one.
        _isMoving = false;
        _curShowData = node.EquipSrc!.Data;
        FreshView(isNewData: true);
        for (float share = 0; share < 1; share += Time.UnscaledDelta / MoveSeconds)
        {
            // The refresh has made the neighbours fully visible; the first pass, with a share of
            // 0, hides them before the frame is given up.
            FadeAround(_nodes[0], share);
            yield return null;
        }

        // The loop ends without drawing a share of 1.
        FadeAround(_nodes[0], 1);
    }

    private void FadeAround(UIEquipElement kept, float alpha)
    {
        Lines.Alpha = alpha;
        for (int i = 0; i < _nodes.Count; i++)
        {
            _nodes[i].CanvasGroup.Alpha = _nodes[i] == kept ? 1 : alpha;
        }
    }

    private void OnTouchDown() => _isClickClose = IsOpen && UIBattleVexmoorPresenter.Instance.CheckVailEmpleClick();

    private void OnTouchUp()
    {
        if (_isClickClose)
        {
            Hide();
        }
    }
}
