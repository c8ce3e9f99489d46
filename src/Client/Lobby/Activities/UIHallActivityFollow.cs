namespace Vexmoor.Client;

/// <summary>Leads to the game's pages on social services, and reports the visit for the tasks that ask for one.</summary>
[ResourceConfig("UI/Prefabs/Hall/Activities/UIHallActivityFollow")]
public sealed class UIHallActivityFollow : UIMenu<UIHallActivityFollow>
{
    private const string DefaultPages = "https://vexmoor.example/follow/";

    /// <summary>The services of the mainland region.</summary>
    public SceneObject Infollow = null!;

    public SceneObject OutFollow = null!;

    public static void OpenUI(object? arg = null) => ShowPopup();

    /// <param name="followType">A <see cref="FollowType"/>.</param>
    public void OnClickFollow(int followType)
    {
        var service = (FollowType)followType;
        if (followType != 0 && Enum.IsDefined(service))
        {
            string page = DefaultPages + service.ToString().ToLowerInvariant();
            WebPage.Open(GlobalConfig.Instance.GetChannelConfig().GetFollowUrl(service, page));
        }

        ActivitiesDataMgr.Instance.SkipInterface((uint)FuncSkip.UIHallActivityFollow, 0);
    }

    protected override void OnInitialize()
    {
        bool isMainland = Util.IsChina(SelfPlayerInfo.Instance.UserId);
        Infollow.SetActive(isMainland);
        OutFollow.SetActive(!isMainland);
    }
}
