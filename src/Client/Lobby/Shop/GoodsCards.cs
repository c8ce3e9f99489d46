namespace Vexmoor.Client;

/// <summary>A short list of goods as cards, of which the chosen one is shown large.</summary>
public sealed class GoodsCards : Component, ILateUpdate
{
    private static readonly Vector2 LeastCard = new(160, 204);

    public Vector2 LargestCard = new(270, 300);
    public GridLayout Content = null!;
    public UIEggAwardItem UIEggAwardItem = null!;
    public UIAwardShow? Preview;

    private IReadOnlyList<GoodsData> _goods = [];

    /// <summary>The chosen card. Past either end it wraps around.</summary>
    [Runtime]
    public int GoodIndex
    {
        get;
        set
        {
            field = value < 0 ? _goods.Count - 1 : value >= _goods.Count ? 0 : value;
            Refresh();
            Preview?.SceneObject.SetActive(_goods.Count > 0);
            if (_goods.Count > 0)
            {
                Preview?.InitUI(_goods[field]);
            }
        }
    }

    private ViewList<UIEggAwardItem> Cards => field ??= new(UIEggAwardItem);

    public void Show(IReadOnlyList<GoodsData> goods)
    {
        _goods = goods;
        GoodIndex = 0;
        GetComponent<ScrollView>()?.NormalizedPosition = new Vector2(0, 1);
    }

    /// <summary>The cards say what the player owns.</summary>
    public void Refresh() => Cards.Show(_goods.Index(),
        (card, each) => card.InitUI(each.Item, each.Index == GoodIndex, () => Choose(each.Index)));

    /// <summary>Chooses a card and scrolls it into view.</summary>
    public void Choose(int index)
    {
        const float ScrollSpeed = 2;
        GoodIndex = index;
        GetComponent<ScrollView>()?.DragTargetToViewPort(Cards[GoodIndex].RectTransform, ScrollSpeed);
    }

    public void LateUpdate() => Content.Cell = FittingCard();

    /// <summary>The widest card with which all are in view. If there is none, the lines hold all they can, and the list scrolls.</summary>
    private Vector2 FittingCard()
    {
        const float PriceOverhang = 12;
        Vector2 room = RectTransform.Rect.Size + Content.Spacing - new Vector2(0, PriceOverhang);
        int most = Math.Max(1, (int)(room.X / (LeastCard.X + Content.Spacing.X)));
        for (int columns = 1; ; columns++)
        {
            int lines = Math.Max(1, (_goods.Count + columns - 1) / columns);
            Vector2 card = new Vector2(MathF.Floor(room.X / columns), MathF.Floor(room.Y / lines)) - Content.Spacing;
            if (columns == most || (card.X <= LargestCard.X && card.Y >= LeastCard.Y))
            {
                return Vector2.Clamp(card, LeastCard, LargestCard);
            }
        }
    }
}
