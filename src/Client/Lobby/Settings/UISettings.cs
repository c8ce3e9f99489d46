/*
 * Adds the tabs, the privacy choices, the language and the account to the shared controls, and
 * opens the popups that belong to them. The window is opened and closed through the hall's states:
 * OpenUI enters HallSettingState, which shows it, and OnClickClose goes back. Some rows also
 * follow events from elsewhere, namely changes of the private chat setting, the friends' data and
 * the language. The popup for the phone number calls UpdateBindPhoneInfo itself when a binding has
 * succeeded.
 */
namespace Vexmoor.Client;

/// <summary>The lobby's settings: those of a match, what others may do, the language and the account.</summary>
[ResourceConfig("UI/Prefabs/Hall/UISettings", true)]
public sealed class UISettings : SettingsWindow<UISettings>
{
    public SettingLeftPanel leftPanel = null!;
    public Toggle NewFollowerTipsBtn = null!;
    public Toggle AllowPrivateTalkBtn = null!;
    public TabButtonGroup AllowInvateOptBtn = null!;
    public TabButtonGroup PvpPermissionsBtn = null!;
    public Text TxtPlayer = null!;
    public Text TxtAccount = null!;
    public SceneObject ObjLanguage = null!;
    public Text TxtLanguage = null!;
    public SceneObject PhoneNumBind = null!;
    public Text TxtPhoneNumBind = null!;
    public Text TxtPhoneNumBindStatus = null!;
    public SceneObject PhoneNumBindTips = null!;

    private static SelfPlayerInfo Self => SelfPlayerInfo.Instance;

    /// <summary>
    /// With a single way of signing in there is no other to bind, so OnClickAccount then goes
    /// straight to leaving the account.
    /// </summary>
    private static bool CanBindAccounts => HallConnector.Instance.GetSupportLoginChannels().Length > 1;

    public static void OpenUI(object? arg) => HallSettingState.Enter(arg);

    public void OnClickClose() => HallState.GoBack();

    public void OnClickLanguage() => UIPopupChangeLanguage.ShowPopup();

    public void OnClickCreditsBtn() => UIViewCredits.ShowPopup();

    // An invitation may be answered while the question is open.
    public void OnClickGuide() => UnlessOthersWait(static () => UIPopupDialog.Open2(
        Localization.GetText("Setting_GuideTitle"), Localization.GetText("Setting_EnterGuideTips"),
        Localization.GetText("Setting_EnterGuide"), Localization.GetText("Setting_CanCelEnter"),
        UIPopupDialog.IfConfirmed(static () => UnlessOthersWait(static () =>
        {
            GuideManager.SetGuideProgress(GuideManager.GuideProgressState.Over);
            GuideManager.EnterGuideBattle();
        }))));

    public void OnClickAccount()
    {
        if (CanBindAccounts)
        {
            UIAccountBind.Show();
        }
        else
        {
            UIAccountBind.LeaveAccount();
        }
    }

    public void OnClickPhoneBind()
    {
        // Bound at 1000 with a cooling time of 600, a player who clicks at 1200 is told to wait
        // another 400. From 1600 on, the result is 0 or less and the popup opens.
        long wait = Self.BindPhoneNumberTime + CfgDataMgr.Instance.CommonCfgInfo.BindPhoneNumberCoolingTime - Util.GetSvrUtcTime();
        if (wait < 1)
        {
            UIPopupPhoneNumBind.OpenUI();
            return;
        }

        UIPopupDialog.Open1(Localization.GetText("Common_Prompt"),
            Localization.GetText("PhoneBind_Tip_ChangePhoneCool", Util.GetTimeRemain(wait)), Localization.GetText("Common_Ok"));
    }

    /// <summary>
    /// This choice goes straight into GameSettings, so the strip moves at once. The index is the
    /// value of the enum, which ties the order of the tabs to it.
    /// </summary>
    public void OnClickAllowInviteOption(int index)
    {
        AllowInvateOptBtn.CurIndex = index;
        GameSettings.Instance.AllowInviteOption = (AllowInviteOptionType)index;
    }

