namespace Vexmoor.Server;

internal static class BagTables
{
    /// <summary>What a card or chest does; null for any other item.</summary>
    public static PropData? PropOf(this Tables tables, uint itemId) => tables.Get<PropInfo>().Datas.FirstOrDefault(row => row.Id == itemId);
}
