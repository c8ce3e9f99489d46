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
            group.Nodes.SetActive(group.ChannelId == channel != group.TagExcept);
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
