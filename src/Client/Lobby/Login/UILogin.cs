using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// The screen between the splash and the hall. <see cref="LoginState"/> decides what happens and tells it; its own are the rules of
/// the login buttons: both consents first, and a region where there are several.
/// </summary>
[ResourceConfig("UI/Prefabs/Login/UILogin")]
public sealed partial class UILogin : UIMenu<UILogin>
{
    private const string RegionalChannel = "vietnam";

    public Text TxtVersion = null!;
    public Image ImgMask = null!;
    public SceneObject language = null!;
    public Text TxtLanguage = null!;

    /// <summary>Groups of decorations. Each child is named by the build channels it is for, with "|" between them.</summary>
    public Transform[] TransChannelInfos = [];

    public SceneObject ObjLogin = null!;

    /// <summary>Each child is a button, named by its login channel.</summary>
    public Transform TransLoginBtns = null!;

    public SceneObject ObjRegion = null!;
    public Text TxtRegion = null!;

    /// <summary>For developers, and hidden: its options end with "]" and a server's address.</summary>
    public Dropdown SvrDropdown = null!;

    private Routine? _pendingShow;

    private static LoginState State => LoginState.Instance;

    private static bool HasSeveralRegions => LoginState.RegiosInfo is { Length: > 1 };

    /// <summary>Every call cancels a showing that still waits for its delay.</summary>
    public void ShowLoginButton(bool bShow, float delay = 0f)
    {
        _pendingShow?.Stop();
        if (bShow && delay > 0f)
        {
            StartRoutine(ref _pendingShow, DelayShowLoginButton(delay));
        }
        else
        {
            SetLoginBtnsVisible(bShow);
        }
    }

    public void RefreshVersion() => TxtVersion.Value = $"{AppUtil.GetAppVersionFull()}(r{ResManager.TellBuild()})";

    public void RefreshRegionInfo()
    {
        ObjRegion.SetActive(HasSeveralRegions);
        RefreshRegionLocal();
        RefreshChannelButton();
    }

    public void OnClickLoginWithChannel(int channelId)
    {
        PlatformBridge.Instance.SelectChannelId = channelId;
        if (!CheckServicePrivacy())
        {
            return;
        }

        if (HasSeveralRegions && State.SelectRegionName == "")
        {
            OnClickRegion();
            return;
        }

        ShowLoginButton(false);
        State.ProcessLogin();
    }

    public void OnClickRegion()
    {
        if (LoginState.RegiosInfo is { } regions)
        {
            IReadOnlyDictionary<string, int[]> logins = AppUtil.GetLoginTypeDict();
            RegionsView.Show([.. regions.Where(region => logins.ContainsKey(region.flag)).Select(region => region.region)]);
        }
    }

    public void OnClickLanguage() => UIPopupChangeLanguage.ShowPopup();

    public void OnSelectServerIdx()
    {
        if (SvrDropdown.Options.ElementAtOrDefault(SvrDropdown.Value) is { } option)
        {
            Preferences.SetString("ServerUrl", option[(option.LastIndexOf(']') + 1)..]);
            Preferences.Save();
        }
    }

    protected override void OnInitialize()
    {
        ShowProcess(false);
        LoadServicePrivacy();
        InitChannelInfo();
        RefreshVersion();
        RefreshLanguage();
        ShowLoginButton(false);
        Localization.Instance.DataChgDlg += RefreshLanguage;
    }

    protected override void OnVisable() => StartRoutine(DelayAutoLogin());

    protected override void OnUninitialize() => Localization.Instance.DataChgDlg -= RefreshLanguage;

    private IEnumerator DelayAutoLogin()
    {
        if (PlatformBridge.Instance.GetChannelID() == RegionalChannel)
        {
            StartRoutine(UpdateQuistralService());
        }

        yield return null;
        Afterimage.Leave(ImgMask.Transform, "screenOut");
        ImgMask.SceneObject.SetActive(false);
        State.ProcessLogin();
    }

    private IEnumerator DelayShowLoginButton(float delay)
    {
        yield return Wait.Seconds(delay);
        SetLoginBtnsVisible(true);
    }

    /// <summary>On the regional publisher's channel the chosen region decides whether the decorations show.</summary>
    private IEnumerator UpdateQuistralService()
    {
        Array.ForEach(TransChannelInfos, group => group.SceneObject.SetActive(false));
        yield return Wait.Until(() => State.SelectRegion != null);
        Array.ForEach(TransChannelInfos, group => group.SceneObject.SetActive(State.SelectRegion!.TagShowService));
    }

    private void SetLoginBtnsVisible(bool visible)
    {
        ObjLogin.SetActive(visible);
        if (visible)
        {
            RefreshRegionInfo();

            // The server that has them may have been found only now.
            RefreshLinks();
            Log.Info("The login screen waits for the player.");
        }
    }

    private void InitChannelInfo()
    {
        language.SetActive(Localization.Instance.GetSupportLanguages().Count > 1);
        string channel = AppUtil.GetBuildChannelId();
        foreach (Transform group in TransChannelInfos)
        {
            ShowChildren(group, name => name.Split('|').Contains(channel));
        }
    }

    private void RefreshChannelButton()
    {
        int[] all = AppUtil.GetLoginChannels();
        int[] allowed = State.SelectRegion is { flag.Length: > 0 } region ? AppUtil.GetLoginChannels(region.flag) : all;
        ShowChildren(TransLoginBtns, name => all.Length > 1 && int.TryParse(name, out int channel) && allowed.Contains(channel));
    }

    /// <summary>Shows the children whose names fit and hides the others. Where none fits, the first is shown.</summary>
    private static void ShowChildren(Transform parent, Func<string, bool> fits)
    {
        Transform[] children = [.. parent.Children];
        bool isAnyFitting = children.Any(child => fits(child.Name));
        foreach (Transform child in children)
        {
            child.SceneObject.SetActive(isAnyFitting ? fits(child.Name) : child == children[0]);
        }
    }

    private void RefreshLanguage()
    {
        TxtLanguage.Value = Localization.Instance.CurrentLanguageText;
        RefreshRegionLocal();
        RefreshLinks();
    }

    private void RefreshRegionLocal() => TxtRegion.Value =
        State.SelectRegionName == "" ? Localization.GetText("Region_TipChooseOne") : RegionsView.DisplayName(State.SelectRegionName);
}
