namespace Vexmoor.Client;

public sealed partial class HallConnector
{
    private const string DefaultPort = "3063";

    private string _svrPort = DefaultPort;
    private string _gateName = "";

    public GameRegion? svrRegion { get; private set; }

    /// <summary>The "host:port" drawn from the region's list; probing may connect to an equivalent of it.</summary>
    public string OriginalSvr { get; private set; } = "";

    public string OriginalSvrAddr => Split(OriginalSvr)?.Host ?? "";

    public string OriginalSvrPort => Split(OriginalSvr)?.Port ?? DefaultPort;

    /// <summary>The host is the name of a protective gateway, whose address only the host application knows.</summary>
    public bool TagUseYunCeng { get; private set; }

    public string YunCengGateName => _gateName == "" ? PlatformBridge.HallGateSvr : _gateName;

    /// <summary>Takes one of the region's addresses at random.</summary>
    public void InitSvrRegion(GameRegion? region)
    {
        svrRegion = region;
        if (region?.serverurl?.Split(';') is { } addresses)
        {
            InitSvrAddrInfo(addresses[EngineRandom.Range(0, addresses.Length)], bOriginal: true);
        }
    }

    /// <summary>Takes "host:port"; any other text changes nothing. A host that has no dot and is not numeric names a gateway.</summary>
    public void InitSvrAddrInfo(string? infoStr, bool bOriginal)
    {
        if (Split(infoStr) is not var (host, port))
        {
            return;
        }

        TagUseYunCeng = !host.Contains('.') && !NetworkUtil.IsIPAdress(host);
        _gateName = TagUseYunCeng ? host : "";
        _svrPort = port;
        Network.ServerAddr = $"{host}:{port}";
        if (bOriginal)
        {
            OriginalSvr = infoStr!;
        }
    }

    /// <summary>Asks for a gateway's current address; without an answer the last one stays.</summary>
    public void UpdateSvrAddrInfo()
    {
        if (TagUseYunCeng && PlatformBridge.Instance.GetYunCengAddress(YunCengGateName, _svrPort) is { Length: > 0 } address)
        {
            Network.ServerAddr = address;
        }
    }

    /// <summary>The login channels of the region, else all that the host offers.</summary>
    public int[] GetSupportLoginChannels() =>
        svrRegion != null && AppUtil.GetLoginChannels(svrRegion.flag) is [_, ..] channels ? channels : AppUtil.GetLoginChannels();

    private static (string Host, string Port)? Split(string? address) =>
        address?.LastIndexOf(':') is >= 0 and int colon ? (address[..colon].Trim(), address[(colon + 1)..].Trim()) : null;
}
