using System.Net;
using System.Net.Sockets;

namespace Vexmoor.Client;

public static class NetworkUtil
{
    /// <summary>Whether the host is a numeric address of either version.</summary>
    public static bool IsIPAdress(string host) => IPAddress.TryParse(host, out _);

    /// <summary>The last address of the name, after a look-up that blocks. Empty when it fails; null on a system without IPv6.</summary>
    public static string? GetIPV6Adress(string hostName)
    {
        if (!Socket.OSSupportsIPv6 || hostName == "")
        {
            return null;
        }

        try
        {
            string address = Dns.GetHostAddresses(hostName).LastOrDefault()?.ToString() ?? "";
            Log.Info($"---connectIP--- {address}");
            return address;
        }
        catch (Exception error) when (error is SocketException or ArgumentException)
        {
            Log.Error($"GetIPAddress error: {error.Message}");
            return "";
        }
    }

    /// <summary>The host's numeric address, IPv4 before IPv6; null when it has none or the look-up takes too long.</summary>
    public static async Task<string?> Resolve(string host, TimeSpan timeOut)
    {
        if (IsIPAdress(host))
        {
            return host;
        }

        try
        {
            IPAddress[] found = await Dns.GetHostAddressesAsync(host).WaitAsync(timeOut);
            return found.MinBy(address => address.AddressFamily != AddressFamily.InterNetwork)?.ToString();
        }
        catch (Exception error) when (error is SocketException or ArgumentException or TimeoutException)
        {
            Log.Info($"GetIPAddress error: {error.Message}");
            return null;
        }
    }
}
