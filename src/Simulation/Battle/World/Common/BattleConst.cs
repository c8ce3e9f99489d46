namespace Vexmoor.Simulation;

/// <summary>Tables that must be exactly equal on every client.</summary>
public static class BattleConst
{
    public const int GridTableSize = 64;

    private const int GridTableSide = GridTableSize + 1;

    private static readonly long[] GridDistTable = Enumerable.Range(0, GridTableSide * GridTableSide)
        .Select(i => (X: i / GridTableSide, Y: i % GridTableSide))
        .Select(cell => FixedMath.FixSqrt((cell.X * cell.X + cell.Y * cell.Y) * FixedMath.One))
        .ToArray();

    // By whole percent. The jumps at 54 and 67 are part of the rules: do not compute this table.
    private static ReadOnlySpan<int> PseudorandomBaseVal =>
    [
        0, 156, 620, 1386, 2449, 3802, 5440, 7359, 9552, 12016,
        14746, 17736, 20983, 24482, 28230, 32221, 36452, 40920, 45620, 50549,
        55704, 61081, 66676, 72488, 78511, 84744, 91184, 97827, 104673, 111714,
        118958, 126393, 134033, 141810, 149917, 158074, 166333, 175254, 184011, 192709,
        201790, 212122, 221861, 231219, 240347, 249366, 263415, 275919, 287153, 297506,
        307213, 316431, 325274, 336306, 367367, 387142, 402874, 416294, 428154, 438863,
        448675, 457761, 466242, 474208, 481730, 488862, 495649, 757252, 776585, 793244,
        807981, 821246, 833333, 844452, 854755, 864357, 873350, 881807, 889787, 897340,
        904508, 911327, 917826, 924032, 929969, 935656, 941113, 946354, 951396, 956249,
        960927, 965440, 969798, 974010, 978083, 982025, 985844, 989545, 993134, 996618,
        1000000,
    ];

    /// <summary>The length of an offset of cells; each axis counts up to 64.</summary>
    public static long GetGridDist(int dx, int dy) => GridDistTable[Clamped(dx) * GridTableSide + Clamped(dy)];

    /// <summary>The step by which a chance must grow after every failure to succeed at the given rate in the long run.</summary>
    public static long GetPseudorandomBaseProb(long prob)
    {
        if (prob is < 1 or >= FixedMath.One)
        {
            return FixedMath.FixClamp01(prob);
        }

        (long percent, long rest) = Math.DivRem(prob * 100, FixedMath.One);
        return (PseudorandomBaseVal[(int)percent] * (FixedMath.One - rest) + PseudorandomBaseVal[(int)percent + 1] * rest) / FixedMath.One;
    }

    /// <summary>Finds such a step by bisection, for whoever tunes the table; no match may call it.</summary>
    public static double FindPseudorandomBaseVal(double startProb, double endProb, double realProb, int depth)
    {
        double middle = (startProb + endProb) / 2;
        if (startProb == endProb || depth > 99)
        {
            return middle;
        }

        double expectedTrials = 0;
        double allFailed = 1;
        for (int trial = 1; trial <= Math.Ceiling(1 / middle); trial++)
        {
            expectedTrials += trial * (middle * trial) * allFailed;
            allFailed *= 1 - middle * trial;
        }

        return realProb < 1 / expectedTrials
            ? FindPseudorandomBaseVal(startProb, middle, realProb, depth + 1)
            : FindPseudorandomBaseVal(middle, endProb, realProb, depth + 1);
    }

    private static int Clamped(int offset) => Math.Abs(Math.Clamp(offset, -GridTableSize, GridTableSize));
}
