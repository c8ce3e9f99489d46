/*
 * Shows the room for a custom game as captain, as member, alone and with the search popup, after
 * `Join` has set up the team.
 */
using static Vexmoor.Workbench.MadeUpFriends;

namespace Vexmoor.Workbench;

public sealed class UICreateRoomScene : HallScene
{
    public void Captain()
    {
        Meet();
        Join(PVPMODE.CUSTOM, MadeUpPlayer.Id, IdOf(1), IdOf(2), "AI_1", IdOf(3));
        UICreateRoom.Instance.CityFollowPanle.OnClickFold();
    }

    public void Member()
    {
        Meet();
        // The captain is named twice, since `Join` takes members only from the others; the slots
        // become captain, player, "AI_1".
        Join(PVPMODE.CUSTOM, IdOf(0), IdOf(0), "AI_1");
        Hear(new CSNtfTeamMsg { Id = IdOf(0), Msg = "One more round together?" });
    }

    public void Alone() => Join(PVPMODE.CUSTOM, MadeUpPlayer.Id);

    public void Search()
    {
        Alone();
        UICreateRoomFindPopup.ShowPopup();
    }
}
