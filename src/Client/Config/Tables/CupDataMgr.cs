namespace Vexmoor.Client;

/// <summary>The ladder of ranks. Both look-ups give null only when the table is empty.</summary>
[AutoCreateSingleton]
public sealed class CupDataMgr : Singleton<CupDataMgr>
{
    private static readonly PbResListHolder<CupInfo, CupData> Table = new(TableFile.Folder + "cupinfo", table => table.Datas);

    /// <summary>Lowest first.</summary>
    public IReadOnlyList<CupData> Cups => Table.Index(static table => table.Datas.OrderBy(row => row.Cup).ToArray());

    /// <summary>An unknown number gives the highest cup, which is thus its own next one.</summary>
    public CupData? GetCupDataByCupID(uint cupID) => Table.First(static row => row.Cup, cupID) ?? (Cups is [.., var top] ? top : null);

    /// <summary>The highest cup that a rating reaches, and at least the first.</summary>
    public CupData? GetCupDataByScore(uint score)
    {
        IReadOnlyList<CupData> cups = Cups;
        int place = cups.Count - 1;
        while (place > 0 && cups[place].Score > score)
        {
            place--;
        }

        return place < 0 ? null : cups[place];
    }
}
