using System.Globalization;
using System.Text.Json;

namespace Vexmoor.Client;

// What the host application is told about the player.
public sealed partial class SelfPlayerInfo
{
    /// <summary>Sends nothing while the player has no name, or when the host has been told of this scene already.</summary>
    public void TryUploadPlatformUserInfo(UserInfoUploadScene scene)
    {
        if (PlayerInfo.UserName == "" || !PlatformBridge.Instance.CheckNeedUploadUserInfo(scene))
        {
            return;
        }

        PlatformBridge.Instance.SetUserInfo(scene, new UserInfo
        {
            role_id = UserId,
            role_name = PlayerInfo.UserName,
            role_ctime = PlayerInfo.RegisterDateTime.ToString("yyyyMMddhhmmss", CultureInfo.InvariantCulture),
            role_lvl = playerProperty.GetProperty(PropertyType.PROPERTY_LEVEL).ToCachedString(),
            power = PlayerInfo.Cup.ToCachedString(),
            vip_lvl = "0",
            balance_name = "钻石",
            balance_num = "0",
        });
    }

    /// <summary>The host's configuration may name a text that replaces the game's own name.</summary>
    private static string GameNameForService()
    {
        string key = AppUtil.GetBaseConfigValueByKey("aiHelpNameKey");
        return key != "" && Localization.GetText(key) is { Length: > 0 } name ? name : "Vexmoor";
    }

    private static void TellHost(CSRspLogin login)
    {
        PlatformBridge host = PlatformBridge.Instance;
        host.SetServiceUser(login.Id, login.UsrName, GameNameForService());
        host.SetServiceLanguage(Localization.Instance.CurrentLanguageSimple);
        if (login.UsrName != "")
        {
            host.TrackEvent("OTHER_LOGIN_" + login.Id);
        }

        host.SetToken(JsonSerializer.Serialize<IDictionary<string, string>>(login.MapLoginDatas));
        host.ShowOrHideSuspendBall(false);
    }
}
