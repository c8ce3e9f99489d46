namespace Vexmoor.Client;

/// <summary>Shows decorations only on one download channel, or on all but one.</summary>
public sealed class UIChannelNode : Component
{
    public ChannelNodeInfo[] ChannelNodes = [];

    public void Refresh()
    {
        string channel = PlatformBridge.Instance.GetChannelID();
        foreach (ChannelNodeInfo group in ChannelNodes)
        {
            bool isItsChannel = group.ChannelId == channel;
            group.Nodes.SetActive(group.TagExcept ? !isItsChannel : isItsChannel);
        }
    }

    protected override void OnCreate() => Refresh();
}

public sealed class ChannelNodeInfo
{
    public bool TagExcept;
    public string ChannelId = "";
    public SceneObject[] Nodes = [];
}
