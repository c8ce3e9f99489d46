namespace Vexmoor.Client;

public sealed partial class UILogin
{
    private const string ServicePreference = "ToggleService";
    private const string PrivacyPreference = "TogglePrivacy";

    public Toggle TogService = null!;
    public Toggle TogPrivace = null!;
    public UIUrlItem uiUrlItemService = null!;
    public UIUrlItem uiUrlItemPrivacy = null!;

    public void OnClickToggleService() => SaveServicePrivacy();

    public void OnClickTogglePrivacy() => SaveServicePrivacy();

    private static string GetUrlSubIndex() => Localization.Instance.CurrentLanguageType switch
    {
        SystemLanguage.Chinese or SystemLanguage.ChineseSimplified or SystemLanguage.ChineseTraditional => "",
        SystemLanguage.Japanese => "_japan",
        SystemLanguage.Korean => "_korea",
        _ => "_en",
    };

    private void LoadServicePrivacy()
    {
        TogService.SetSilently(Preferences.GetInt(ServicePreference) != 0);
        TogPrivace.SetSilently(Preferences.GetInt(PrivacyPreference) != 0);
    }

    private void SaveServicePrivacy()
    {
        Preferences.SetInt(ServicePreference, TogService.Value ? 1 : 0);
        Preferences.SetInt(PrivacyPreference, TogPrivace.Value ? 1 : 0);
        Preferences.Save();
    }

    /// <summary>Without a site of the publisher's, the content server has the documents.</summary>
    private void RefreshLinks()
    {
        string site = AppUtil.GetBaseConfigValueByKey("siteUrl", CdnConfig.MasterCdn(CdnConfig.DefaultCdns));
        string terms = $"{site}/Index/gameContract{GetUrlSubIndex()}.html";
        if (PlatformBridge.Instance.GetChannelID() == RegionalChannel)
        {
            terms = AppUtil.GetBaseConfigValueByKey("regionalTermsUrl", terms);
        }

        uiUrlItemService.InitUI($"{terms}|{Localization.GetText("Region_TermsOfService")}");
        uiUrlItemPrivacy.InitUI($"{site}/Index/Privacy{GetUrlSubIndex()}.html|{Localization.GetText("Region_TermsOfPrivacy")}");
    }

    /// <summary>Asks for the consents that the screen shows and that are missing.</summary>
    private bool CheckServicePrivacy()
    {
        Toggle[] shown = Array.FindAll([TogService, TogPrivace], toggle => toggle.SceneObject.ActiveInHierarchy);
        if (shown.All(toggle => toggle.Value))
        {
            return true;
        }

        UIPopupDialog.Open2(Localization.GetText("Region_Notice"),
            Localization.GetText(shown.Length == 2 ? "Region_AgreePrivacyService" : "Region_AgreeToContinue"),
            Localization.GetText("Region_Enter"), Localization.GetText("Region_Back"), OnServiceAndPrivacyConfirm);
        return false;
    }

    private void OnServiceAndPrivacyConfirm(ButtonType btn)
    {
        if (btn == ButtonType.Button1 && IsAlive)
        {
            TogService.SetSilently(true);
            TogPrivace.SetSilently(true);
            SaveServicePrivacy();
            OnClickLoginWithChannel(PlatformBridge.Instance.SelectChannelId);
        }
        else if (btn == ButtonType.Button2)
        {
            UIPopupTips.ShowLocalized("Region_AgreeToContinue");
        }
    }
}
