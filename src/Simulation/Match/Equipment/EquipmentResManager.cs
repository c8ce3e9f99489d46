/*
 * Turns the equipment records into a two-way graph of recipes that the composing queries walk.
 * Reload first makes an EquipmentData for each record, since a source may stand later in the
 * records than what it is used for. Then it links the sources, warns of recipes with a bad order
 * of sources, and sorts the list. Initialize also subscribes Reload to later reloads of the
 * records.
 */
namespace Vexmoor.Simulation;

/// <summary>The recipe graph, built from the equipment records.</summary>
[AutoCreateSingleton]
public sealed partial class EquipmentResManager : Singleton<EquipmentResManager>
{
    /// <summary>Every kind, the least valuable first.</summary>
    public List<EquipmentData> EquipmentList { get; } = [];

    public Dictionary<uint, EquipmentData> EquipmentDict { get; } = [];

    public override void Initialize()
    {
        BattleMetas.ReloadCallback += Reload;
        Reload();
    }

    public override void Uninitialize() => BattleMetas.ReloadCallback -= Reload;

    public EquipmentData? GetEquipmentDataById(uint id) => EquipmentDict.GetValueOrDefault(id);

    public void Reload()
    {
        // Items are compared by reference, so those in play would match no recipe after a reload.
        // An empty list is still filled, even during a battle.
        if (EquipmentList.Count > 0 && BattleContext.Current is { Started: true, Finished: false })
        {
            Log.Error("战斗中刷新数据");
            return;
        }

        // The first use of the records reads them, and that calls this method: it has to happen before the list is emptied.
        List<EquipmentRes> records = BattleMetas.Instance.EquipmentList;
        EquipmentList.Clear();
        EquipmentDict.Clear();
        foreach (EquipmentRes res in records)
        {
            EquipmentList.Add(new EquipmentData(res));
            EquipmentDict[res.ResId] = EquipmentList[^1];
        }

        EquipmentList.ForEach(LinkSources);
        EquipmentList.ForEach(ReportMisorderedSources);
        EquipmentList.Sort(EquipmentData.ItemIComparerByValueById);
    }

    private static void ReportMisorderedSources(EquipmentData item)
    {
        List<EquipmentCountData> sources = item.SrcEquipemnts;
        for (int i = 0; i < sources.Count; i++)
        {
            EquipmentData early = sources[i].Data;
            // Compose checks the sources in turn: with A + B, where B is made of A, a single A
            // passes the first check and is then used up for B. A source listed twice is found
            // too, since IsOrNeeds accepts the item itself.
            if (sources.FindIndex(i + 1, later => later.Data.IsOrNeeds(early)) >= 0)
            {
                Log.Warning($"The recipe of equipment {item.ResId} can be made with one {early.ResId} too few. "
                    + "List each source once, the most composed first.");
            }
        }
    }

    private void LinkSources(EquipmentData item)
    {
        foreach (EquipmentAssembleSource entry in item.Res.SrcList ?? [])
        {
            if (GetEquipmentDataById(entry.Id) is not { } source)
            {
                continue;
            }

            // Tested before the link is made, so the graph stays free of circles and the recursion
            // in IsOrNeeds comes to an end.
            if (source.IsOrNeeds(item))
            {
                Log.Error(
                    $"The recipes of equipment {item.ResId} and {source.ResId} form a circle; the source {source.ResId} is left out.");
                continue;
            }

            item.SrcEquipemnts.Add(new(source, entry.Count));
            source.DestEquipments.Add(item);
        }

        item.GetOrginEquipSrcCountList();
    }
}
