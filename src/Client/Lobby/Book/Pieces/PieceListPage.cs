namespace Vexmoor.Client;

/// <summary>What the piece lists of lobby and match share: three filters, and the pieces that pass them.</summary>
public abstract class PieceListPage : UIAttach, ILateUpdate
{
    public UIDropdown UIDropdownQulity = null!;
    public UIDropdown UIDropdownRace = null!;
    public UIDropdown UIDropdownProfessions = null!;
    public ScrollViewFiller ScrollView = null!;
    public Text Count = null!;

    /// <summary>A picture in the room that the options take when they unfold.</summary>
    public SceneObject Troupe = null!;

    /// <summary>A new list after every change of a filter, as the page of a piece browses the one that it was given.</summary>
    public List<ChessmanCardRes> Pieces { get; private set; } = [];

    private UIDropdown[] Filters => [UIDropdownQulity, UIDropdownRace, UIDropdownProfessions];

    public override void InitUI(object? arg)
    {
        foreach (UIDropdown filter in Filters)
        {
            filter.InitUI(() => OnHeaderClick(filter), value => OnOptionClick(filter, value));
        }

        Refresh();
    }

    // The picture comes when the last options have folded up.
    public void LateUpdate() =>
        Troupe.SetActive(!(UIDropdownQulity.ShowsOptions || UIDropdownRace.ShowsOptions || UIDropdownProfessions.ShowsOptions));

    protected abstract void ShowPieces();

    protected virtual bool AcceptsFilterTap() => true;

    protected virtual bool IsListed(ChessmanCardRes piece) => true;

    /// <summary>The pieces of the whole game that pass the filters, without the one that is <paramref name="ignored"/>.</summary>
    private List<ChessmanCardRes> Passing(UIDropdown? ignored)
    {
        uint ValueOf(UIDropdown filter) => filter == ignored ? filter.AnyValue : filter.Value;

        ChessmanCardResManager.Instance.GetDatatsByQulityByRaceByProfessions(
            ValueOf(UIDropdownQulity), ValueOf(UIDropdownRace), ValueOf(UIDropdownProfessions), out List<ChessmanCardRes> pieces);
        return pieces;
    }

    private void OnHeaderClick(UIDropdown filter)
    {
        if (!AcceptsFilterTap())
        {
            return;
        }

        if (filter.IsOpen)
        {
            filter.HideOptions();
        }
        else
        {
            filter.ShowOptions(Passing(filter));
        }
    }

    private void OnOptionClick(UIDropdown filter, uint value)
    {
        if (!AcceptsFilterTap())
        {
            return;
        }

        filter.HideOptions();
        filter.UpdateUI(value);
        Refresh();
        foreach (UIDropdown open in Filters.Where(other => other.IsOpen))
        {
            open.ShowOptions(Passing(open));
        }
    }

    private void Refresh()
    {
        Pieces = Passing(ignored: null).FindAll(IsListed);
        Count.SetKey("Book_PieceCount", Pieces.Count);
        ShowPieces();
    }
}
