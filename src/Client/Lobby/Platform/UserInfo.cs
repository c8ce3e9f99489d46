namespace Vexmoor.Client;

public enum UserInfoUploadScene
{
    Login = 1,
    Logout,
    LevelUp,
}

/// <summary>What the host is told of the player. Names and order are those of the JSON object that it expects.</summary>
public sealed class UserInfo
{
    public string upload_scene { get; set; } = "";

    public string role_id { get; set; } = "";

    public string role_name { get; set; } = "";

    public string role_ctime { get; set; } = "";

    public string role_lvl { get; set; } = "";

    public string power { get; set; } = "";

    public string vip_lvl { get; set; } = "";

    public string balance_name { get; set; } = "";

    public string balance_num { get; set; } = "";

    public string[] friend_list { get; set; } = [];
}
