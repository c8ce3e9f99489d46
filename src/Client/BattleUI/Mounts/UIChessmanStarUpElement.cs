/*
 * Shows a card's stars and reads them again each frame, playing the effect when there are more
 * than before. FreshView sets the first count without the effect, and a null card hides the
 * object.
 */
namespace Vexmoor.Client;

/// <summary>Stars that follow a card's level by themselves, and spring up when it rises.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIChessmanStarUpElement", true)]
public sealed class UIChessmanStarUpElement : PrefabInstance<UIChessmanStarUpElement>, IUpdate
{
    public StarRow Stars = null!;
    public SceneObject FX_Starup = null!;

    private ChessmanCardData? _cardData;

    /// <summary>
    /// A card is looked at when all pieces show their information, when it is the board's current
    /// piece, or when the tip describes it.
    /// </summary>
    private bool IsLookedAt => UIBattleVexmoorPresenter.Instance is { } board
        && (board.IsShowAllChessmanInfo || board.CurPresenterChessman == _cardData
            || BattleHeroTipElement.Instance.CardShowData?.CardData == _cardData);

    public void FreshView(ChessmanCardData? card)
    {
        _cardData = card;
        Stars.Count = card?.Res.Stars ?? 0;
        FX_Starup.SetActive(false);
        SceneObject.SetActive(card != null);
    }

    public void ClearView() => FreshView(null);

    public void PlayerStarUpAnim(int starCount)
    {
        FX_Starup.Restart();
        Stars.PlayerStarUpAnim(starCount);
    }

    public void Update()
    {
        if (_cardData == null)
        {
            return;
        }

        int stars = _cardData.Res.Stars;
        // Must come before the new count is stored below, or the rise could not be seen.
        if (stars > Stars.Count)
        {
            PlayerStarUpAnim(stars);
        }

        Stars.Count = stars;
        if (!GameSettings.Instance.StarOn && !IsLookedAt)
        {
            // This drops the card, so switching the stars on again does not bring them back; that
            // takes another FreshView.
            ClearView();
        }
    }
}
