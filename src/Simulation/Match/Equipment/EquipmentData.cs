namespace Vexmoor.Simulation;

/// <summary>A number of items of one kind.</summary>
public readonly record struct EquipmentCountData(EquipmentData Data, int Count);

/// <summary>One kind of equipment and its place among the recipes. An owned item is a reference to its kind.</summary>
public sealed class EquipmentData(EquipmentRes res)
{
    public EquipmentRes Res { get; } = res;

    public uint ResId => Res.ResId;

    /// <summary>The recipe; empty for a base part.</summary>
    public List<EquipmentCountData> SrcEquipemnts { get; } = [];

    /// <summary>The recipe flattened to base parts. Counts of intermediate items do not multiply their parts.</summary>
    public List<EquipmentCountData> OrgSrcEquipemnts { get; } = [];

    /// <summary>The kinds whose recipes use this one.</summary>
    public List<EquipmentData> DestEquipments { get; } = [];

    public static int ItemIComparerByValueById(EquipmentData a, EquipmentData b) =>
        (a.Res.Value, a.ResId).CompareTo((b.Res.Value, b.ResId));

    public static int ItemIComparerByValueByIdDesc(EquipmentData a, EquipmentData b) => ItemIComparerByValueById(b, a);

    public static void SortBestFirst(List<EquipmentData> items) => items.Sort(ItemIComparerByValueByIdDesc);

    /// <summary>The entity's skill that this item gave it, or null.</summary>
    public Skill? GetMainSkillFromEntity(Entity entity) =>
        Res.SkillId is [var skillId, ..] ? entity?.GetComponent<ComSkill>()?.GetSkillById(skillId) : null;

    internal bool IsOrNeeds(EquipmentData other) => this == other || SrcEquipemnts.Exists(source => source.Data.IsOrNeeds(other));

    internal List<EquipmentCountData> GetOrginEquipSrcCountList()
    {
        OrgSrcEquipemnts.Clear();
        foreach (EquipmentCountData source in SrcEquipemnts)
        {
            OrgSrcEquipemnts.AddRange(source.Data.SrcEquipemnts.Count == 0 ? [source] : source.Data.GetOrginEquipSrcCountList());
        }

        return OrgSrcEquipemnts;
    }
}
