namespace Vexmoor.Client;

/// <summary>A tab at the side of a tabbed window. Its owner gives it its id and says whether it is chosen.</summary>
public sealed partial class UIAttachButton : UILink
{
    /// <summary>Takes clicks without being seen.</summary>
    internal static readonly Color AlmostClear = Color.FromRgba(0xFFFFFF01);

    /// <summary>The <see cref="AttachTab"/> that a click reports.</summary>
    public uint btnTab;

    /// <summary>Of the label.</summary>
    public Color ChosenColor = Color.White;

    /// <summary>Of label and icon while the tab is not chosen.</summary>
    public Color OtherColor = Color.FromRgba(0x4A4A4AFF);

    private Action<uint>? _onClick;
    private Image? _background;
    private Image? _icon;
    private Text? _label;
    private SceneObject? _highlight;
    private SceneObject? _redPoint;

    /// <summary>The look of the lobby.</summary>
    public void InitUI(bool isChoose, string iconName, bool redPoint, Action<uint>? OnClick)
    {
        Bind(isChoose, iconName, OnClick);
        _highlight?.SetActive(isChoose);
        _background?.Sprite = UIAtlasManager.Instance.LoadSprite(isChoose ? "tongyong-yeqian-diyuan-02" : "tongyong-yeqian-diyuan-01");
        _redPoint?.SetActive(redPoint);
    }

    /// <summary>The look of a match.</summary>
    public void InitUIBattle(bool isChoose, string iconName, Action<uint>? OnClick)
    {
        Bind(isChoose, iconName, OnClick);
        _background?.Color = isChoose ? Color.White : AlmostClear;
    }

    public void SetRedPoint(bool isShown) => _redPoint?.SetActive(isShown);

    /// <summary>Labels the tab with the text of a key.</summary>
    public void SetDes(string des)
    {
        InitializeOnce();
        _label?.Key = des;
    }

    protected override void Initialize()
    {
        _background = Get<Image>("btnBg");
        _icon = Get<Image>("picComment");
        _label = Get<Text>("textDes");
        (_highlight, _redPoint) = (Find("ui_anniu_btnPicBookHero"), Find("goRedPoint"));
        AddClickEvent("clickArea", () => _onClick?.Invoke(btnTab));
    }

    private void Bind(bool isChosen, string iconName, Action<uint>? onClick)
    {
        InitializeOnce();
        _onClick = onClick;
        _icon?.Sprite = UIAtlasManager.Instance.LoadSprite(iconName);
        _icon?.Enabled = _icon.Sprite != null;
        _icon?.SetNativeSize();
        _icon?.Color = isChosen ? Theme.Color("lantern") : OtherColor;
        _label?.Color = isChosen ? ChosenColor : OtherColor;
    }
}
