/*
 * Fills ChatMgr with lines from made-up players and shows them in the chat window. World is the
 * base of RolledDown, Menu and Emotes, which go on from the open window it leaves. The other
 * channels add their lines before they open the window, but FlyingLines shows its popup first, so
 * that the lines arrive while it is up.
 */
namespace Vexmoor.Workbench;

/// <summary>The chat window over the hall, filled from made-up notices.</summary>
public sealed class UIChatScene : HallScene
{
    private static readonly CSDTPlayerBaseInfo Hollis = Player("V10000002", "Hollis", level: 27, portrait: 14501, bubble: 12501);
    private static readonly CSDTPlayerBaseInfo Tamsin = Player("V10000003", "TamsinOak", level: 19, portrait: 14502, bubble: 12503);
    private static readonly CSDTPlayerBaseInfo Pip = Player("V10000004", "WWWWWWWWWWWWWWWW", level: 8, portrait: 14503, bubble: 12502);
    /// <summary>
    /// Carries the player's own id and nothing else; the other fields keep their defaults.
    /// </summary>
    private static readonly CSDTPlayerBaseInfo Me = new() { Id = MadeUpPlayer.Id };

    private static ChatMgr Chat => ChatMgr.Instance;

    public void World()
    {
        // Sixty wide letters without a space leave no natural place to break the line.
        SayToAll(Pip, new string('W', 60));
        SayToAll(Hollis, "Three gold Bellows, and I won!");
        SayToAll(Me, "I lost to that yesterday");
        SayToAll(Tamsin, "", emotion: 12003);
        SayToAll(Tamsin, "Anyone for a team match?");
        Chat.AddPrivateMsgData(new CSNtfChat { SenderId = Hollis.Id, Content = "Again?" });
        Show(EChatType.WORLD_CHAT);
    }

    public void RolledDown()
    {
        // Each call adds five world lines, so two give a list of ten to roll through.
        World();
        World();
        Application.AdvanceUnseen(0.5);
        UIChat.Instance.List.Offset = 0;
        UIChat.Instance.List.SkipEnd();
        Application.AdvanceUnseen(1);
    }

    public void Menu()
    {
        World();
        // The tap needs lines in the list, which World has just added.
        Driver.Tap("UIChat/Other/HeadItem[1]");
    }

    public void Emotes()
    {
        World();
        Driver.Tap("UIChat/ExpressionBtn");
    }

    public void Invitations()
    {
        Invite(Hollis, PVPMODE.VEXMOOR_RANK, "");
        Invite(Me, PVPMODE.MELEE, "One more round");
        Invite(Pip, PVPMODE.CUSTOM, new string('W', InviteInfo.MaxDescriptionLength));
        Show(EChatType.INVITE_CHAT);
    }

    public void NoTeam() => Show(EChatType.TEAM_CHAT);

    public void Private()
    {
        foreach (CSDTPlayerBaseInfo partner in (CSDTPlayerBaseInfo[])[Pip, Tamsin, Hollis])
        {
            // The status goes onto the object that the info manager returns, not onto the made-up
            // partner. Pip is offline and the other two are in the hall.
            PlayerInfoManager.Instance.FillPlayerBaseInfo(partner)!.Status =
                partner == Pip ? PLAYERSTATUS.PLAYERSTATUS_OFFLINE : PLAYERSTATUS.PLAYERSTATUS_HALL;
            Chat.AddPrivateMsgData(new CSNtfChat { SenderId = partner.Id, Content = "One more round together?" });
        }

        // The second element names the partner whose talk is wanted, here the last one written to.
        UIChat.OpenUI(new object[] { EChatType.PERSONAL_CHAT, Hollis.Id });
    }

    public void FlyingLines()
    {
        UIPopupBulletScreen.Show(true);
        SayToAll(Hollis, "Three gold Bellows, and I won!");
        SayToAll(Tamsin, "Anyone for a team match?");
        Application.AdvanceUnseen(2);
    }

    /// <summary>
    /// MMR follows from the level at 70 a step: level 27 gives 1890.
    /// </summary>
    private static CSDTPlayerBaseInfo Player(string id, string name, uint level, uint portrait, uint bubble) =>
        new() { Id = id, UsrName = name, Level = level, MMR = level * 70, HeadPic = portrait, ChatBubble = bubble };

    private static void Show(EChatType channel) => UIChat.OpenUI(new object[] { channel });

    private static void SayToAll(CSDTPlayerBaseInfo sender, string text, uint emotion = 0) =>
        Chat.AddWorldMsgData(new CSDTWorldChat { BaseInfo = sender, Content = text, EmotionId = emotion });

    private static void Invite(CSDTPlayerBaseInfo sender, PVPMODE mode, string text)
    {
        // An invitation carries either its own text or the default key: an empty text gets the
        // key, and "One more round" gets an empty key.
        var info = new InviteInfo
        {
            RoomId = 123456, RoomType = (int)mode, MemberCount = 1, InviteDes = text, Key = text == "" ? InviteInfo.DefaultKey : "",
        };
        Chat.AddInviteMsgData(new CSDTWorldChat { BaseInfo = sender, Content = info.ToJson() });
    }
}
