using System.Net.NetworkInformation;

namespace Vexmoor.Client;

/// <summary>Looks a host up and pings it in the background. The main thread asks <see cref="CheckCompleted"/>.</summary>
public sealed class IpAddressProbe
{
    /// <summary>The <see cref="Time"/> of a probe that got no answer.</summary>
    public const int Lost = 10000;

    private readonly Task<int> _result;
    private readonly Action<IpAddressProbe> _callback;

    /// <param name="timeOut">Seconds for the look-up, and for each ping.</param>
    public IpAddressProbe(string ip, int port, int times, Action<IpAddressProbe> callback, float timeOut = 2)
    {
        Ip = ip;
        Port = port;
        _callback = callback;
        Func<string, TimeSpan, Task<int?>> ping = Pinger;
        _result = Task.Run(() => Measure(ping, times, TimeSpan.FromSeconds(timeOut)));
    }

    public string Ip { get; }

    public int Port { get; }

    /// <summary>The average of the answered pings in milliseconds.</summary>
    public int Time => _result.IsCompletedSuccessfully ? _result.Result : Lost;

    /// <summary>How often connecting to the address has failed; the selection fills it in.</summary>
    public int ConFailedCnt { get; set; }

    public UrlPort Address => new(Ip, Port);

    /// <summary>Sends one ping and gives its milliseconds, or null when it is lost.</summary>
    internal static Func<string, TimeSpan, Task<int?>> Pinger { get; set; } = PingOnce;

    public bool CheckCompleted() => _result.IsCompleted;

    public void DoFinish() => Guarded.Call(_callback, this);

    private static async Task<int?> PingOnce(string host, TimeSpan timeOut)
    {
        try
        {
            using var ping = new Ping();
            PingReply reply = await ping.SendPingAsync(host, timeOut).WaitAsync(timeOut);
            return reply.Status == IPStatus.Success ? (int)reply.RoundtripTime : null;
        }
        catch (Exception error) when (error is PingException or PlatformNotSupportedException or TimeoutException or ArgumentException)
        {
            return null;
        }
    }

    private async Task<int> Measure(Func<string, TimeSpan, Task<int?>> ping, int times, TimeSpan timeOut)
    {
        string host = await NetworkUtil.Resolve(Ip, timeOut) ?? Ip;
        List<int> delays = [];
        for (int i = 0; i < times; i++)
        {
            if (await ping(host, timeOut) is { } delay)
            {
                delays.Add(delay);
            }
        }

        return delays.Count == 0 ? Lost : delays.Sum() / delays.Count;
    }
}
