namespace Vexmoor.Client;

/// <summary>Chooses among a server's equivalent addresses: one that answers, then the fewest failed connects, then the fastest.</summary>
internal sealed class IpAddressSelecter(string originIp, int originPort, int threshold, Action<string, int> complete)
{
    private readonly List<UrlPort> _candidates = [new(originIp, originPort)];
    private readonly List<IpAddressProbe> _probes = [];
    private bool _isFinished;

    /// <summary>Takes "host:port" texts separated by commas; repeats and what is no address are passed over.</summary>
    public void AddAddr(string? ipPort)
    {
        foreach (UrlPort address in (ipPort ?? "").Split(',', StringSplitOptions.TrimEntries))
        {
            if (address.IsValid && !_candidates.Contains(address))
            {
                _candidates.Add(address);
            }
        }
    }

    public void Start() => _candidates.ForEach(address => NetworkProbeMgr.Instance.AddAddress(address.Url, address.Port, OnProbed));

    private void OnProbed(IpAddressProbe probe)
    {
        if (_isFinished)
        {
            return;
        }

        probe.ConFailedCnt = NetworkProbeMgr.Instance.GetConFailedCnt(probe.Address.ToString());
        _probes.Add(probe);
        if (probe.Address == _candidates[0] && probe.Time <= threshold && probe.ConFailedCnt == 0)
        {
            Choose(probe);
        }
        else if (_probes.Count == _candidates.Count)
        {
            Choose(_probes
                .OrderBy(each => each.Time == IpAddressProbe.Lost)
                .ThenBy(each => each.ConFailedCnt)
                .ThenBy(each => each.Time)
                .ThenBy(each => _candidates.IndexOf(each.Address))
                .First());
        }
    }

    private void Choose(IpAddressProbe probe)
    {
        _isFinished = true;
        complete(probe.Ip, probe.Port);
    }
}
