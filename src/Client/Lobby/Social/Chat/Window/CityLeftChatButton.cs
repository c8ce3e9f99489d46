namespace Vexmoor.Client;

/// <summary>The way to the chat window from the hall and from a room.</summary>
public sealed class CityLeftChatButton : CityCenterButton
{
    /// <summary>The tab to open; all for the most urgent one.</summary>
    public EChatType Channel = EChatType.ALL;

    protected override bool HasNews => ChatMgr.Instance.CheckIsShowRedPoint() && !UIChat.IsVisable;

    protected override void Open() => UIChat.OpenUI(Channel == EChatType.ALL ? null : new object[] { Channel });

    protected override void Listen() => ChatMgr.Instance.RefreshRedPoint += OnRedPoint;

    protected override void StopListening() => ChatMgr.Instance.RefreshRedPoint -= OnRedPoint;

    private void OnRedPoint(EChatType channel) => Refresh();
}