    /// <summary>The strip moves when the server has answered.</summary>
    public void OnClickPvpPermissionsBtn(int index)
    {
        // A click on the current tab sends nothing. For another tab, CurIndex is left alone here,
        // and UpdatePvpPermissionsState sets it when the friends' data changes.
        if (index != PvpPermissionsBtn.CurIndex)
        {
            FriendsDataMgr.Instance.ReqHistoryPvpShowPermission((HISTORYPVPSHOWPERMISSION)index);
        }
    }

    /// <summary>
    /// Called after a binding and also by RefreshLanguage, because the texts depend on the number
    /// as well as on the language.
    /// </summary>
    public void UpdateBindPhoneInfo()
    {
        bool isBound = Self.PhoneNumber != "";
        // For an account that IsChina rejects, this is false, yet with the switch at TIPS the row
        // still appears, because IsAskedFor is then true.
        bool isOffered = Util.IsChina(Self.UserId) && Self.BindSwitchType != BINDSWITCHTYPE.BINDSWITCHTYPE_NULL;

        // Whoever the hall asks for a number must also be able to give it later, and to change it.
        PhoneNumBind.SetActive(isOffered || UIPopupPhoneNumBind.IsAskedFor);
        PhoneNumBindTips.SetActive(!isBound);
        TxtPhoneNumBind.Key = isBound ? "PhoneBind_ChangePhone" : "PhoneBind_BindPhone";
        TxtPhoneNumBindStatus.Value = isBound ? MobileNumber.Masked(Self.PhoneNumber) : Localization.GetText("PhoneBind_NotBind");
    }

    protected override void OnInitialize()
    {
        base.OnInitialize();
        GameSettings settings = GameSettings.Instance;
        Bind(NewFollowerTipsBtn, settings.NewFollowerTipsOn, on => settings.NewFollowerTipsOn = on);
        // Unlike its neighbours, this switch does not write the setting itself but passes the
        // change to ChatMgr. PrivateChatChangeCallback later sets the switch silently, so that a
        // change from there does not send another request.
        Bind(AllowPrivateTalkBtn, settings.ShieldPrivate, ChatMgr.Instance.ReqIsShieldPrivate);
        AllowInvateOptBtn.CurIndex = (int)settings.AllowInviteOption;
        TxtPlayer.Value = $"{Self.PlayerInfo.UserName} · {Self.UserId}";
        UpdatePvpPermissionsState();
        RefreshLanguage();
        leftPanel.InitUI(0);

        settings.PrivateChatChangeCallback += AllowPrivateTalkBtn.SetSilently;
        FriendsDataMgr.Instance.OnFriendDataChange += UpdatePvpPermissionsState;
        Localization.Instance.DataChgDlg += RefreshLanguage;
    }

    protected override void OnUninitialize()
    {
        base.OnUninitialize();
        // This finds the subscription made in OnInitialize because two delegates of the same
        // method on the same toggle are equal. A lambda written out in both places would not be
        // removed.
        GameSettings.Instance.PrivateChatChangeCallback -= AllowPrivateTalkBtn.SetSilently;
        FriendsDataMgr.Instance.OnFriendDataChange -= UpdatePvpPermissionsState;
        Localization.Instance.DataChgDlg -= RefreshLanguage;
    }

    /// <summary>Whoever is in a team or looks for a match is told so instead.</summary>
    private static void UnlessOthersWait(Action enterGuide)
    {
        if (TeamManager.Instance.IsInTeam())
        {
            UIPopupTips.ShowLocalized("Team_18");
        }
        else if (Self.MatchingInfo.IsMatching)
        {
            UIPopupTips.ShowLocalized("Setting_MatchNotGuide");
        }
        else
        {
            enterGuide();
        }
    }

    private void UpdatePvpPermissionsState() => PvpPermissionsBtn.CurIndex = GameSettings.Instance.PvpPermissions;

    private void RefreshLanguage()
    {
        TxtLanguage.Value = Localization.Instance.CurrentLanguageText;
        // True from the second language on. With one language or none there is nothing to choose,
        // and the row is hidden.
        ObjLanguage.SetActive(Localization.Instance.GetSupportLanguages().Skip(1).Any());
        // The label must agree with OnClickAccount. It speaks of logging out only if there are
        // neither several channels nor a user centre, which is the case in which the click really
        // logs out.
        TxtAccount.Key = CanBindAccounts || PlatformBridge.Instance.HasUserCenter() ? "Setting_Account" : "Setting_LogOut";
        UpdateBindPhoneInfo();
    }
}
