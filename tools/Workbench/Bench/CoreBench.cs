/*
 * Prints the cost of single fixed-point operations, of a collision step and of a path search, most
 * of them beside a version in double. Each row builds its inputs first and then hands a closure to
 * Measure.Run, which repeats it and divides by the operations in one call. Results go to Sink so
 * that the work has a visible effect. One random generator supplies the inputs of all rows.
 */
namespace Vexmoor.Workbench;

/// <summary>What the match's arithmetic, collision step and path search cost, beside the same work in <c>double</c>.</summary>
public sealed class CoreBench : IBench
{
    private const int Batch = 1024;
    private const int BoardSide = 8;
    private const int Circles = 30;
    private const int Pieces = 20;
    private const int Boards = 64;

    /// <summary>
    /// The walkers also draw from this generator inside the timed loop, and the number of calls
    /// there depends on elapsed time. The inputs of the rows after the collision step therefore
    /// differ with the speed of the run.
    /// </summary>
    private readonly FastRandom _random = new();

    /// <summary>
    /// Implemented by structs and called through a type parameter, so the runtime compiles the loop
    /// separately for each operation. No delegate or interface call is then added to a cost of a
    /// few nanoseconds.
    /// </summary>
    private interface IOperation
    {
        static abstract long Fixed(long a, long b);

        static abstract double Float(double a, double b);
    }

    public string Name => "core";

    public string Summary => "a match's arithmetic, collisions and path search";

    /// <summary>Keeps the compiler from dropping the measured work.</summary>
    public double Sink { get; private set; }

    public void Run() => Table.Print(
        ["work", "nanoseconds", "aim", "heap bytes", "in double"],
        Arithmetic<Multiply>("multiply", 4),
        Arithmetic<Divide>("divide", 15),
        Arithmetic<SquareRoot>("square root", 20),
        Arithmetic<Sine>("sine", 30),
        Row($"collision step, {Circles} moving circles", 15_000, CollisionStep(), PushesInDouble()),
        Row($"path search among {Pieces} pieces", 10_000, PathSearch(), null));

    /// <summary>
    /// The aim is only printed beside the result, not compared with it. Without a version in double
    /// the last cell is a dash.
    /// </summary>
    private static string[] Row(string work, int aim, Cost cost, Cost? inDouble) =>
        [work, $"{cost.Nanoseconds:N1}", $"< {aim:N0}", $"{cost.Bytes:F0}", inDouble is { } other ? $"{other.Nanoseconds:N1}" : "-"];

    private string[] Arithmetic<T>(string work, int aim) where T : struct, IOperation
    {
        // One number more than the batch, because step i reads i and i + 1: the last step, 1023,
        // needs index 1024. The lower bound keeps divisors away from zero.
        long[] numbers = [.. Enumerable.Range(0, Batch + 1).Select(_ => _random.NextLong(1_000, 100 * FixedMath.One))];
        double[] floats = Array.ConvertAll(numbers, FixedMath.FixToDouble);

        void InFixed()
        {
            long sum = 0;
            for (int i = 0; i < Batch; i++)
            {
                sum += T.Fixed(numbers[i], numbers[i + 1]);
            }

            Sink = sum;
        }

        void InDouble()
        {
            double sum = 0;
            for (int i = 0; i < Batch; i++)
            {
                sum += T.Float(floats[i], floats[i + 1]);
            }

            Sink = sum;
        }

        // One call does 1,024 operations, so a call of 4,096 ns appears as 4.0 ns.
        return Row(work, aim, Measure.Run(InFixed, Batch), Measure.Run(InDouble, Batch));
    }

    /// <summary>
    /// One operation is a whole step: all 30 walkers move, then the world updates once. The world
    /// lives on between calls, so the circles keep meeting in new arrangements.
    /// </summary>
    private Cost CollisionStep()
    {
        var world = new CollisionManager();
        world.Initialize(BoardSide, BoardSide, edgeMask: 1);
        Walker[] walkers = [.. Enumerable.Range(0, Circles).Select(_ => new Walker(world.AddCollider(), _random))];
        return Measure.Run(() =>
        {
            foreach (Walker walker in walkers)
            {
                walker.Walk();
            }

            world.UpdateFrame();
        });
    }

    // Only the arithmetic of a step: every pair is tested and pushed apart, without cells, contact states and events.
    private Cost PushesInDouble()
    {
        (double X, double Y)[] circles =
            [.. Enumerable.Range(0, Circles).Select(_ => (_random.NextDouble(BoardSide), _random.NextDouble(BoardSide)))];
        // The inner loop stops before i, so each pair is met once: 30 * 29 / 2 = 435 pairs a call.
        // The positions stay as they were drawn, so every call repeats the same work.
        return Measure.Run(() =>
        {
            for (int i = 0; i < Circles; i++)
            {
                for (int j = 0; j < i; j++)
                {
                    (double dx, double dy) = (circles[i].X - circles[j].X, circles[i].Y - circles[j].Y);
                    double squared = dx * dx + dy * dy;
                    // The root is taken only for pairs nearer than 1. With dx = 0.6 and dy = 0 the
                    // square is 0.36, and 0.6 * (1 / 0.6 - 1) = 0.4 is the overlap, of which a
                    // third is added.
                    Sink += squared < 1 ? (dx + dy) * (1 / Math.Sqrt(squared) - 1) / 3 : 0;
                }
            }
        });
    }

