/*
 * Sets up a client with a scripted host and a scripted server, and gives tests the steps they
 * share. Expect runs frames until a request arrives and checks its id; GrantServerId uses it to
 * answer the first request of a hall login and to change keys. Question and HasExited read the
 * outcome from the dialog and from the recorded host calls.
 */
using Google.Protobuf;

namespace Vexmoor.Client.Tests;

/// <summary>A test against a <see cref="ScriptedPeer"/>. Time passes only in <see cref="Pass"/>.</summary>
public abstract class PeerTest : ClientTest
{
    protected PeerTest()
    {
        Host = new ScriptedHost();
        Host.Answers["getServerKey"] = ScriptedPeer.FirstKey;
        Host.Answers["forceExit"] = "";
        Device.Played = Device.Played with { Reachability = Reachability.LocalNetwork };
    }

    private protected ScriptedHost Host { get; }

    private protected ScriptedPeer Peer { get; } = new();

    protected bool HasExited => Host.Calls.Exists(call => call[0] == "forceExit");

    protected static string? Question => UIPopupDialog.IsVisable ? UIPopupDialog.Instance.Msg.Value : null;

    public override void Dispose()
    {
        base.Dispose();
        Peer.Dispose();
        // These are static and would otherwise carry over into the next test.
        CdnConfig.ResCdns = CdnConfig.ZoneCdns = null;
    }

    protected static void Pass(double seconds) => Frames(1, seconds);

    /// <summary>The next request, which must be of that id.</summary>
    protected CSTcpMsg Expect(CSMsgID id)
    {
        CSTcpMsg? request = null;
        FramesUntil(() => (request = Peer.Read()) != null);
        Assert.Equal(id, request!.Head.MsgId);
        return request;
    }

    protected void GrantServerId()
    {
        Peer.Answer(Expect(CSMsgID.REQ_APPLY_HALL_SERVER),
            answer => answer.ApplyHallServer = new() { ServerId = 7, Key = ByteString.CopyFromUtf8(ScriptedPeer.SecondKey) });
        // The key changes after the answer has gone out, because the client learns the second key
        // from that answer.
        Peer.Key = ScriptedPeer.SecondKey;
    }

    /// <summary>The keys and values of each analytics event of that name.</summary>
    protected string[] Events(string name) =>
        [.. Host.Calls.Where(call => call[0] == "addCustomEvent" && call[1] == name).Select(call => string.Join(' ', call[2..]))];
}
