namespace Vexmoor.Client;

/// <summary>The ladder of ranks. Both look-ups give null only when the table is empty.</summary>
[AutoCreateSingleton]
public sealed class CupDataMgr : Singleton<CupDataMgr>
{
    private static readonly PbResListHolder<CupInfo, CupData> Table = new(TableFile.Folder + "cupinfo", table => table.Datas,
        () => Guarded.Call(ReloadCupDataDlg));

    /// <summary>After a resource update, which may have changed the ladder.</summary>
    public static event Action? ReloadCupDataDlg;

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

    /// <summary>How a match moved the player on the ladder. The table must have a row.</summary>
    /// <param name="speedMMR">The rating change that makes the animation run once as fast again.</param>
    /// <param name="MMR">The rating after the match.</param>
    public CupChange CalcCupChangeProgress(int speedMMR, int maxSpeedRatio, int MMRChangeOne, uint MMRCupAdd, uint MMR)
    {
        int change = MMRChangeOne + (int)MMRCupAdd;
        uint before = (uint)Math.Max(0, (long)MMR - change);
        CupData oldCup = GetCupDataByScore(before)!;
        CupData newCup = GetCupDataByScore(MMR)!;
        CupData oldNext = GetCupDataByCupID(oldCup.Cup + 1)!;
        CupData newNext = GetCupDataByCupID(newCup.Cup + 1)!;
        return new CupChange
        {
            mmrTemp = change,
            oldMMR = before,
            oldCurrentCupData = oldCup,
            oldNextCupData = oldNext,
            oldNorMMR = Progress(before, oldCup, oldNext),
            newCupData = newCup,
            newNextCupData = newNext,
            newNorMMR = Progress(MMR, newCup, newNext),
            isMaxCup = Math.Min(oldCup.Cup, newCup.Cup) >= Cups.Count,
            ratioMMR = Math.Max(1, Math.Min(speedMMR == 0 ? 0 : Math.Abs(change) / speedMMR, maxSpeedRatio)),
        };
    }

    private static float Progress(uint rating, CupData cup, CupData next) =>
        next.Score > cup.Score && rating > cup.Score ? (rating - cup.Score) / (float)(next.Score - cup.Score) : 0;
}
