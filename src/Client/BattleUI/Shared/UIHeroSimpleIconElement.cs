namespace Vexmoor.Client;

/// <summary>A piece's icon with its stars. A tap or a long press opens the piece's tip.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Common/UIHeroSimpleIconElement", true)]
public class UIHeroSimpleIconElement : PrefabInstance<UIHeroSimpleIconElement>
{
    /// <summary>Child k stands for k + 1 stars.</summary>
    public Transform StarPoint = null!;
    public Image Image_Icon = null!;
    public Image Ground = null!;

    public ChessmanCardData? Data { get; private set; }

    /// <summary>Without a card it stays in its place, empty.</summary>
    public void FreshView(ChessmanCardData? card, bool isShowStar)
    {
        SceneObject.SetActive(true);
        if (card == null)
        {
            ClearView();
            return;
        }

        Data = card;
        StarPoint.SceneObject.SetActive(isShowStar);
        for (int i = 0; i < StarPoint.ChildCount; i++)
        {
            StarPoint.GetChild(i).SceneObject.SetActive(i == card.Res.CardLvl - 1);
        }

        Ground.Sprite = QualityLook.Cell((int)card.Res.Quality);
        Image_Icon.Sprite = UIBattleHelper.GetHeroIcon(card.Res.CardResId);
        Image_Icon.SceneObject.SetActive(Image_Icon.Sprite != null);

        // Below a hidden window it listens once that is shown.
        if (IsActiveAndEnabled)
        {
            RegisterSelect(true);
        }
    }

    public void ClearView()
    {
        RegisterSelect(false);
        Data = null;
        Ground.Sprite = UIAtlasManager.Instance.LoadSprite("cell-empty");
        Image_Icon.Sprite = null;
        Image_Icon.SceneObject.SetActive(false);
        StarPoint.SceneObject.SetActive(false);
        SceneObject.GetComponentsInChildren<Graphic>(includeInactive: true).ForEach(static graphic => graphic.Material = null);
    }

    public void CloseView()
    {
        SceneObject.SetActive(false);
        ClearView();
    }

    public virtual void RegisterSelect(bool listens)
    {
        if (listens)
        {
            InputListenerManager.RegisterInputEvent(
                SceneObject, new InputCallback { ClickCallBack = OpenTip, LongPressCallBack = OpenTip });
            return;
        }

        if (Data != null && UIPopupChessTips.HasInstance && UIPopupChessTips.Instance.Data == Data)
        {
            UIPopupChessTips.Hide();
        }

        InputListenerManager.UnInputRegister(SceneObject);
    }

    protected override void OnEnable() => RegisterSelect(Data != null);

    protected override void OnDisable() => RegisterSelect(false);

    private void OpenTip() => UIPopupChessTips.OpenUI(SceneObject, Data);
}

/// <summary>The icon with the harm that the piece did to the player. It always shows its stars.</summary>
public sealed class UIHeroSimpleIconElementDecHp : UIHeroSimpleIconElement
{
    public Text Text_DecHP = null!;

    public void FreshView(ChessmanCardData card, int decHp)
    {
        Text_DecHP.Value = decHp.ToCachedString();
        FreshView(card, isShowStar: true);
    }
}

/// <summary>The icon that opens no tip.</summary>
public sealed class UIHeroSimpleIconElementPic : UIHeroSimpleIconElement
{
    public override void RegisterSelect(bool listens)
    {
    }
}
