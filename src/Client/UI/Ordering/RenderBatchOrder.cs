/*
 * Hands out sorting orders by material, so renderers that share layer, base and material get equal
 * orders. OnAuthored finds the renderer and moves it to a batch layer; ApplyOrder, run on
 * creation, looks up the order in a table shared by all instances.
 */
namespace Vexmoor.Client;

/// <summary>Gives all renderers with the same material the same order, so that they are drawn in one call.</summary>
public sealed class RenderBatchOrder : Component
{
    public const int OrderStep = 1000;

    private static readonly Dictionary<(string Layer, int Base), Dictionary<int, int>> OrdersByMaterial = [];

    public Renderer? Rdr;

    /// <summary>Which thousand of orders it draws from.</summary>
    public int BaseOrder;

    public static int GetOrder(int matId, string layer, int baseOrder)
    {
        if (!OrdersByMaterial.TryGetValue((layer, baseOrder), out Dictionary<int, int>? orders))
        {
            OrdersByMaterial[(layer, baseOrder)] = orders = [];
        }

        // The first material to ask in base 2 gets 2001, the next 2002; a known one keeps its
        // number. A base has room for 1000 materials before its numbers reach the next base's.
        orders.TryAdd(matId, baseOrder * OrderStep + 1 + orders.Count);
        return orders[matId];
    }

    public void ApplyOrder()
    {
        if (Rdr?.SharedMaterial is { IsAlive: true } material)
        {
            Rdr.SortingOrder = GetOrder(material.Id, Rdr.SortingLayerName, BaseOrder);
        }
    }

    internal static void ForgetOrders() => OrdersByMaterial.Clear();

    protected override void OnAuthored()
    {
        Rdr = GetComponent<Renderer>();
        // A renderer already in a batch layer keeps its earlier choice of front or back.
        if (Rdr is null or { SortingLayer: SortingLayers.BatchBack or SortingLayers.BatchFront })
        {
            return;
        }

        bool isInFront = Rdr.SortingLayer > SortingLayers.Default || (Rdr.SortingLayer == SortingLayers.Default && Rdr.SortingOrder >= 0);
        Rdr.SortingLayer = isInFront ? SortingLayers.BatchFront : SortingLayers.BatchBack;
    }

    protected override void OnCreate() => ApplyOrder();
}
