namespace Vexmoor.Client;

/// <summary>The lines from the middle of the compose tree to one row of nodes: a trunk, a bar across, and a twig for each node.</summary>
[NeedsRect]
public sealed class TreeBranch : Component
{
    public RectTransform Bar = null!;
    public Image Twig = null!;

    /// <summary>From the middle of the tree to the row; negative is below.</summary>
    public float RowHeight;

    private ViewList<Image>? _twigs;

    /// <summary>No nodes hide the branch.</summary>
    public void Show(int count, float width)
    {
        SceneObject.SetActive(count > 0);
        Bar.Size = Bar.Size with { X = MathF.Max(0, width) };
        _twigs ??= new ViewList<Image>(Twig);
        _twigs.Show(count);
        for (int i = 0; i < count; i++)
        {
            _twigs[i].RectTransform.AnchoredPosition = Twig.RectTransform.AnchoredPosition with { X = PlaceOf(i).X };
        }
    }

    public Vector2 PlaceOf(int index)
    {
        float span = Bar.Size.X - Twig.RectTransform.Size.X;
        return new Vector2(_twigs!.Count > 1 ? span * index / (_twigs.Count - 1) - span / 2 : 0, RowHeight);
    }
}
