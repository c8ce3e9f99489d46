namespace Vexmoor.Workbench;

/// <summary>One fight of two line-ups on a board of its own, without a match around it.</summary>
public sealed class Skirmish : IDisposable
{
    public const uint LeftCamp = 1;
    public const uint RightCamp = 2;

    private const int Size = 8;
    private const int MaxFightMs = 45_000;

    private readonly BattleContext _context = new EmptyBattleContext(new BattleModeConfigBase());

    /// <summary>Sets the pieces up. The records come from wherever <see cref="BattleServices.Records"/> says.</summary>
    public Skirmish(List<ChessmanCardData> left, List<ChessmanCardData> right, ulong seed)
    {
        _context.Initialize(new BattleCreateInfo { BattleId = 1, FrameSynchrType = typeof(LocalFrameSynchr) });
        Area = _context.AddBattleArea(1, LeftCamp, new BattleAreaInitParam { AreaWidth = Size, AreaHeight = Size });
        Area.Random.InitSeed(seed);
        Area.AddChessmans(LeftCamp, left);
        Area.InitRunParam(new BattleAreaRunParam { CampId = RightCamp, PlayerId = 2, EnemyCards = right, MaxRunTimeMs = MaxFightMs });
    }

    public BattleArea Area { get; }

    /// <summary>Fights to the end; the result is the left side's.</summary>
    public BattleAreaResultParam Run()
    {
        Area.StartRunning();
        while (Area.IsRunning)
        {
            Area.UpdateFrame();
        }

        return Area.ResultParam!;
    }

    /// <summary>Clears the board after a fight and sets the same pieces up again, as a new round does.</summary>
    public void Rematch(ulong seed)
    {
        var clock = (BaseFrameSynchr)_context.FrameSynchr;
        clock.AddTimeStamp(Area.CurrentTimeMs + clock.MsPerFrame);
        _context.TryUpdateToFrame(Area.CurrentFrame);
        Area.Random.InitSeed(seed);
        Area.StartPrepare();
        Area.InitRunParam(Area.RunParam!);
    }

    public void Dispose() => _context.Uninitialize();
}
