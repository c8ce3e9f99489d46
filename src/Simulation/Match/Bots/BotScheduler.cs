namespace Vexmoor.Simulation;

/// <summary>Lets the bots of a match take their steps during the preparation, each after a pause of its own.</summary>
internal sealed class BotScheduler(VexmoorContext context)
{
    private const int EarliestReadyMs = 1000;

    private readonly Dictionary<BattlePlayer, Bot> _bots = [];

    public void Begin(BattlePlayer player)
    {
        if (player.IsComputer)
        {
            Pause(player, context.Random.NextInt(300, 3000));
        }
    }

    // Finished bots are asked too: they may still draw random numbers, which all clients must do alike.
    public void Update()
    {
        List<BattlePlayer> players = context.PlayerMgr.PlayerList;
        bool humansAreReady = context.PhaseLastTimeMs >= EarliestReadyMs
            && players.Exists(static player => player is { IsComputer: false, IsFinish: false, IsReady: true })
            && !players.Exists(static player => !player.IsComputer && VexmoorContext.MustWaitFor(player));
        foreach (BattlePlayer player in players)
        {
            if (!player.IsComputer)
            {
                continue;
            }

            player.IsReady |= humansAreReady;
            if (player.NextAiUpdateTimeMs < context.FrameSynchr.CurrentTimeMs)
            {
                Pause(player, BotOf(player).Step());
            }
        }
    }

    private Bot BotOf(BattlePlayer player) => _bots.GetValueOrDefault(player) ?? (_bots[player] = new Bot(context, player));

    private void Pause(BattlePlayer player, int delayMs) =>
        player.NextAiUpdateTimeMs = context.FrameSynchr.CurrentTimeMs + (int)(player.AiConfig.DelayRatio * delayMs / FixedMath.One);
}
