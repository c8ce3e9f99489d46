using System.Diagnostics;

namespace Vexmoor.Workbench;

/// <summary>
/// What each frame of one fight costs, step by step, on a board whose pools earlier fights have filled. All of it is run several times
/// alike, and each step keeps its quickest run: that leaves out what else the machine was doing, but no frame that is dear by itself.
/// </summary>
public sealed class FightCost
{
    private const int PiecesASide = 10;
    private const int EarlierFights = 80;
    private static readonly int StepCount = Enum.GetValues<BattleAreaStep>().Length;

    private readonly List<(long Ticks, long Bytes)> _steps = [];
    private int _next;
    private long _ticks;
    private long _bytes;

    /// <summary>Ten pieces of two stars a side; any two seeds 2n and 2n + 1 field forty different ones.</summary>
    public FightCost(int seed, int runs, bool equipped)
    {
        uint[] cards = [.. BattleConfig.Instance.VexmoorModeCustom[0].HeroChessmanIds];
        var random = new Random(seed / 2);
        random.Shuffle(cards);
        List<EquipmentRes> things = BattleMetas.Instance.EquipmentList;
        List<ChessmanCardData> Side(int side) => LineUp.Parse(string.Join(',', Enumerable.Range(side * PiecesASide, PiecesASide).Select(i =>
            ChessmanCardResManager.Instance.GetResByCardId(cards[i % cards.Length], 2)!.EntityRes.Name
            + (equipped ? $":2+{things[(i + seed / 2 * cards.Length) % things.Count].Name}" : ":2"))));

        for (int run = 0; run < runs; run++)
        {
            using var fight = new Skirmish(Side(seed % 2 * 2), Side(seed % 2 * 2 + 1), 1);
            for (ulong round = 1; round <= EarlierFights; round++)
            {
                fight.Run();
                fight.Rematch(round + 1);
            }

            Play(fight.Area);
        }
    }

    /// <summary>The frames in which both sides stand; deciding the fight, which makes its result, is not among them.</summary>
    public int Frames { get; private set; }

    /// <summary>A frame with more of something than any before it still makes a pool grow.</summary>
    public int FramesThatAllocate => _steps.Chunk(StepCount).Take(Frames).Count(frame => frame.Any(step => step.Bytes > 0));

    public Cost Of(int frame, BattleAreaStep step)
    {
        (long ticks, long bytes) = _steps[frame * StepCount + (int)step];
        return new Cost(ticks * 1e9 / Stopwatch.Frequency, bytes);
    }

    private static bool BothSidesStand(BattleArea area) =>
        area.State == BattleAreaState.Fighting
            && area.UnitList.Where(unit => unit.IsAlive).DistinctBy(unit => unit.Entity.CampId).Count() > 1;

    private void Play(BattleArea area)
    {
        _next = Frames = 0;
        area.StartRunning();
        area.StepProbe = EndStep;
        while (area.IsRunning)
        {
            BeginStep();
            area.UpdateFrame();
            Frames = BothSidesStand(area) ? _next / StepCount : Frames;
        }
    }

    private void BeginStep() => (_bytes, _ticks) = (GC.GetAllocatedBytesForCurrentThread(), Stopwatch.GetTimestamp());

    private void EndStep(BattleAreaStep step)
    {
        (long ticks, long bytes) = (Stopwatch.GetTimestamp() - _ticks, GC.GetAllocatedBytesForCurrentThread() - _bytes);
        if (_next == _steps.Count)
        {
            _steps.Add((ticks, bytes));
        }

        _steps[_next] = (Math.Min(_steps[_next].Ticks, ticks), bytes);
        _next++;
        BeginStep();
    }
}
