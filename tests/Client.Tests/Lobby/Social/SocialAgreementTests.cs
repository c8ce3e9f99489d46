/*
 * Plays a seeded random run of social deeds through the live client and a live server, and
 * compares the two after each step. Relations are read from the server, while unread counts, marks
 * of new fans and friends, and invitations are predicted in the private fields. Each step picks
 * one of the others and a deed, Happen carries it out, sometimes with trouble on the line, and
 * AssertAgreement checks the outcome. A deed that changes something predicted must also update its
 * field, or the next check fails.
 */
using Vexmoor.Server;
using static Vexmoor.Protocol.FRIENDTYPE;

namespace Vexmoor.Client.Tests;

/// <summary>
/// Whatever the player and seven others do to each other, and whatever happens to the line meanwhile: the relations are the server's,
/// and red points and invitations are those of a plain record.
/// </summary>
public sealed class SocialAgreementTests : LiveGameTest
{
    private const int Steps = 120;

    /// <summary>
    /// The others join in this order, so a name and its player share an index, which Named relies
    /// on.
    /// </summary>
    private static readonly string[] Names = ["Ann", "Bob", "Cid", "Dot", "Eve", "Fay", "Gus"];

    private readonly List<string> _story = [];
    /// <summary>
    /// Lines by the writer's id. An entry falls to 0 when that conversation is opened, but is not
    /// removed.
    /// </summary>
    private readonly Dictionary<string, uint> _unread = [];
    private readonly HashSet<string> _newFans = [];
    private readonly HashSet<string> _newMutual = [];
    /// <summary>
    /// The Time.Real of the last quiet refusal of each player, from which Invite reckons how long
    /// their invitations stay unseen.
    /// </summary>
    private readonly Dictionary<string, double> _quietSince = [];
    /// <summary>
    /// Newest first, since the order is compared with the client's list too.
    /// </summary>
    private readonly List<(string Inviter, double Time)> _invites = [];
    /// <summary>
    /// The chat's red point is not just "some count is above 0": if Ann and Bob have both written,
    /// opening Ann's chat puts it out although Bob's line is still unread.
    /// </summary>
    private bool _hasNewLines;
    private Random _dice = new();
    private ScriptedPlayer[] _others = [];

    private static FriendsDataMgr Friends => FriendsDataMgr.Instance;

    private static ChatMgr Chat => ChatMgr.Instance;

    private static TeamManager Teams => TeamManager.Instance;

    private static CommonInfo Limits => CfgDataMgr.Instance.CommonCfgInfo;

    private static string? Partner => Chat.GetPrivateCurrentTalker()?.UserId;

    /// <summary>
    /// The story adds the chosen player's id to each name, so deeds that ignore the player end in
    /// "not at" or "not for". The last deed is quiet in one case of three and otherwise a plain
    /// refusal.
    /// </summary>
    private (string Name, Action<ScriptedPlayer> Do)[] OwnDeeds =>
    [
        ("follow", other => Friends.OnReqFollowPlayerById(other.Id)),
        ("unfollow", other => Friends.OnUnfollowPlayerById(other.Id)),
        ("block", other => Friends.AddPlayerToBlacklist(other.Id, isNeedConfirm: false)),
        ("unblock", other => Friends.RemovePlayerFromBlacklist(other.Id, isNeedConfirm: false)),
        ("look at the fans, not at", _ => LookAt(AttachTab.FansFriend, _newFans)),
        ("look at the friends, not at", _ => LookAt(AttachTab.EachFllowsFriend, _newMutual)),
        ("write to", other => Chat.ReqSendChat(new SendChatData("Hi", ReceiverId: other.Id))),
        ("open the chat with", other => OpenChat(other.Id)),
        ("open the chat, not for", _ => OpenChat(null)),
        ("close the chat, not for", _ => LeaveConversation(UIChat.DestroyInstance)),
        ("refuse the invitation of", other => Refuse(other.Id, isQuiet: false)),
        ("want quiet from", other => Refuse(other.Id, isQuiet: _dice.Next(3) == 0)),
    ];

