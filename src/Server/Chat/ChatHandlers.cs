/*
 * Takes the chat requests of players, judges each line and passes it on or refuses it. A line to
 * everybody is held back by a time in the sender's ChatAccount, while team and private lines share
 * one Pace per player, kept in memory. Judging comes before either pause is charged, so a line
 * refused for its content costs the sender no waiting time. Private lines to somebody offline wait
 * in the receiver's ChatInbox until the next login.
 */
using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>Lines for everybody, for a team and for one player. Lines of a match go through its relay.</summary>
internal sealed class ChatHandlers(World world, Tables tables, Calendar calendar, Teams teams, BadWords badWords)
{
    /// <summary>
    /// Must not exceed InvitationPauseSeconds, because JudgePublic ignores a time that lies further
    /// ahead than that, and the pause would have no effect.
    /// </summary>
    private const int WorldPauseSeconds = 3;
    private const int InvitationPauseSeconds = 30;

    // A game knows the server's time only to the second.
    private const int ClockSlackSeconds = 1;

    // The first keeps one sender from filling the inbox for all others.
    private const int MaxWaitingPerSender = 50;
    /// <summary>
    /// Ten senders at their own limit fill an inbox. Further lines are then refused until a login
    /// empties it.
    /// </summary>
    private const int MaxWaiting = 500;

    /// <summary>
    /// By player id. KeepPace adds an entry at the first team or private line, and Forget drops it
    /// when the player goes offline.
    /// </summary>
    private readonly Dictionary<string, Pace> _paces = [];

    [Handles(CSMsgID.REQ_WORLD_CHAT)]
    private CSRspWorldChat WriteToAll(Player player, CSReqWorldChat request)
    {
        ChatAccount chat = player.Get<ChatAccount>();
        // Null from JudgePublic means no objection, and only then is the content looked at. A
        // muted player thus hears of the mute, whatever the line says.
        RESULT result = JudgePublic(player, chat.NextWorldLine) ?? Judge(player, request.Content, request.Emotion);
        if (result == RESULT.WORLD_CHAT_SILENCE)
        {
            throw new Refusal(result) { Body = new CSRspWorldChat { SilenceTime = chat.MutedUntil } };
        }

        Require(result);
        // A line sent at second 100 sets this to 103. With the slack of one second, the next is
        // refused at 101 and accepted at 102.
        chat.NextWorldLine = calendar.Seconds + WorldPauseSeconds;
        TellAll(new CSNtfWorldChat { WorldChat = LineOf(player, request.Content, request.Emotion) });
        return new() { NextSendTime = chat.NextWorldLine };
    }

    [Handles(CSMsgID.REQ_WORLD_INVITE)]
    private CSRspWorldInvite InviteAll(Player player, CSReqWorldInvite request)
    {
        ChatAccount chat = player.Get<ChatAccount>();
        RESULT result = JudgePublic(player, chat.NextInvitation) ?? RESULT.SUCCESS;
        if (result == RESULT.WORLD_CHAT_SILENCE)
        {
            throw new Refusal(result) { Body = new CSRspWorldInvite { NextSendTime = chat.MutedUntil } };
        }

        Require(result);
        Team team = Refuse.IfMissing(teams.Of(player.Id));
        // The content is the client's own JSON, so it has to parse before its description can be
        // checked.
        InviteInfo asked = Refuse.IfMissing(InviteInfo.Parse(request.Content));
        Refuse.If(asked.InviteDes.Length > InviteInfo.MaxDescriptionLength);
        Refuse.If(badWords.AreIn(asked.InviteDes), RESULT.DIRTY_WORD);

        // Room, mode and member count come from the sender's team, whatever the client wrote, so
        // an invitation cannot point to another room.
        InviteInfo invitation = asked with
        {
            OwnerId = "", RoomId = (int)team.Id, RoomType = (int)team.Mode, MemberCount = team.Members.Count,
        };
        chat.NextInvitation = calendar.Seconds + InvitationPauseSeconds;
        TellAll(new CSNtfWorldInvite { WorldInvite = LineOf(player, invitation.ToJson(), emotion: 0) });
        return new() { NextSendTime = chat.NextInvitation };
    }

    [Handles(CSMsgID.REQ_TEAM_MSG)]
    private void WriteToTeam(Player player, CSReqTeamMsg request)
    {
        Team team = Refuse.IfMissing(teams.Of(player.Id));
        Require(Judge(player, request.Msg, request.Emotion));
        KeepPace(player);
        teams.Tell(team, new CSNtfTeamMsg { Id = player.Id, Msg = request.Msg, Emotion = request.Emotion });
    }

