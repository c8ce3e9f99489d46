namespace Vexmoor.Workbench;

/// <summary>A fight of two line-ups on the stage of a match that has no players. <see cref="WatchedMatch.Leave"/> ends it.</summary>
public static class ShownSkirmish
{
    private const int Size = 8, LongestFightMs = 45_000;

    /// <summary>Both sides are written as for <c>./dev fight</c>. Answers the first piece of the near side.</summary>
    public static Entity Start(string near, string far, int seed)
    {
        LocalMatches.Start(new BattleCreateInfo { BattleId = 1, FrameSynchrType = typeof(LocalFrameSynchr) });
        WatchedMatch.RunUntil(() => !BattleLoadingState.IsInstanceActive);

        BattleArea board =
            WatchedMatch.Context.AddBattleArea(1, Skirmish.LeftCamp, new BattleAreaInitParam { AreaWidth = Size, AreaHeight = Size });
        List<ChessmanCardData> cards = LineUp.Parse(near);
        board.Random.InitSeed((ulong)seed);
        board.AddChessmans(Skirmish.LeftCamp, cards);
        board.InitRunParam(new BattleAreaRunParam
        {
            CampId = Skirmish.RightCamp,
            EnemyCards = LineUp.Parse(far),
            MaxRunTimeMs = LongestFightMs,
        });
        board.Art.Visible = true;
        BoardScenes.Show(BoardScenes.DefaultName);
        WatchedMatch.RunUntil(() => !BoardScenes.IsLoading, frameSeconds: 0);
        board.StartRunning();
        return board.GetChessman(Skirmish.LeftCamp, cards[0].PosX, cards[0].PosY)!.Entity.Value!;
    }
}
