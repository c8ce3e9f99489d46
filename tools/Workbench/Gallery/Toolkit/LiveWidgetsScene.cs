/*
 * Fills a template with sample values that need code: a price, a countdown, a card and a grid of
 * cells. Open sets everything up, and the other public methods then show the same page untouched,
 * scrolled or faded. The grid's entries carry no data, so SampleCell makes up each cell from its
 * index alone.
 */
namespace Vexmoor.Workbench;

/// <summary>The widgets that code fills.</summary>
public sealed class LiveWidgetsScene : GalleryScene
{
    private static readonly string[] Pictures = ["egg-1", "chest-3", "gift-2", "material-1", "egg-ticket", "horn", "card-exp"];

    private Transform _root = null!;

    public void Top()
    {
    }

    /// <summary>
    /// Index 60 is the first empty cell, so the end of the filled ones can be seen beside it.
    /// </summary>
    public void Scrolled() => Part<ScrollViewFiller>("Grid").SkipToIndex(60);

    public void Faded() => _root.FindDescendant("Figure")!.SceneObject.AddComponent<CanvasGroup>().Alpha = 0.4f;

    protected internal override void Open()
    {
        _root = Assets.Load<Template>("Gallery/LiveWidgets")!.Instantiate().Transform;
        Part<CellView>("Cell").SceneObject.AddComponent<SampleCell>();
        // The 70 entries are all null; only their number matters, and it leaves ten empty cells
        // after the 60 filled ones.
        Part<ScrollViewFiller>("Grid").ItemsParams = new object[70];
        _root.GetComponentInChildren<CurrencyView>()!.Amount.Value = 12480;
        Part<Countdown>("Time").EndsAt = Util.GetSvrUtcTime() + 200_000;
        Part<Stepper>("Stepper").SetRange(1, 8);
        Part<ButtonView>("Plain").ShowPrice(360);
        Part<ButtonView>("Dear").SetKind(ButtonKind.Ticket);
        Part<ButtonView>("Dear").ShowPrice(1200, isAffordable: false);

        CardView card = Part<CardView>("Card");
        card.Show(Assets.Load<Sprite>("art/avatar-fox"), quality: 3, "Fox", Localization.GetText("Qulity_3"));
        card.ShowOwned();
        card.ShowDiscount("-30%");
    }

    private T Part<T>(string name)
        where T : class => _root.FindDescendant(name)!.GetComponent<T>()!;

    private sealed class SampleCell : Component, IScrollViewFillItem
    {
        public void SetFillParam(object? p, int idx)
        {
            CellView cell = GetComponent<CellView>()!;
            if (idx is < 0 or > 59)
            {
                cell.ShowEmpty();
                return;
            }

            // Quality drops by one every three cells and starts over after 15: cells 0 to 2 have
            // 4, cells 12 to 14 have 0. The amounts run through the powers of 7 from 1 to 823,543,
            // which tries short and long numbers.
            cell.Show(Assets.Load<Sprite>("art/" + Pictures[idx % Pictures.Length]), 4 - idx / 3 % 5, (long)Math.Pow(7, idx % 8));
            cell.IsNew = idx == 0;
            cell.IsSelected = idx == 4;
            cell.State = idx == 8 ? CellState.Claimed : idx == 9 ? CellState.Locked : CellState.Normal;
        }
    }
}
