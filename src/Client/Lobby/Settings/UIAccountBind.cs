namespace Vexmoor.Client;

/// <summary>The ways of signing in that the account can be bound to, and the way out of it.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIAccountBind", true)]
public sealed class UIAccountBind : UIMenu<UIAccountBind>
{
    /// <summary>Each child is named by its channel's number, and has a "txt_Bind" that says that it is bound.</summary>
    public Transform bindBtns = null!;

    public static void Show() => ShowWith(window => window.InitialBindInfo());

    /// <summary>Logs out, unless the host has a user centre, which is opened instead.</summary>
    public static void LeaveAccount()
    {
        PlatformBridge host = PlatformBridge.Instance;
        if (host.HasUserCenter())
        {
            host.ShowUserCenter();
            return;
        }

        host.AccountAutoLogin = false;
        OnlineState.Instance.ProcessLogout(true);
    }

    public void BindAccount(int channel) => ChannelBindInfo.Instance.BindAccount((CHANELTYPE)channel);

    public void OnBtnLogoutClick() => LeaveAccount();

    protected override void OnInitialize() => ChannelBindInfo.Instance.BindChannelChangeCallback += InitialBindInfo;

    protected override void OnUninitialize() => ChannelBindInfo.Instance.BindChannelChangeCallback -= InitialBindInfo;

    protected override void OnVisable() => BackKey.Add(Close);

    protected override void OnInvisable() => BackKey.Remove(Close);

    private void InitialBindInfo()
    {
        int[] supported = HallConnector.Instance.GetSupportLoginChannels();
        foreach (Transform button in bindBtns.Children)
        {
            int channel = int.TryParse(button.Name, out int number) ? number : 0;
            button.SceneObject.SetActive(supported.Contains(channel));
            button.Find("txt_Bind")!.SceneObject.SetActive(ChannelBindInfo.Instance.CheckBinded((CHANELTYPE)channel));
        }
    }
}
