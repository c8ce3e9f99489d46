namespace Vexmoor.Client;

/// <summary>
/// Shares pictures and text: through the host where it takes them itself, else through its sharing service. A share answers 1 or the
/// service's request number and later raises <see cref="ShareBackDlg"/>, or it answers less than 0 and raises nothing.
/// </summary>
public sealed partial class ShareMgr : AccountManager<ShareMgr>
{
    public const int SharedByHost = 1;
    public const int CannotShare = -1;
    public const int AppMissing = -2;

    private const string SiteName = "qvx";

    private readonly List<SharePlatform> _sharePlatforms = [];

    /// <summary>A share was attempted.</summary>
    public event Action? ShareCalledDlg;

    /// <summary>How a share has ended.</summary>
    public event Action<ShareState, SharePlatform>? ShareBackDlg;

    public override void Initialize()
    {
        base.Initialize();
        PlatformBridge.Instance.ShareCallback += OnExtShareResult;
    }

    public override void Uninitialize()
    {
        PlatformBridge.Instance.ShareCallback -= OnExtShareResult;
        base.Uninitialize();
    }

    /// <summary>In the host's order, and the same for every <paramref name="st"/>.</summary>
    public IReadOnlyList<SharePlatform> GetSharePlatforms(eShareType st)
    {
        if (_sharePlatforms.Count == 0)
        {
            _sharePlatforms.AddRange(AppUtil.GetSharePlatforms().Split(',').Select(PlatformNamed).OfType<SharePlatform>());
        }

        return _sharePlatforms;
    }

    public int ShareImage(SharePlatform pt, string imgPath) => ShareContentWithImage(pt, "", "", imgPath);

    /// <summary>Only the host shares the words and the link; its service shares the picture alone.</summary>
    public int ShareContentWithImage(SharePlatform pt, string content, string url, string imgPath) =>
        OfferToHost(pt, content, url, imgPath) ? SharedByHost
        : imgPath == "" ? CannotShare
        : ShareByService(pt, new SharedContent("", imgPath), needsApp: true);

    public int ShareContent(SharePlatform pt, string content, string imgPath = "") =>
        OfferToHost(pt, content, "", imgPath) ? SharedByHost : ShareContent(pt, new SharedContent(content, imgPath));

    /// <summary>Goes straight to the sharing service.</summary>
    public int ShareContent(SharePlatform pt, SharedContent sc) =>
        ShareByService(pt, sc, needsApp: pt is not (SharePlatform.QZone or SharePlatform.QQ));

    /// <summary>Without a path, the game's general picture is shared.</summary>
    public int ShareGeneralImage(SharePlatform pt, string genPath = "") =>
        CopyGeneralImage() ? ShareImage(pt, genPath == "" ? GeneralCachePath : genPath) : CannotShare;

    /// <summary>Whether the platform's app is installed.</summary>
    public bool CheckClientValid(SharePlatform pt, bool bShowTips)
    {
        bool isValid = pt == SharePlatform.Twitter || AppUtil.TryAsk("isShareClientValid", $"{pt}") == "true";
        if (!isValid && bShowTips)
        {
            UIPopupTips.ShowLocalized(MissingAppKey(pt));
        }

        return isValid;
    }

    private static SharePlatform? PlatformNamed(string name) => Enum.GetValues<SharePlatform>().Cast<SharePlatform?>()
        .FirstOrDefault(platform => name.Trim().Equals($"{platform}", StringComparison.OrdinalIgnoreCase));

    private static string MissingAppKey(SharePlatform platform) => platform switch
    {
        SharePlatform.QQ or SharePlatform.QZone => "Share_No_QQ",
        SharePlatform.WeChat or SharePlatform.WeChatMoments => "Share_No_Wechat",
        SharePlatform.TencentWeibo or SharePlatform.Folder => "Share_1",
        _ => $"Share_No_{platform}",
    };

    private bool OfferToHost(SharePlatform platform, string content, string url, string imgPath)
    {
        Guarded.Call(ShareCalledDlg);
        return PlatformBridge.Instance.DoShare($"{platform}", content, url, imgPath);
    }

    private int ShareByService(SharePlatform platform, SharedContent content, bool needsApp)
    {
        if (AppUtil.TryAsk("hasShareService") != "true")
        {
            return CannotShare;
        }

        if (needsApp && !CheckClientValid(platform, bShowTips: true))
        {
            return AppMissing;
        }

        return int.TryParse(AppUtil.TryAsk("shareByService", $"{platform}", content.Text, SiteName, content.ImagePath), out int request)
            ? request
            : CannotShare;
    }

    private void OnExtShareResult(string plat, int ret)
    {
        if (PlatformNamed(plat) is { } platform)
        {
            ShareBackDlg?.Invoke(ret == 0 ? ShareState.Success : ret == 1 ? ShareState.Cancel : ShareState.Fail, platform);
        }
    }
}
