namespace Vexmoor.Client;

/// <summary>Short lists whose rows are copies of one hidden row.</summary>
public static class Copies
{
    /// <summary>Shows one copy of <paramref name="original"/> beside it for each item, and hides those that are left over.</summary>
    public static void ShowCopies<TRow, TItem>(this List<TRow> rows, TRow original, IEnumerable<TItem> items, Action<TRow, TItem> fill)
        where TRow : Component
    {
        int count = 0;
        foreach (TItem item in items)
        {
            if (count == rows.Count)
            {
                rows.Add(original.SceneObject.Clone(original.Transform.Parent).GetComponent<TRow>()!);
            }

            rows[count].SceneObject.SetActive(true);
            fill(rows[count++], item);
        }

        rows[count..].ForEach(spare => spare.SceneObject.SetActive(false));
    }
}
