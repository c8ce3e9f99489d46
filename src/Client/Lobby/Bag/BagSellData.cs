namespace Vexmoor.Client;

/// <summary>An offer of the sell page.</summary>
/// <param name="Data">A copy of the bag's entry, with the count that is listed.</param>
/// <param name="tagLeaveOne">That count leaves out the one that the player keeps.</param>
public sealed record BagSellData(GoodsData Data, bool tagLeaveOne)
{
    /// <summary>One of a stack always stays. Of other goods only further copies are offered, one by one.</summary>
    public int MostToSell => Data.IsMultiply && !tagLeaveOne ? Data.Count - 1 : Data.Count;
}
