namespace Vexmoor.Client;

/// <summary>Finds the best of a server's equivalent addresses, and now and then reports how fast the server in use answers.</summary>
[AutoCreateSingleton]
public sealed class NetworkProbeMgr : Singleton<NetworkProbeMgr>
{
    private const float TickSeconds = 5;

    private readonly List<IpAddressProbe> _workList = [];
    private readonly Dictionary<string, int> _conFailedCnts = [];
    private readonly LatencyReport _hallLatency = new(StatisticsEventNames.PingHall);
    private readonly LatencyReport _battleLatency = new(StatisticsEventNames.PingBattle);

    /// <summary>Set once the login has tried to load <see cref="AccCfg"/>.</summary>
    public bool TagInited { get; set; }

    public AccelerateConfig AccCfg { get; set; } = new();

    public override void Initialize() => Scheduler.Instance.AddLoopTask(CheckNetStateAndReport, interval: TickSeconds, delay: TickSeconds);

    public override void Uninitialize()
    {
        Scheduler.Instance.RemoveTask(CheckNetStateAndReport);
        Scheduler.Instance.RemoveTask(OnUpdate);
    }

    public void AddConnectFailedCnt(string svrAddr)
    {
        if (svrAddr != "")
        {
            _conFailedCnts[svrAddr] = GetConFailedCnt(svrAddr) + 1;
        }
    }

    public int GetConFailedCnt(string svrAddr) => _conFailedCnts.GetValueOrDefault(svrAddr);

    /// <summary>Starts a probe; its callback runs on the main thread. An empty host does nothing.</summary>
    public void AddAddress(string ip, int port, Action<IpAddressProbe> callback, int times = 1, float timeOut = 2)
    {
        if (string.IsNullOrEmpty(ip))
        {
            return;
        }

        _workList.Add(new IpAddressProbe(ip, port, times, callback, timeOut));
        Scheduler.Instance.RemoveTask(OnUpdate);
        Scheduler.Instance.AddLoopTask(OnUpdate);
    }

    /// <summary>Takes "host:port", or a host alone, which gets port 0.</summary>
    public void AddAddress(string ipAndPort, Action<IpAddressProbe> callback, int times = 1, float timeOut = 2)
    {
        var address = new UrlPort(ipAndPort);
        AddAddress(address == UrlPort.Empty ? ipAndPort : address.Url, address.Port, callback, times, timeOut);
    }

    /// <summary>Answers at once with the server's own address unless <see cref="AccCfg"/> lists others for it.</summary>
    public void GetBetterAddress(string ip, int port, Action<string, int> callback)
    {
        if (string.IsNullOrEmpty(ip) || AccCfg.iplist?.FirstOrDefault(entry => entry?.origin == $"{ip}:{port}") is not { } others)
        {
            callback(ip, port);
            return;
        }

        var selecter = new IpAddressSelecter(ip, port, AccCfg.threshold, callback);
        selecter.AddAddr(others.appa);
        selecter.AddAddr(others.aws);
        selecter.AddAddr(others.akamai);
        selecter.Start();
    }

    private void OnUpdate()
    {
        for (int i = _workList.Count - 1; i >= 0; i--)
        {
            IpAddressProbe probe = _workList[i];
            if (probe.CheckCompleted())
            {
                _workList.RemoveAt(i);
                probe.DoFinish();
            }
        }

        if (_workList.Count == 0)
        {
            Scheduler.Instance.RemoveTask(OnUpdate);
        }
    }

    private void CheckNetStateAndReport()
    {
        if (HallState.IsInstanceActive && HallConnector.Instance is { TagUseYunCeng: false } hall)
        {
            _hallLatency.MeasureIfDue(hall.Network.ServerAddr);
        }

        if (BattleState.IsInstanceActive && BattleConnector.Instance is { TagUseYunCeng: false, LoginParam: not null } battle)
        {
            _battleLatency.MeasureIfDue(battle.Network.ServerAddr);
        }
    }
}
