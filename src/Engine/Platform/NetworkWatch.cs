using System.Net.NetworkInformation;
using System.Net.Sockets;

namespace Vexmoor.Engine;

/// <summary>Whether the machine has a network. Listing its interfaces is too slow for a frame, so that is done only on a change.</summary>
internal static class NetworkWatch
{
    private static volatile bool _isAvailable = true;

    static NetworkWatch()
    {
        try
        {
            _isAvailable = NetworkInterface.GetIsNetworkAvailable();
            NetworkChange.NetworkAvailabilityChanged += (_, change) => _isAvailable = change.IsAvailable;
        }
        catch (Exception error) when (error is NetworkInformationException or SocketException or PlatformNotSupportedException)
        {
            Log.Info($"Changes of the network will go unnoticed: {error.Message}");
        }
    }

    public static bool IsAvailable => _isAvailable;
}
