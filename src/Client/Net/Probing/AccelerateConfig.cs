namespace Vexmoor.Client;

/// <summary>Through which other addresses the servers can be reached, and when to look for the fastest.</summary>
public sealed class AccelerateConfig
{
    public bool hallOpen;
    public bool battleOpen = true;

    /// <summary>Milliseconds. A server's own address is taken at once when it answers within this time.</summary>
    public int threshold = 300;

    public AccelerateAddressData[] iplist = [];
}

/// <summary>A server's own "host:port", and its equivalents at each provider, separated by commas.</summary>
public sealed class AccelerateAddressData
{
    public string origin = "";
    public string akamai = "";
    public string aws = "";
    public string appa = "";
}
