namespace Vexmoor.Server;

/// <summary>
/// A player's items. Things that stack are one entry with instance 0; of other things each copy is an entry, the first with instance 0.
/// Only <see cref="Bookings"/> changes it.
/// </summary>
[Stored("inventory")]
public sealed class Inventory
{
    public const uint Candy = 1000;
    public const uint Donuts = 1001;

    public List<CSDTItem> Items { get; } = [];

    public CSDTItem? Find(uint id, ulong instanceId = 0) => Items.Find(item => item.Id == id && item.InstanceId == instanceId);

    /// <summary>Owned for good, over all copies.</summary>
    public long CountOf(uint id) => Items.Where(item => item.Id == id && item.SurviveTime == 0).Sum(item => (long)item.Count);

    /// <summary>Owned for good, or lent until after <paramref name="nowSeconds"/>.</summary>
    public bool CanUse(uint id, long nowSeconds) =>
        Items.Exists(item => item.Id == id && (item.SurviveTime == 0 || item.SurviveTime > nowSeconds));
}
