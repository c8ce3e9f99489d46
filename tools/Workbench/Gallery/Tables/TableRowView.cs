/*
 * Copies a row's picture, title and details into the named children of its list entry, doing the
 * lookups only when the entry gets a different row.
 */
namespace Vexmoor.Workbench;

/// <summary>Shows one <see cref="TableRow"/> of the list.</summary>
public sealed class TableRowView : Component, IScrollViewFillItem
{
    private TableRow? _shown;

    public void SetFillParam(object? p, int idx)
    {
        // Compares by reference, since a record's own equality would compare the texts. ShowRows
        // makes new rows each time, so a refreshed list is filled again.
        if (p is not TableRow row || ReferenceEquals(row, _shown))
        {
            return;
        }

        _shown = row;
        Transform.FindDescendant("Picture")!.GetComponent<Image>()!.Sprite = UIAtlasManager.Instance.LoadSprite(row.Picture);
        Transform.FindDescendant("Label")!.GetComponent<Text>()!.Value = row.Title;
        Transform.FindDescendant("Note")!.GetComponent<Text>()!.Value = row.Details;
    }
}
