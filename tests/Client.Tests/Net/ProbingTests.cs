/*
 * Checks how a server address is chosen and measured, with IpAddressProbe.Pinger replaced by
 * scripted times so that no real ping is sent. The tests cover the choice among alternative
 * addresses, the analytics report on latency, and the decision whether a configured host goes
 * through the gateway. Pinger is static, so Dispose puts the real one back.
 */
namespace Vexmoor.Client.Tests;

public sealed class ProbingTests : PeerTest
{
    private const string Own = "10.0.0.1";
    private const string A = "10.0.0.2";
    private const string B = "10.0.0.3";
    private const int Lost = -1;
    private const int Never = -2;

    private readonly Func<string, TimeSpan, Task<int?>> _realPinger = IpAddressProbe.Pinger;

    public override void Dispose()
    {
        IpAddressProbe.Pinger = _realPinger;
        base.Dispose();
    }

    /// <summary>
    /// A failure outweighs speed: in the first case B answers in 40 but has failed once, so A wins
    /// with 90. An address that failed still wins if it is the only one to answer, and the own
    /// address is kept when none does.
    /// </summary>
    [Theory]
    [InlineData(350, 90, 40, B, A)]
    [InlineData(350, 90, 40, "", B)]
    [InlineData(250, Never, Never, "", Own)]
    [InlineData(250, 400, 500, Own, A)]
    [InlineData(250, Lost, Lost, Own, Own)]
    [InlineData(Lost, Lost, Lost, "", Own)]
    public void TheBestAddressAnswersHasFailedLeastAndIsFastest(int own, int a, int b, string failed, string expected)
    {
        Dictionary<string, int> times = new() { [Own] = own, [A] = a, [B] = b };
        IpAddressProbe.Pinger = (host, _) =>
            times[host] == Never ? new TaskCompletionSource<int?>().Task : Task.FromResult<int?>(times[host] == Lost ? null : times[host]);
        NetworkProbeMgr probing = NetworkProbeMgr.Instance;
        probing.AccCfg.iplist = [new() { origin = $"{Own}:1", appa = $"{A}:1, {B}:1,", aws = $"{A}:1" }];
        probing.AddConnectFailedCnt($"{failed}:1");
        List<string> chosen = [];
        probing.GetBetterAddress(Own, 1, (ip, _) => chosen.Add(ip));
        FramesUntil(() => chosen.Count > 0);
        // Extra frames give a second callback the chance to show up; the choice must be made
        // exactly once.
        Frames(3);

        Assert.Equal([expected], chosen);
    }

    [Fact]
    public void FourPingsMakeOneReport()
    {
        int sent = 0;
        int?[] times = [40, 50, null, 60];
        IpAddressProbe.Pinger = (_, _) => Task.FromResult(times[Interlocked.Increment(ref sent) - 1]);
        var report = new LatencyReport("PingHall");
        report.MeasureIfDue($"{Own}:1");
        report.MeasureIfDue($"{Own}:1");
        FramesUntil(() => Events("PingHall").Length > 0);

        // The lost ping counts as 10000, so the average is (40 + 50 + 10000 + 60) / 4 = 2537.5,
        // cut to 2537. The second MeasureIfDue adds no pings: Times stays 4.
        Assert.Equal([$"LossRate 0.25 LossTimes 1 Times 4 Average 2537 Max 10000 Min 40 IpPort {Own}:1"], Events("PingHall"));
    }

    /// <summary>
    /// An IPv6 address has no dot either, yet it is not sent through the gateway. For a gateway
    /// name both host and port come from the host's answer, and an entry without a port becomes an
    /// empty address with port 0.
    /// </summary>
    [Theory]
    [InlineData(" 10.0.0.1 : 7001", "10.0.0.1:7001", false)]
    [InlineData("hall.example:7001", "hall.example:7001", false)]
    [InlineData("fe80::1:7001", "fe80::1:7001", false)]
    [InlineData("gate:7001", "10.9.9.9:5", true)]
    [InlineData("nothing", ":0", false)]
    public void OnlyAHostWithoutADotGoesThroughTheGateway(string entry, string expected, bool isGateway)
    {
        Host.Answers["getYunCengIpPort"] = "10.9.9.9:5";
        HallConnector hall = HallConnector.Instance;
        hall.InitSvrRegion(new GameRegion { serverurl = entry });
        hall.UpdateSvrAddrInfo();

        Assert.Equal((expected, isGateway), (hall.Network.ServerAddr.ToString(), hall.TagUseYunCeng));
    }
}
