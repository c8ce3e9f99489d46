using System.Globalization;

namespace Vexmoor.Client;

/// <summary>
/// The cell in which every lobby feature shows an item: "Widgets/Items/Goods". A subclass puts itself on "Widgets/Items/GoodsFace".
/// The name stands below the rectangle and is hidden at first.
/// </summary>
[ResourceConfig("UI/Prefabs/Common/UIGoodsItem", true)]
public class UIGoodsItem : UILink
{
    public Image imgType = null!;
    public Text txtName = null!;
    public Text txtType = null!;

    private Action<UIGoodsItem>? _callback;
    private bool _showsTip;
    private int? _writtenCount;

    /// <summary>For the marks: selected, new, claimed, locked.</summary>
    public CellView Cell => field ??= GetComponent<CellView>()!;

    /// <summary>Kept by reference: its count is read again at every refresh.</summary>
    public GoodsData? Data { get; private set; }

    /// <summary>The look is drawn anew only for another object. No goods leave it as it is.</summary>
    /// <param name="bDefCB">A touch opens the item's tip instead of calling <paramref name="callback"/>.</param>
    public virtual void InitUI(GoodsData? data, Action<UIGoodsItem>? callback = null, bool bDefCB = false)
    {
        InitializeOnce();
        _callback = callback;
        _showsTip = bDefCB;

        // A cell that does nothing leaves the click to the row or card around it.
        GetComponent<Button>()!.Enabled = GetComponent<ClickAudio>()!.Enabled = bDefCB || callback != null;
        if (data != Data && data != null)
        {
            ShowLook(data);
        }

        Data = data;
        UpdateContent();
    }

    public void UpdateContent()
    {
        if (Data != null && Data.Count != _writtenCount)
        {
            _writtenCount = Data.Count;
            Cell.Amount.Value = NumberText.Of(Data.Count);
        }
    }

    public void SetShowName(bool show) => txtName.SceneObject.SetActive(show);

    /// <summary><paramref name="content"/> stands in place of the count until the next refresh.</summary>
    public void SetShowCount(bool show, string? content = null)
    {
        ShowLine(Cell.Amount, show, content);
        _writtenCount = content == null ? _writtenCount : null;
    }

    public void SetShowType(bool show, string? type = null) => ShowLine(txtType, show, type);

    public void OnClick()
    {
        if (_showsTip)
        {
            UIPopupTipsExt.ShowItem(Cell.Picture.SceneObject, Data);
        }
        else
        {
            _callback?.Invoke(this);
        }
    }

    protected override void Initialize() => GetComponent<Button>()!.OnClick.Add(OnClick);

    private static void ShowLine(Text line, bool show, string? content)
    {
        line.SceneObject.SetActive(show);
        if (show && content != null)
        {
            line.Value = content;
        }
    }

    private void ShowLook(GoodsData goods)
    {
        Cell.Ground.Sprite = GoodsLook.Ground(goods.Quality);
        Cell.Picture.Sprite = goods.GetSprite();
        imgType.Sprite = GoodsLook.Badge(goods.Type);
        imgType.Transform.Parent!.SceneObject.SetActive(imgType.Sprite != null);
        txtName.Value = goods.Name;
        txtName.Color = goods.NameColor();
    }
}
