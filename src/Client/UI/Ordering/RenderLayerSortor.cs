namespace Vexmoor.Client;

/// <summary>
/// Draws objects that stand higher in the world behind the lower ones. All enabled sorters share one list, which gets one pass
/// forth and back each frame: cheap, and enough for things that walk.
/// </summary>
public sealed class RenderLayerSortor : Component
{
    private static readonly List<RenderLayerSortor> Items = [];

    /// <summary>Without any, those of the object and its active descendants at creation.</summary>
    public Drawable?[] Renderers = [];

    private bool _isListed;

    static RenderLayerSortor() => FrameLoop.Add(FramePhase.Update, UpdateAllItems);

    public float SortParam { get; private set; }

    public void RefreshSortParam() => SortParam = -0.001f * Transform.Position.X - Transform.Position.Y;

    protected override void OnCreate()
    {
        if (Renderers.Length == 0)
        {
            Renderers = [.. SceneObject.GetComponentsInChildren<Drawable>()];
        }
    }

    protected override void OnEnable()
    {
        if (!_isListed)
        {
            Items.Add(this);
        }

        _isListed = true;
    }

    private static void UpdateAllItems()
    {
        foreach (RenderLayerSortor item in Items)
        {
            item._isListed = item.IsActiveAndEnabled;
            item.RefreshSortParam();
        }

        Items.RemoveAll(static item => !item._isListed);
        if (Items.Count < 2)
        {
            return;
        }

        bool swapped = false;
        for (int i = 0; i < Items.Count - 1; i++)
        {
            swapped |= SwapIfWrong(i);
        }

        for (int i = Items.Count - 2; swapped && i >= 0; i--)
        {
            SwapIfWrong(i);
        }

        for (int i = 0; i < Items.Count; i++)
        {
            foreach (Drawable? renderer in Items[i].Renderers)
            {
                renderer?.SortingOrder = i;
            }
        }
    }

    private static bool SwapIfWrong(int left)
    {
        bool isWrong = Items[left].SortParam > Items[left + 1].SortParam;
        if (isWrong)
        {
            (Items[left], Items[left + 1]) = (Items[left + 1], Items[left]);
        }

        return isWrong;
    }
}
