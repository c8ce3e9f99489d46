namespace Vexmoor.Client;

/// <summary>A short list of goods as cards, of which the chosen one is shown large.</summary>
public sealed class GoodsCards : Component
{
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
}
