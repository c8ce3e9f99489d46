namespace Vexmoor.Core;

public static class Discount
{
    /// <summary>Rounded up, in integers: 70 in place of 100 is 30. It is 0 unless the price is below the list price.</summary>
    public static int PercentOff(long listPrice, long price) =>
        price >= 0 && price < listPrice ? (int)(((listPrice - price) * 100 + listPrice - 1) / listPrice) : 0;
}
