namespace Vexmoor.Client;

/// <summary>The rows of the list under the player's card. Each name is that of the screen's class.</summary>
public enum CityDropBtnType
{
    UIHallMainPlayer,
    UIHallGeneralSetting,
    UIHallChessPlayer,
    UIHallScene,
    UIHallBag,
}

/// <summary>A row of the list under the player's card. It has a red point while its screen holds goods that are new.</summary>
public sealed class UICityDropButton : Component
{
    public CityDropBtnType BtnType;
    public SceneObject GoRedPoint = null!;

    private static BagDataMgr Bag => BagDataMgr.Instance;

    public void OnActionClick() => GetComponentInParent<CityLeftPanel>()?.OnFunctionSkipByType(BtnType);

    protected override void OnEnable()
    {
        Bag.BagNewGoodsChangeDlg += UpdateRedPoint;
        Bag.NewGetGoodsDlg += UpdateRedPoint;
        UpdateRedPoint();
    }

    protected override void OnDisable()
    {
        Bag.BagNewGoodsChangeDlg -= UpdateRedPoint;
        Bag.NewGetGoodsDlg -= UpdateRedPoint;
    }

    private void UpdateRedPoint() => GoRedPoint.SetActive(CountNewGoods() > 0);

    private int CountNewGoods() => BtnType switch
    {
        CityDropBtnType.UIHallGeneralSetting => Bag.GeneralSettingRedPointCnt(),
        CityDropBtnType.UIHallChessPlayer => Bag.GetNewGoodsCnt(ITEMTYPE.CHESS_PLAYER_SKIN),
        CityDropBtnType.UIHallScene => Bag.GetNewGoodsCnt(ITEMTYPE.SCENE),
        CityDropBtnType.UIHallBag => Bag.GetAllNewGetGoodsCnt(),
        _ => 0,
    };
}
