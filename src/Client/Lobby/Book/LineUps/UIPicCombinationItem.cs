/*
 * Fills one scroll row with a combination, and hands a tap to the LineUpPage above it in the
 * hierarchy. SetFillParam remembers the combination for that tap, and skips the work when the row
 * gets the same one again.
 */
namespace Vexmoor.Client;

/// <summary>A combination with its pieces, their synergies and its difficulty; a tap opens its strategy.</summary>
[NeedsRect]
public sealed class UIPicCombinationItem : Component, IScrollViewFillItem
{
    private const int MostSynergies = 8;

    public Image picBoard = null!;
    public Text textTitle = null!;
    public Text textComment = null!;
    public PieceRow Pieces = null!;
    public UIGroupBuffProgress Synergy = null!;

    /// <summary>The lit parts of the difficulty's stars.</summary>
    public Image[] Stars = [];

    private ViewList<UIGroupBuffProgress>? _synergies;
    private GenreData? _combination;

    public void SetFillParam(object? p, int idx)
    {
        if (p is not GenreData combination || ReferenceEquals(combination, _combination))
        {
            return;
        }

        _combination = combination;
        CfgDataMgr.Instance.GetLineUpDatas(out List<LineUpData> lineUps);
        // The board's picture comes from the first line-up of the same race; if there is none,
        // LoadSprite is given null.
        picBoard.Sprite = UIAtlasManager.Instance.LoadSprite(lineUps.Find(lineUp => lineUp.RaceId == combination.RaceId)?.Icon);
        textTitle.Key = combination.Name;
        textComment.Key = combination.Desc;
        List<IdentityBattleData> active = IdentityBattleHelper.GetActiveIdentitys(Pieces.Show(combination.ChessList));
        (_synergies ??= new(Synergy)).Show<IdentityBattleData>([.. active.Take(MostSynergies)], static (row, data) => row.FreshView(data));
        for (int i = 0; i < Stars.Length; i++)
        {
            // Each star takes the part of the difficulty that lies beyond its index, clamped to 0
            // to 1. A difficulty of 2 gives 2, 1 and 0 for the first three stars, so two are full
            // and the third is empty.
            Stars[i].FillAmount = Mathf.Clamp01(combination.Difficulty - i);
        }
    }

    public void OnBtnClick()
    {
        if (_combination != null)
        {
            GetComponentInParent<LineUpPage>()?.OpenUIByGenreData(_combination);
        }
    }
}
