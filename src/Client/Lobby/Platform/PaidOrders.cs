namespace Vexmoor.Client;

/// <summary>
/// The orders of one account that are paid and that the server may not know of yet. They are on the disk before the report leaves,
/// and are reported again at every login; the server delivers each only once.
/// </summary>
internal sealed class PaidOrders(string userId)
{
    private readonly string _key = $"PaidOrders_{AccountProfile.KeyOf(userId)}";

    public List<string> All => [.. Preferences.GetString(_key).Split('\n', StringSplitOptions.RemoveEmptyEntries)];

    public void Add(string orderId) => Store(All.Append(orderId));

    public void Remove(string orderId) => Store(All.Where(other => other != orderId));

    private void Store(IEnumerable<string> orderIds)
    {
        Preferences.SetString(_key, string.Join('\n', orderIds));
        Preferences.Save();
    }
}