    [Handles(CSMsgID.REQ_CHAT)]
    private void WriteToOne(Player player, CSReqChat request)
    {
        Player receiver = Refuse.IfMissing(world.Find(request.ReceiverId));
        Refuse.Unless(receiver != player && receiver.Get<ChatAccount>().AllowsPrivateLines);
        Require(Judge(player, request.Content, request.EmotionId));
        // Spent before the test for a block, so that a dropped line slows the sender just as a
        // delivered one does.
        KeepPace(player);

        // Who is blocked is not told.
        if (receiver.IsResident || receiver.Get<Relations>().Blocks(player.Id))
        {
            return;
        }

        var line = new WaitingLine(player.Id, request.Content, request.EmotionId);
        if (receiver.IsOnline)
        {
            Deliver(receiver, line);
            return;
        }

        List<WaitingLine> waiting = receiver.Get<ChatInbox>().Lines;
        // Unlike a block, a full inbox is told to the sender, by a refusal.
        Refuse.If(waiting.Count >= MaxWaiting || waiting.Count(other => other.SenderId == player.Id) >= MaxWaitingPerSender);
        waiting.Add(line);
    }

    [Handles(CSMsgID.REQ_SHIELD_CHAT)]
    private static void AllowPrivateLines(Player player, CSReqShieldChat request) =>
        player.Get<ChatAccount>().AllowsPrivateLines = request.Opening;

    /// <summary>
    /// ChatShielding has the same sense as Opening in the request: true while private lines are
    /// allowed.
    /// </summary>
    [Hears]
    private static void Fill(Player player, LoggingIn login) =>
        login.Answer.Extra.ChatShielding = player.Get<ChatAccount>().AllowsPrivateLines;

    [Hears]
    private static void DeliverWaiting(Player player, LoggedIn login)
    {
        List<WaitingLine> waiting = player.Get<ChatInbox>().Lines;
        // Lines go out in the order they were written. Blocks were tested at the time of writing
        // and are not tested again here.
        waiting.ForEach(line => Deliver(player, line));
        waiting.Clear();
    }

    [Hears]
    private void Forget(Player player, WentOffline absence) => _paces.Remove(player.Id);

    private static void Deliver(Player receiver, WaitingLine line) =>
        receiver.Notify(new CSNtfChat { SenderId = line.SenderId, Content = line.Content, EmotionId = line.EmotionId });

    private static void Require(RESULT result) => Refuse.Unless(result == RESULT.SUCCESS, result);

    private static CSDTWorldChat LineOf(Player sender, string content, uint emotion) =>
        new() { BaseInfo = sender.Describe().Base, Content = content, EmotionId = emotion };

    private void TellAll(IMessage notice)
    {
        // The sender is not left out. One notice object serves all receivers.
        foreach (Player player in world.Online)
        {
            player.Notify(notice);
        }
    }

    // Lines to everybody have a longer pause of their own, which the client shows.
    private void KeepPace(Player player)
    {
        if (!_paces.TryGetValue(player.Id, out Pace? pace))
        {
            _paces[player.Id] = pace = Pace.OfTalk;
        }

        // Runs on uptime, unlike the pauses for public lines, which are stored as calendar
        // seconds.
        Refuse.Unless(pace.TrySpend(calendar.UptimeMs));
    }

    /// <summary>Why the player may not write to everybody now, if so.</summary>
    private RESULT? JudgePublic(Player player, long notBefore) =>
        player.Account.Level < world.Get<Settings>().WorldChatLevel ? RESULT.WORLD_CHAT_LIMIT
        : player.Get<ChatAccount>().IsMuted(calendar.Seconds) ? RESULT.WORLD_CHAT_SILENCE
        : notBefore - calendar.Seconds is > ClockSlackSeconds and <= InvitationPauseSeconds ? RESULT.FAIL
        : null;

    /// <summary>A line is either a short, clean text or an emote that the sender owns.</summary>
    private RESULT Judge(Player sender, string text, uint emotion)
    {
        if (emotion != 0)
        {
            // Ownership is tested for the present second, and an emote with any text beside it
            // fails.
            bool isOwned = tables.TypeOf(emotion) == ITEMTYPE.EMOTION && sender.Inventory.CanUse(emotion, calendar.Seconds);
            return isOwned && text == "" ? RESULT.SUCCESS : RESULT.FAIL;
        }

        // Length is tested first, so an overlong text is never searched for bad words. A text of
        // exactly the maximum length passes.
        return string.IsNullOrWhiteSpace(text) || text.Length > tables.Common.ChatMsgMaxLen ? RESULT.FAIL
            : badWords.AreIn(text) ? RESULT.DIRTY_WORD
            : RESULT.SUCCESS;
    }
}
