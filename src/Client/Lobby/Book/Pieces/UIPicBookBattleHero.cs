namespace Vexmoor.Client;

/// <summary>The match's piece list: one row for each piece that its mode has.</summary>
[ResourceConfig("UI/Prefabs/Hall/PicBook/UIPicBookBattleHero")]
public sealed class UIPicBookBattleHero : PieceListPage
{
    public SceneObject Empty = null!;

    public override uint param => AttachTab.PicBookBattleHero;

    protected override bool IsListed(ChessmanCardRes piece) =>
        BattleStuff.BattleContext?.ModeCfgBase?.Offers(piece.CardResId) != false;

    protected override void ShowPieces()
    {
        Empty.SetActive(Pieces.Count == 0);
        ScrollView.ItemsParams = Pieces;
        ScrollView.RefreshItems();
    }
}
