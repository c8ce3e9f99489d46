namespace Vexmoor.Client;

/// <summary>The cell of a piece of equipment: in the depot, the compose tree, the piece tip and the book.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIEquipElement", true)]
public sealed class UIEquipElement : PrefabInstance<UIEquipElement>
{
    /// <summary>The ground, which takes the touches.</summary>
    public Image Ground = null!;

    public CanvasGroup CanvasGroup = null!;
    public Image Image_Icon = null!;
    public SceneObject DescribePoint = null!;
    public Text Text_Name = null!;
    public Text Text_Des = null!;
    public SceneObject Image_Have = null!;
    public SceneObject Image_Outline = null!;
    public SceneObject Image_SelectOutLine = null!;
    public SceneObject ComposeTipPoint = null!;

    /// <summary>It can be made in the depot; it can be made on a piece.</summary>
    public SceneObject Image_Left = null!, Image_Right = null!;

    public CooldownCover Cooling = null!;

    private Action<UIEquipElement>? _callbackEvent;

    [Flags]
    public enum ComposeType
    {
        None = 0,
        InWaveHouse = 1,

        /// <summary>On a piece other than the one in the piece tip.</summary>
        InChessmanNoShow = 2,

        InChessmanShow = 4,
    }

    /// <summary>None for a free place.</summary>
    public EquipSource? EquipSrc { get; private set; }

    /// <summary>Where the watched player can make it now. A guest sees none.</summary>
    public ComposeType CurComposeType { get; private set; }

    public bool IsCompose => CurComposeType != ComposeType.None;

    [Runtime]
    public bool IsSelect { get => Image_SelectOutLine.ActiveSelf; set => Image_SelectOutLine.SetActive(value); }

    [Runtime]
    public bool IsHave
    {
        get;
        set
        {
            field = value;
            FreshMarks();
        }
    }

    /// <summary>It is a part of something that can be made now.</summary>
    public bool IsUpgrade { get; private set; }

    /// <summary>The quality whose ground an item stands on: parts are plain, what is made of them is rare.</summary>
    public static int QualityOf(EquipmentData item) => item.SrcEquipemnts.Count == 0 ? 0 : 2;

    /// <summary>Without a source it is a free place.</summary>
    public void FreshView(EquipSource? equipSrc)
    {
        EquipSrc = equipSrc;
        EquipmentData? item = equipSrc?.Data;
        Image_Icon.Sprite = item == null ? null : UIBattleHelper.GetEquipIcon(item.ResId);
        Ground.Sprite = item == null ? Assets.Load<Sprite>("cell-empty") : QualityLook.Cell(QualityOf(item));
        Ground.RaycastTarget = item != null;
        IsUpgrade = equipSrc is { CurState: not EquipSource.State.InComposeTree } && UIBattleHelper.MayOperate
            && UIBattleEquipPanel.Instance?.IsPartOfComposable(equipSrc.Data) == true;
        CurComposeType = ComposeType.None;
        IsSelect = IsHave = false;
        CanvasGroup.Alpha = 1;
        Cooling.Show(null);
        SetSimpleDescribeActive(false);
    }

    public void ClearView()
    {
        FreshView(null);
        _callbackEvent = null;
    }

    public void CloseView()
    {
        ClearView();
        SceneObject.SetActive(false);
    }

    public void FreshComposeType()
    {
        CurComposeType = ComposeType.None;
        if (EquipSrc?.Data is { } item && BattleStuff.LockPlayer is { IsCanPresenter: true } player
            && UIBattleEquipPanel.Instance.CurCanComposeEquipList.Contains(item))
        {
            List<ChessmanCardData> wearers = Composing.Wearers(player, item);
            bool isShown = BattleHeroTipElement.Instance.CardShowData?.CardData is { } shown && wearers.Contains(shown);
            CurComposeType = (Composing.InDepot(player).Contains(item) ? ComposeType.InWaveHouse : ComposeType.None)
                | (isShown ? ComposeType.InChessmanShow : wearers.Count > 0 ? ComposeType.InChessmanNoShow : ComposeType.None);
        }

        FreshMarks();
    }

    public void SetTriggerActive(bool active) => Ground.RaycastTarget = active;

    /// <summary>Name and short description, to the right of the cell.</summary>
    public void SetSimpleDescribeActive(bool active)
    {
        DescribePoint.SetActive(active);
        Text_Name.Value = active ? EquipSrc?.Data.Res.LocalizedName ?? "" : "";
        Text_Des.Value = active ? EquipSrc?.Data.Res.LocalizedDesc ?? "" : "";
    }

    public void RegisterActiveEvent(Action<UIEquipElement> listener) => _callbackEvent += listener;

    public void UnRegisterActiveEvent(Action<UIEquipElement> listener) => _callbackEvent -= listener;

    public void OnClick() => _callbackEvent?.Invoke(this);

    private void FreshMarks()
    {
        Image_Have.SetActive(IsHave && !IsCompose);
        Image_Outline.SetActive(IsUpgrade || IsCompose);
        ComposeTipPoint.SetActive(IsCompose);
        Image_Left.SetActive((CurComposeType & ComposeType.InWaveHouse) != 0);
        Image_Right.SetActive((CurComposeType & ~ComposeType.InWaveHouse) != 0);
    }
}
