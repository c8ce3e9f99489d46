namespace Vexmoor.Client;

/// <summary>The settings of one distribution channel.</summary>
public sealed class ChannelConfig
{
    public string ChannelId = "";

    /// <summary>Empty hides the code on a shared profile.</summary>
    public string QrCodeUrl = "";

    public bool PayOpen = true;
    public bool EnableContact;

    /// <summary>Empty: never ask for a rating. "market": the store's own page. Else a web address.</summary>
    public string RatingUrl = "";

    /// <summary>Language names with commas between them; empty leaves the choice to the host.</summary>
    public string SupportLanguages = "";

    public List<ChannelFollowConfig> FollowCfgs = [];

    /// <summary>The first page listed for the network, even an empty one.</summary>
    public string GetFollowUrl(FollowType tp, string defUrl) => FollowCfgs.Find(page => page.FollowType == tp)?.Url ?? defUrl;
}

/// <summary>The game's page on one social network.</summary>
public sealed class ChannelFollowConfig
{
    public FollowType FollowType;
    public string Url = "";
}

public enum FollowType
{
    Unknow,
    SinaWeibo,
    Facebook,
    Twitter,
    Vk,
    Youtube,
}
