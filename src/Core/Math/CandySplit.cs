namespace Vexmoor.Core;

/// <summary>How donuts make up for missing candy. Client and server must agree on it, so both ask here.</summary>
public enum CandyRule
{
    /// <summary>Whole donuts count in full and candy pays the rest, as in the shop.</summary>
    DonutsInFull,

    /// <summary>All candy goes and donuts pay the rest, rounded up, as for the pass.</summary>
    AllCandy,
}

/// <summary>What is really paid for a price in candy.</summary>
public readonly record struct CandySplit(long Candy, long Donuts)
{
    /// <summary>Whether the player has that many donuts is the caller's question.</summary>
    /// <param name="candyPerDonut">At 0 or below there is no exchange, and the whole price stays in candy.</param>
    public static CandySplit Of(long price, long candyOwned, float candyPerDonut, CandyRule rule)
    {
        if (candyOwned >= price || !(candyPerDonut > 0))
        {
            return new CandySplit(price, 0);
        }

        // In the rate's own single precision: widened, a rate of 0.7 is a little less than that and costs one donut too many.
        long donuts = (long)MathF.Ceiling((price - candyOwned) / candyPerDonut);
        long rest = Math.Max(0, price - (long)MathF.Ceiling(candyPerDonut * donuts));
        return new CandySplit(rule == CandyRule.AllCandy ? candyOwned : rest, donuts);
    }
}
