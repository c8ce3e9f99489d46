namespace Vexmoor.Client;

/// <summary>Equal views that are made when first needed, and hidden instead of destroyed when fewer are wanted.</summary>
public sealed class ViewList<T>(Func<T> create)
    where T : Component
{
    private readonly List<T> _views = [];

    /// <summary>Copies of a hidden template, beside it.</summary>
    public ViewList(T template)
        : this(() => template.SceneObject.Clone(template.Transform.Parent).GetComponent<T>()!)
    {
    }

    /// <summary>How many are shown.</summary>
    public int Count { get; private set; }

    public T this[int index] => _views[index];

    public void Show(int count)
    {
        Count = count;
        while (_views.Count < count)
        {
            _views.Add(create());
        }

        for (int i = 0; i < _views.Count; i++)
        {
            _views[i].SceneObject.SetActive(i < count);
        }
    }

    public void Show<TItem>(IReadOnlyList<TItem> items, Action<T, TItem> fill)
    {
        Show(items.Count);
        for (int i = 0; i < items.Count; i++)
        {
            fill(_views[i], items[i]);
        }
    }

    public void Show<TItem>(IEnumerable<TItem> items, Action<T, TItem> fill) => Show(items.ToList(), fill);

    /// <summary>Also for those that are hidden at present.</summary>
    public void ForEach(Action<T> action) => _views.ForEach(action);
}
