namespace Vexmoor.Client;

/// <summary>The list of server regions. A pick holds only once it is confirmed.</summary>
[ResourceConfig("UI/Prefabs/Login/UIRegionSelect")]
public sealed class RegionsView : UIMenu<RegionsView>
{
    public ScrollViewFiller rankRowFiller = null!;
    public Text recommendRegion = null!;

    /// <summary>Empty until a row is picked.</summary>
    public string ChosenRegion
    {
        get;
        set
        {
            if (value != field)
            {
                field = value;
                Advise(value);
                rankRowFiller.RefreshItems();
            }
        }
    } = "";

    public static void Show(List<string> regionsList) => ShowWith(window => window.SetRegionsDetail(regionsList));

    /// <summary>A region's name is its text key; one without a text is shown as it is.</summary>
    public static string DisplayName(string region) => Localization.GetText(region) is { Length: > 0 } text ? text : region;

    public void OnConfirmClick()
    {
        if (ChosenRegion != "")
        {
            LoginState.Instance.SelectRegionName = ChosenRegion;
        }

        if (LoginState.Instance.SelectRegionName == "")
        {
            UIPopupTips.ShowLocalized("Region_NeedChooseOneToContinue");
            return;
        }

        Close();
    }

    public void OnBtnCloseClick() => Close();

    private void SetRegionsDetail(List<string> regionsList)
    {
        Advise(LoginState.Instance.RecommendRegion ?? "");
        rankRowFiller.ItemsParams = regionsList;
        rankRowFiller.RefreshItems();
    }

    private void Advise(string region)
    {
        if (LoginState.Instance.RecommendRegion is { } nearest)
        {
            recommendRegion.Value =
                Localization.GetText(region == nearest ? "Region_RecommondTips" : "Region_RecommondTipsLag", DisplayName(region));
        }
    }
}
