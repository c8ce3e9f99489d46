namespace Vexmoor.Server;

public static class WeightedDraw
{
    /// <summary>One of the rows, each as likely as its share of all weights. At least one weight must be above 0.</summary>
    public static T PickByWeight<T>(this Random random, IReadOnlyList<T> rows, Func<T, long> weightOf)
    {
        long roll = random.NextInt64(rows.Sum(weightOf));
        int index = 0;
        while (roll >= weightOf(rows[index]))
        {
            roll -= weightOf(rows[index]);
            index++;
        }

        return rows[index];
    }
}
