namespace Vexmoor.Client;

/// <summary>A cup's name and the lines that describe it.</summary>
public sealed record CupItem(string cupName, List<string> listCupInfo)
{
    public static CupItem CreatItem(string name, string cupInfo) => new(name, [cupInfo]);
}
