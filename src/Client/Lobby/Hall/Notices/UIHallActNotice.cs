namespace Vexmoor.Client;

/// <summary>The window around the notice board.</summary>
[ResourceConfig("UI/Prefabs/Hall/Act/UIHallActNotice")]
public sealed class UIHallActNotice : UIMenu<UIHallActNotice>
{
    public UINotice UINotice = null!;

    public static void OpenUI(object? arg = null) => ShowWith(window => window.UINotice.InitUI());

    // A notice ends without a word from the server, and an unread one would keep its red point.
    protected override void OnUninitialize() => NoticeManager.Instance.NotifyDataChange();
}
