using System.Collections.Concurrent;
using System.Text;

namespace Vexmoor.Client.Tests;

/// <summary>A client at the login's update stages, with a scripted hall and two content servers, "/a" and "/b".</summary>
public abstract class UpdateTest : PeerTest
{
    protected UpdateTest()
    {
        Content = new LoopbackServer((path, from) =>
            Tricks.TryRemove(path, out HttpAnswer? trick) ? trick
            : Served.TryGetValue(path, out byte[]? body) ? new HttpAnswer(from > 0 ? 206 : 200, body, from)
            : new HttpAnswer(404, "<html>|not|found</html>"u8.ToArray()));
        HallConnector.Instance.InitSvrAddrInfo(Peer.Address, bOriginal: true);
        HallConnector.Instance.Network.Connect();
        GrantServerId();
        FramesUntil(() => HallConnector.Instance.Network.State == NetworkState.Active);
        HallConnector.Instance.Network.HeartbeatInterval = 0;
    }

    private protected LoopbackServer Content { get; }

    protected ConcurrentDictionary<string, byte[]> Served { get; } = [];

    /// <summary>Answers that are given once, in place of the file.</summary>
    private protected ConcurrentDictionary<string, HttpAnswer> Tricks { get; } = [];

    protected List<(eResUpdateState State, long Total, long Current)> Reports { get; } = [];

    protected eResUpdateState State => Reports[^1].State;

    public override void Dispose()
    {
        Content.Dispose();
        base.Dispose();
    }

    protected static byte[] Utf8(string text) => Encoding.UTF8.GetBytes(text);

    /// <summary>Lets the pauses between tries go by.</summary>
    protected static void PassUntil(Func<bool> condition) => FramesUntil(() =>
    {
        if (!condition())
        {
            Pass(0.25);
        }

        return condition();
    });

    /// <summary>Waits until the client has read what the hall has sent.</summary>
    protected static void Settle(CSMsgID response) => FramesUntil(() => !HallConnector.Instance.Network.IsWaittingMsg(response));
}
