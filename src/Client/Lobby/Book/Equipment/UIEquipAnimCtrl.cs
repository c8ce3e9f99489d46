using System.Collections;

namespace Vexmoor.Client;

/// <summary>The book's tree of one piece of equipment: its parts below, what it is part of above. A tap moves the tree to a node.</summary>
[NeedsRect]
public sealed class UIEquipAnimCtrl : Component
{
    private const int RoomyRow = 3;
    private const float LineThickness = 4;
    private const float PauseSeconds = 0.1f;
    private const float NearEnough = 0.01f;

    public UIPicEquipItem Head = null!;
    public RectTransform Mask_Content = null!;

    /// <summary>Holds lines and nodes, and slides as a whole.</summary>
    public RectTransform Tree = null!;

    public RectTransform AnimContent = null!;
    public CanvasGroup Lines = null!;
    public TreeBranch UpperBranch = null!;
    public TreeBranch DownBranch = null!;
    public float IconSize = 58;
    public float NormalSpacing = 60;

    /// <summary>The spacing in a row of more than three nodes.</summary>
    public float ExtendSpacing = 40;

    public float NormalScaleSize = 1.4f;

    /// <summary>The scale that a row loses for each node after the third.</summary>
    public float ZoomScaleSize = 0.1f;

    /// <summary>Fraction of the remaining distance per second.</summary>
    public float Speed = 25;

    private ViewList<UIEquipElement>? _nodes;
    private Action<EquipmentData>? _onNodeClick;
    private Routine? _move;

    public EquipmentData? Shown { get; private set; }

    /// <summary>The middle one, then the parts, then the results.</summary>
    public ViewList<UIEquipElement> Nodes => _nodes ??= new ViewList<UIEquipElement>(CreateNode);

    /// <summary>The line that joins so many nodes, each of that width and with that gap, in the room that there is.</summary>
    public static float LineWidth(int count, float nodeWidth, float gap, float room) =>
        MathF.Min((count - 1) * (nodeWidth + gap) + LineThickness, room - nodeWidth);

    /// <summary><paramref name="onNodeClick"/> hears every tap on a node, also one during a move, which the tree itself ignores.</summary>
    public void FreshView(EquipmentData equipment, Action<EquipmentData> onNodeClick)
    {
        if (equipment == Shown)
        {
            return;
        }

        _onNodeClick = onNodeClick;
        _move?.Stop();
        Build(equipment);
    }

    // A move that was cut short by a change of tabs.
    protected override void OnEnable()
    {
        if (Shown != null)
        {
            _move?.Stop();
            Build(Shown);
        }
    }

    private UIEquipElement CreateNode()
    {
        UIEquipElement node = UIEquipElement.Create(AnimContent)!;
        node.RegisterActiveEvent(FreshSelect);
        return node;
    }

    private void Build(EquipmentData equipment)
    {
        Shown = equipment;
        Head.InitUI(equipment);
        List<EquipmentData> parts = Composing.PartsOf(equipment);
        Nodes.Show<EquipmentData>([equipment, .. parts, .. equipment.DestEquipments],
            static (node, item) => node.FreshView(new EquipSource(item, EquipSource.State.InComposeTree)));
        Nodes[0].IsSelect = true;
        Nodes[0].RectTransform.AnchoredPosition = Vector2.Zero;
        Tree.AnchoredPosition = RestOf(equipment);
        Nodes[0].Transform.LocalScale = new Vector3(NormalScaleSize);
        PlaceRow(DownBranch, first: 1, parts.Count);
        PlaceRow(UpperBranch, first: 1 + parts.Count, equipment.DestEquipments.Count);
        Lines.Alpha = 1;
    }

    /// <summary>A tree with one row only is moved, so that it stands in the middle as a whole.</summary>
    private Vector2 RestOf(EquipmentData equipment) =>
        new(0, (Math.Sign(equipment.SrcEquipemnts.Count) - Math.Sign(equipment.DestEquipments.Count)) * UpperBranch.RowHeight / 2);

    private void PlaceRow(TreeBranch branch, int first, int count)
    {
        float scale = NormalScaleSize - Math.Max(0, count - RoomyRow) * ZoomScaleSize;
        float spacing = count > RoomyRow ? ExtendSpacing : NormalSpacing;
        branch.Show(count, LineWidth(count, scale * IconSize, scale * spacing, Mask_Content.Rect.Width));
        for (int i = 0; i < count; i++)
        {
            Nodes[first + i].RectTransform.AnchoredPosition = branch.PlaceOf(i);
            Nodes[first + i].Transform.LocalScale = new Vector3(scale);
        }
    }

    private void FreshSelect(UIEquipElement node)
    {
        EquipmentData equipment = node.EquipSrc!.Data;
        UISounds.Play("Sound/UI:commontab");
        if (node != Nodes[0] && _move is not { IsRunning: true })
        {
            StartRoutine(ref _move, EnterShowNodeAnim(node, equipment));
        }

        _onNodeClick?.Invoke(equipment);
    }

    // The tree slides until the node is in the middle, the others fade, and the node's own neighbours come up.
    private IEnumerator EnterShowNodeAnim(UIEquipElement node, EquipmentData equipment)
    {
        Shown = equipment;
        Head.InitUI(equipment);
        yield return Wait.Seconds(PauseSeconds);
        float scale = node.Transform.LocalScale.X;
        Vector2 start = Tree.AnchoredPosition;
        Vector2 goal = RestOf(equipment) - node.RectTransform.AnchoredPosition;
        yield return Approach(share =>
        {
            Tree.AnchoredPosition = start + (goal - start) * share;
            node.Transform.LocalScale = new Vector3(Mathf.Lerp(scale, NormalScaleSize, share));
        });
        yield return Approach(share => ShowAllBut(node, 1 - share));
        Build(equipment);
        yield return Approach(share => ShowAllBut(Nodes[0], share));
    }

    private IEnumerator Approach(Action<float> apply)
    {
        for (float share = 0; share < 1 - NearEnough; share = Mathf.Lerp(share, 1, MathF.Min(1, Time.UnscaledDelta * Speed)))
        {
            apply(share);
            yield return null;
        }

        apply(1);
    }

    private void ShowAllBut(UIEquipElement kept, float alpha)
    {
        Lines.Alpha = alpha;
        foreach (int index in Enumerable.Range(0, Nodes.Count).Where(index => Nodes[index] != kept))
        {
            Nodes[index].CanvasGroup.Alpha = alpha;
        }
    }
}
