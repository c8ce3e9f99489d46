namespace Vexmoor.Client;

/// <summary>One entry of the region list.</summary>
public sealed class GameRegion
{
    /// <summary>The name, which is also a text key.</summary>
    public string region = "";

    /// <summary>The hall's addresses, "host:port", separated by semicolons.</summary>
    public string serverurl = "";

    /// <summary>Selects the login channels, and is the text key of the area's name.</summary>
    public string flag = "";

    public bool TagShowService;

    public string svrArea => Localization.GetText(region == "international" ? region : flag);
}