    /// <summary>
    /// Write is listed twice to be drawn twice as often. When everybody invites, the chosen player
    /// comes last, and the limit on the length of the list may come into play.
    /// </summary>
    private (string Name, Action<ScriptedPlayer> Do)[] OthersDeeds =>
    [
        ("are followed by", Follow),
        ("make friends with", Befriend),
        ("are unfollowed by", Unfollow),
        ("are written to by", Write),
        ("are written to by", Write),
        ("are invited by", Invite),
        ("are invited by everybody, last by", other => Array.ForEach([.. _others.Except([other]), other], Invite)),
    ];

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(1000)]
    public void RelationsRedPointsAndInvitationsAgreeAfterEveryStep(int seed)
    {
        _dice = new Random(seed);
        Game.LogIn(level: 4);
        _others = [.. Names.Select(name => Server.Join(name, level: 4))];
        Driver.SettleSeconds = 0.1;
        for (int step = 0; step < Steps; step++)
        {
            ScriptedPlayer other = _others[_dice.Next(_others.Length)];
            bool isOwn = _dice.Next(2) == 0;
            (string name, Action<ScriptedPlayer> deed) = _dice.GetItems(isOwn ? OwnDeeds : OthersDeeds, 1)[0];
            // Must come before Happen, which adds the trouble on the line to the last entry.
            _story.Add($"{name} {other.Id}");
            Happen(() => deed(other), isOwn);
            Driver.Pass(0.4);
            AssertAgreement();
        }
    }

    /// <summary>
    /// Draws one of 15 cases. Cases 1 and 2 count only for the player's own deeds, so 3 in 15 of
    /// those are disturbed, but only 1 in 15 of the others' deeds.
    /// </summary>
    private void Happen(Action deed, bool isOwn)
    {
        switch (_dice.Next(15))
        {
            case 0:
                _story[^1] += " while the line is down";
                HallConnector.Instance.Disconnect();
                Game.CatchUp();
                deed();
                HallConnector.Instance.Reconnect();
                Game.WaitUntilOnline();
                break;
            case 1 when isOwn:
                _story[^1] += ", and the line is cut";
                // No time passes between the deed and the new login, so the answer may be lost
                // with the old line.
                deed();
                Game.LogInAgain();
                break;
            case 2 when isOwn:
                _story[^1] += ", answered late";
                // The driver must not wait here, or the delay would be over before the game goes
                // on. The 1.5 that pass exceed the delay of 1, so the answer is in before waiting
                // is switched on again.
                Driver.WaitsForAnswers = false;
                Game.Delay(1);
                deed();
                Driver.Pass(1.5);
                Driver.WaitsForAnswers = true;
                break;
            default:
                deed();
                break;
        }
    }

    /// <summary>
    /// Opening a tab counts as seeing its news, so the set handed over has to be the one that
    /// belongs to the tab.
    /// </summary>
    private static void LookAt(uint tab, HashSet<string> news)
    {
        UIHallFriend.OpenUI(tab);
        UIHallFriend.Instance.OnClose();
        news.Clear();
    }

    private void OpenChat(string? id)
    {
        bool wasOpen = UIChat.HasInstance;
        LeaveConversation(() => UIChat.OpenUI(id == null ? null : new object[] { EChatType.PERSONAL_CHAT, id }));
        if (Partner is { } partner)
        {
            // Without an id the client chooses the partner. If the chat was closed and somebody's
            // lines are unread, it must choose such a writer: with Ann at 0 and Bob at 2, landing
            // on Ann fails.
            Assert.True(id == partner || wasOpen || _unread.Values.All(count => count == 0) || _unread[partner] > 0,
                Named($"The red point led to {partner}, who has not written. {Story()}"));
            _unread[partner] = 0;
            _hasNewLines = false;
        }
    }

    /// <summary>What others have written meanwhile is still unread.</summary>
    private void LeaveConversation(Action leave)
    {
        // While a conversation is open, Write leaves the red point off even for lines from others.
        // If Bob writes during a chat with Ann, his count is 1 and the point is off; it comes on
        // here, once no conversation is left on the screen.
        bool wasOnScreen = Partner != null;
        leave();
        if (wasOnScreen && Partner == null)
        {
            _hasNewLines = _unread.Values.Any(count => count > 0);
        }
    }

    /// <summary>
    /// A quiet refusal starts the quiet time anew even without an invitation at hand, and a plain
    /// one does not end a quiet time that is running.
    /// </summary>
    private void Refuse(string id, bool isQuiet)
    {
        Teams.DeleteInviteData(id, isRejected: true, isQuiet);
        _invites.RemoveAll(invite => invite.Inviter == id);
        if (isQuiet)
        {
            _quietSince[id] = Time.Real;
        }
    }

    private void Follow(ScriptedPlayer other)
    {
        // Read before the request, because afterwards the other is a fan already and would not
        // look new.
        Relations before = RelationsNow();
        bool isNew = !before.Fans.Contains(other.Id);
        other.Do(new CSReqFollowPlayer { Id = Game.Id });
        if (isNew)
        {
            _newFans.Add(other.Id);
            if (before.Follows.Contains(other.Id))
            {
                _newMutual.Add(other.Id);
            }
        }
    }

    /// <summary>
    /// The player's own follow comes second, so a friendship that it completes gets no mark as new.
    /// </summary>
    private void Befriend(ScriptedPlayer other)
    {
        Follow(other);
        Friends.OnReqFollowPlayerById(other.Id);
    }

    private void Unfollow(ScriptedPlayer other) => other.Do(new CSReqUnfollowPlayer { Id = Game.Id });

    private void Write(ScriptedPlayer other)
    {
        RESULT result = other.Try(new CSReqChat { ReceiverId = Game.Id, Content = "Hello" });
        if (result == RESULT.SUCCESS && !RelationsNow().Blocks(other.Id))
        {
            _unread[other.Id] = Partner == other.Id ? 0 : _unread.GetValueOrDefault(other.Id) + 1;
            _hasNewLines = Partner == null;
        }
    }

    private void Invite(ScriptedPlayer other)
    {
        RESULT result = other.Try(new CSReqInviteJoinTeam { Ids = { Game.Id }, Mode = PVPMODE.VEXMOOR });
        // The server's success is not enough: an invitation within the quiet time or from a
        // blocked player must not show up in the client.
        bool isQuiet = _quietSince.TryGetValue(other.Id, out double since) && Time.Real - since < Limits.NotReceiveInviteInterval;
        if (result == RESULT.SUCCESS && !isQuiet && !RelationsNow().Blocks(other.Id))
        {
            // A repeated invitation replaces the earlier one, with a fresh time and the first
            // place.
            _invites.RemoveAll(invite => invite.Inviter == other.Id);
            _invites.Insert(0, (other.Id, Time.Real));
            if (_invites.Count > Limits.InviteListMaxCount)
            {
                _invites.RemoveAt(_invites.Count - 1);
            }
        }
    }

    private Relations RelationsNow() => Server.Read(Game.Id, player => player.Get<Relations>());

    private void AssertAgreement()
    {
        Relations server = RelationsNow();
        // A mark ends with its relation, so whoever has unfollowed or been blocked since drops out
        // here.
        _newFans.IntersectWith(server.Fans);
        _newMutual.IntersectWith(server.Fans.Intersect(server.Follows));

        // An old invitation goes within some seconds of its time.
        string[] invites = [.. Teams.InviteDatas.Select(invite => invite.InviteUserId)];
        // Age alone removes nothing: past the interval an entry goes only once the client has
        // dropped it too. One that vanishes earlier still fails the check.
        _invites.RemoveAll(invite => Time.Real - invite.Time > Limits.AutoRemoveInviteInterval && !invites.Contains(invite.Inviter));

        AssertSame("follows", server.Follows.Order(), Friends.GetFriendIdsByType(FOLLOW).Order());
        AssertSame("fans", server.Fans.Order(), Friends.GetFriendIdsByType(FANS).Order());
        AssertSame("friends", server.Follows.Intersect(server.Fans).Order(), Friends.GetFriendIdsByType(FOLLOW_EACH_OTHER).Order());
        AssertSame("blocked players", server.Blocked.Order(), Friends.GetFriendIdsByType(BLACKLIST).Order());
        AssertSame("new fans", _newFans.Order(), MarkedAs(FANS));
        AssertSame("new friends", _newMutual.Order(), MarkedAs(FOLLOW_EACH_OTHER));
        // A partner marked IsNew with no lines would appear as "id: 0", which the expected side
        // never holds, and so fails.
        AssertSame("unread lines", _unread.Where(entry => entry.Value > 0).Select(entry => $"{entry.Key}: {entry.Value}").Order(),
            Chat.GetPrivateTalkerList(sort: false).Where(partner => partner.IsNew || partner.MsgCount > 0)
                .Select(partner => $"{partner.UserId}: {partner.MsgCount}").Order());
        AssertSame("invitations", _invites.Select(invite => invite.Inviter), invites);
        AssertSame("red points in the town", PointsOf(_newFans.Count + _newMutual.Count > 0, _hasNewLines && !UIChat.IsVisable),
            PointsOf(IsMarked<CityFriendButton>(), IsMarked<CityLeftChatButton>()));
    }

    private IEnumerable<string> MarkedAs(FRIENDTYPE type) =>
        _others.Select(other => other.Id).Where(id => Friends.CheckNewIdByType(id, type)).Order();

    /// <summary>
    /// Names the points that are lit, so that a failure can print them: (false, true) gives only
    /// "chat".
    /// </summary>
    private static IEnumerable<string> PointsOf(bool friends, bool chat) =>
        ((string[])["friends", "chat"]).Where(point => point == "chat" ? chat : friends);

    private static bool IsMarked<T>() where T : CityCenterButton =>
        UIHallMain.Instance.SceneObject.GetComponentInChildren<T>(includeInactive: true)!.GoRedPoint.ActiveSelf;

    /// <summary>
    /// Both sequences are run through again for the message, which is built even when they agree,
    /// so they must be repeatable.
    /// </summary>
    private void AssertSame(string what, IEnumerable<string> expected, IEnumerable<string> actual) => Assert.True(
        expected.SequenceEqual(actual),
        Named($"The {what} should be [{string.Join(", ", expected)}], but the game has [{string.Join(", ", actual)}]. {Story()}"));

    private string Story() => $"Step {_story.Count}: you {string.Join("; ", _story.TakeLast(8))}";

    private string Named(string text) => _others.Index().Aggregate(text, (text, other) => text.Replace(other.Item.Id, Names[other.Index]));
}
