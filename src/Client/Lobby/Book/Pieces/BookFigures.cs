using System.Globalization;

namespace Vexmoor.Client;

/// <summary>How the book writes a record's fixed-point numbers.</summary>
public static class BookFigures
{
    public static string Amount(long value) => General(Units(value));

    public static string Percent(long value) => General(Units(value) * 100) + "%";

    public static string Seconds(long value) => Units(value).ToString("0.0", CultureInfo.InvariantCulture);

    public static string Whole(long value) => NumberText.Exact(FixedMath.FixToInt(value));

    /// <summary>What a surviving piece costs the beaten player: a share of their health, or else an amount.</summary>
    public static string PlayerDamage(long share, int amount) => share != 0 ? Percent(share) : amount != 0 ? amount.ToCachedString() : "";

    private static float Units(long value) => value / (float)FixedMath.One;

    private static string General(float value) => value.ToString("#,0.####", CultureInfo.InvariantCulture);
}
