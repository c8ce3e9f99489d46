namespace Vexmoor.Client;

/// <summary>The screens that a row or a menu opens about a player.</summary>
public static class PlayerLinks
{
    /// <summary>Opens once the server has sent the whole profile.</summary>
    public static void OpenProfile(string userId) =>
        PlayerInfoManager.Instance.RequestPlayerDetailInfo(userId, player => UIHallMainPlayer.OpenUI(player));

    public static void OpenChat(string userId) => FunctionSkip.OpenUI(FuncSkip.UIChat, EChatType.PERSONAL_CHAT, userId);
}
