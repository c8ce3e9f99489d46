/*
 * Stores who may see a player's PvP history and reports the choice in the login answer and in the
 * described profile.
 */
namespace Vexmoor.Server;

internal sealed class PrivacyHandlers
{
    [Handles(CSMsgID.REQ_SET_HITORY_PVP_SHOW_PERMISSION)]
    private CSRspSetHistoryPvpShowPermission ShowHistory(Player player, CSReqSetHistoryPvpShowPermission request)
    {
        // Protobuf passes on enum numbers that it does not know, so they are stopped before being
        // stored.
        Refuse.Unless(Enum.IsDefined(request.Permission));
        player.Get<Privacy>().History = request.Permission;
        return new() { Permission = request.Permission };
    }

    [Hears]
    private static void Fill(Player player, LoggingIn login) =>
        login.Answer.Permission.ShowPvpHistory = player.Get<Privacy>().History;

    [Hears]
    private static void Describe(Player player, Describing profile) =>
        profile.Base.HistoryPvpShowPermission = player.Get<Privacy>().History;
}
