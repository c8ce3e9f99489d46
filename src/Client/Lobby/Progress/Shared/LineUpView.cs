namespace Vexmoor.Client;

/// <summary>The pieces that a player had at the end of a match, and their synergies. A tap on one explains it.</summary>
public sealed class LineUpView : Component
{
    private const int MostShown = 10;

    public UIHeroSimpleIconElement Piece = null!;
    public UIGroupBuffProgress Synergy = null!;

    private IList<uint>? _shown;

    /// <summary>The gold that the shown pieces cost.</summary>
    public int Value { get; private set; }

    private ViewList<UIHeroSimpleIconElement> Pieces => field ??= new(Piece);

    private ViewList<UIGroupBuffProgress> Synergies => field ??= new(Synergy);

    /// <summary>What the piece cost: as many copies as were merged into it. Anything else carries its own price.</summary>
    public static int ValueOf(ChessmanCardRes card) => card.IsHero
        ? (ChessmanCardResManager.Instance.GetResByCardId(card.CardResId, 1)?.BuyPrice ?? 0) * (int)Math.Pow(3, card.CardLvl - 1)
        : card.BuyPrice;

    public void Show(IList<uint> entityIds)
    {
        if (ReferenceEquals(entityIds, _shown))
        {
            return;
        }

        _shown = entityIds;
        List<ChessmanCardRes> cards = [.. entityIds.Select(ChessmanCardResManager.Instance.GetResByEntityId)
            .OfType<ChessmanCardRes>().Where(card => card.ChessmanUnitRes != null).Take(MostShown)];
        Value = cards.Sum(ValueOf);
        Pieces.Show(cards, static (icon, card) => icon.FreshView(new ChessmanCardData { Res = card }, isShowStar: true));
        Synergies.Show(IdentityBattleHelper.GetActiveIdentitys(cards).Take(MostShown), (sign, synergy) =>
        {
            sign.FreshView(synergy);
            sign.Text_GrounpCount.Value = synergy.ActiveCount.ToCachedString();
            InputListenerManager.RegisterInputEvent(sign.SceneObject, new InputCallback { ClickCallBack = () => OnShowTotemActive(sign) });
        });
    }

    /// <summary>For a view that has room for only one of the two.</summary>
    public void ShowPieces(bool piecesNotSynergies)
    {
        Piece.Transform.Parent!.SceneObject.SetActive(piecesNotSynergies);
        Synergy.Transform.Parent!.SceneObject.SetActive(!piecesNotSynergies);
    }

    protected override void OnCreate() => PvpStatusManager.Instance.OnClearBufferState += ClearBufferState;

    protected override void OnDestroy()
    {
        PvpStatusManager.Instance.OnClearBufferState -= ClearBufferState;
        Synergies.ForEach(static sign => InputListenerManager.UnInputRegister(sign.SceneObject));
    }

    private void ClearBufferState() => Synergies.ForEach(static sign => sign.IsSelect = false);

    private void OnShowTotemActive(UIGroupBuffProgress sign)
    {
        UIPopupBuffTipView.ShowItem(sign.SceneObject, sign.Data);
        Synergies.ForEach(other => other.IsSelect = other == sign);
    }
}
