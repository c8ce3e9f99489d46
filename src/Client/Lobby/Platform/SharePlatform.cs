namespace Vexmoor.Client;

/// <summary>Where a picture can be shared. The host knows them by these names, its sharing service by these numbers.</summary>
public enum SharePlatform
{
    SinaWeibo = 1,
    TencentWeibo = 2,
    QZone = 6,
    Facebook = 10,
    Twitter = 11,
    Instagram = 15,
    WeChat = 22,
    WeChatMoments = 23,
    QQ = 24,
    Line = 42,
    WhatsApp = 43,

    /// <summary>The desktop's only one: the host saves the picture and says where.</summary>
    Folder = 100,
}

public enum ShareState
{
    Begin,
    Success,
    Fail,
    Cancel,
}

public enum eShareType
{
    PlayerInfo,
    Battle,
}

/// <summary>What the sharing service is given. Without a picture it shares the text alone.</summary>
public sealed record SharedContent(string Text, string ImagePath = "");
