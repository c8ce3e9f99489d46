namespace Vexmoor.Client;

/// <summary>Pings one server four times every five minutes, and tells the host's analytics how that went.</summary>
internal sealed class LatencyReport(string eventName)
{
    private const double CheckInterval = 300;
    private const int CheckTimes = 4;

    private double _lastCheck = double.NegativeInfinity;

    public void MeasureIfDue(UrlPort server)
    {
        if (!server.IsValid || Time.Real - _lastCheck < CheckInterval)
        {
            return;
        }

        _lastCheck = Time.Real;
        List<int> times = [];
        for (int i = 0; i < CheckTimes; i++)
        {
            NetworkProbeMgr.Instance.AddAddress(server.Url, server.Port, probe =>
            {
                times.Add(probe.Time);
                if (times.Count == CheckTimes)
                {
                    Report(server, times);
                }
            });
        }
    }

    private void Report(UrlPort server, List<int> times)
    {
        int lost = times.Count(time => time == IpAddressProbe.Lost);
        NetworkEvents.Send(eventName, ("LossRate", (float)lost / times.Count), ("LossTimes", lost), ("Times", times.Count),
            ("Average", (int)times.Average()), ("Max", times.Max()), ("Min", times.Min()), ("IpPort", server));
    }
}
