/*
 * Cuts the pieces into rows for the scroll view and passes a clicked card's piece, together with
 * the current list, to UIHallPicBook. Filter taps are refused during the cooldown and while the
 * book loads a piece's scene.
 */
namespace Vexmoor.Client;

/// <summary>The lobby's piece list: cards, four to a row, each of which opens the page of its piece.</summary>
[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBookHero")]
public sealed class UIPicBookHero : PieceListPage
{
    private const int CardsInRow = 4;
    private const string CooldownKey = "Dropdown";
    private const float CooldownMs = 300;

    public override uint param => AttachTab.PicBookHero;

    public void ShowBookHeroInfo(ChessmanCardRes piece) => UIHallPicBook.Instance.ShowPiece(Pieces, piece);

    protected override void OnAwake() => Util.OperateCD.IsOperate(CooldownKey, CooldownMs);

    protected override bool AcceptsFilterTap() => Util.OperateCD.IsOperate(CooldownKey, CooldownMs) && !UIHallPicBook.Instance.IsLoading;

    protected override void ShowPieces()
    {
        // Ten pieces give arrays of 4, 4 and 2; UIHeroItemRoot.SetFillParam accepts a row only as
        // such an array.
        ScrollView.ItemsParams = Pieces.Select(piece => new BookHeroItem(piece, UIDropdownRace.Value)).Chunk(CardsInRow).ToList();
        ScrollView.SkipToIndex(0);
        ScrollView.RefreshItems();
    }
}