    // Half of the pieces stand on each half of the board; the first one looks for a cell beside any enemy.
    private Cost PathSearch()
    {
        (BattleGridPathFinder Finder, IntVec2[] Pieces)[] boards = Enumerable.Range(0, Boards).Select(_ => RandomBoard()).ToArray();
        // One call searches all 64 boards and the cost is divided by 64, so the figure is a mean
        // over different positions. Building the boards stays outside the timing.
        return Measure.Run(
            () =>
            {
                foreach ((BattleGridPathFinder? finder, IntVec2[]? pieces) in boards)
                {
                    // Calls reuse the same finders, so each search begins here, before its end
                    // positions are added.
                    finder.InitPathFind(pieces[0]);
                    // The sides are told apart by index alone: pieces 0 to 9 are the searcher's,
                    // 10 to 19 the enemies.
                    foreach (IntVec2 enemy in pieces.AsSpan(Pieces / 2))
                    {
                        finder.AddValidEndPos(enemy, 1_500_000);
                    }

                    finder.ProcessFindNextCornor(out IntVec2 corner);
                    Sink = corner.x;
                }
            },
            Boards);
    }

    private (BattleGridPathFinder Finder, IntVec2[] Pieces) RandomBoard()
    {
        int[] cells = new int[Pieces];
        _random.NextArray(BoardSide * BoardSide, Pieces, cells);
        // A cell number counts along the rows: 19 becomes x = 19 % 8 = 3 and y = 19 / 8 = 2.
        IntVec2[] pieces = Array.ConvertAll(cells, cell => new IntVec2(cell % BoardSide, cell / BoardSide));
        var finder = new BattleGridPathFinder();
        finder.Initialize(BoardSide, BoardSide);
        // Every occupied cell is closed to the path, the searcher's own included.
        Array.ForEach(pieces, piece => finder.SetNodeState(piece.x, piece.y, canPath: false));
        return (finder, pieces);
    }

    private struct Multiply : IOperation
    {
        public static long Fixed(long a, long b) => FixedMath.FixMul(a, b);

        public static double Float(double a, double b) => a * b;
    }

    private struct Divide : IOperation
    {
        public static long Fixed(long a, long b) => FixedMath.FixDiv(a, b);

        public static double Float(double a, double b) => a / b;
    }

    private struct SquareRoot : IOperation
    {
        public static long Fixed(long a, long b) => FixedMath.FixSqrt(a);

        public static double Float(double a, double b) => Math.Sqrt(a);
    }

    private struct Sine : IOperation
    {
        public static long Fixed(long a, long b) => FixedMath.FixSin(a);

        public static double Float(double a, double b) => Math.Sin(a);
    }

    /// <summary>A solid circle of a piece's size that walks on and takes a new direction now and then.</summary>
    private sealed class Walker : ISimTransform
    {
        private readonly SimCollider _collider;
        private readonly FastRandom _random;
        private Vector2d _step;
        private int _stepsLeft;

        public Walker(SimCollider collider, FastRandom random)
        {
            (_collider, _random) = (collider, random);
            collider.SetCamp(1);
            collider.Mask = collider.CMask = collider.TargetMask = collider.TargetCMask = 1;
            collider.IsEnable = true;
            collider.Transform = this;
            collider.EventHandler = static (_, _, _) => { };
            collider.SetCircle(FixedMath.Half);
            // Needs the collider field assigned above, because the setter of Pos calls into it.
            Pos = new Vector2d(random.NextLong(BoardSide * FixedMath.One), random.NextLong(BoardSide * FixedMath.One));
            collider.Ready();
        }

        public Vector2d Pos
        {
            get;
            set
            {
                // Stored before the collider is told, since the collider holds this walker as its
                // transform and must find the new position there.
                field = value;
                _collider.UpdateTransform();
                _collider.SetDirty();
            }
        }

        public long Angle { get; set; }

        public long Scale => FixedMath.One;

        public void Walk()
        {
            // The counter starts at zero, so the first call already picks a direction. After
            // drawing 10, that step and the next ten use the same direction, eleven in all.
            if (--_stepsLeft < 0)
            {
                _step = _random.NextPosInRadius(50_000, 100_000);
                _stepsLeft = _random.NextInt(10, 40);
            }

            Pos += _step;
        }
    }
}
