namespace Vexmoor.Simulation;

/// <summary>Builds the local match that nobody plays: the same seed gives the same match, simulated or watched.</summary>
public static class BotMatch
{
    private const uint StrongestBots = 9999;

    /// <summary>Player 1 is the host. With <paramref name="idle"/> all are humans who send nothing.</summary>
    /// <exception cref="InvalidDataException">The battle configuration has no such mode entry.</exception>
    public static BattleCreateInfo Create(int players, ulong seed, bool idle = false, int modeEntry = 0)
    {
        VexmoorModeCfg mode = BattleConfig.Instance.VexmoorModeCustom.ElementAtOrDefault(modeEntry)
            ?? throw new InvalidDataException($"The battle configuration has no mode entry {modeEntry}.");
        var info = BattleCreateInfo.CreateLocal(mode.BattleModelType, modeEntry, players, StrongestBots);
        info.BattleId = seed;
        int camps = info.Mode == BattleMode.VexmoorTeam ? Math.Max(1, players / 2) : players;
        foreach ((int index, BattlePlayerData player) in info.PlayerList.Index())
        {
            player.IsComputer = !idle;
            player.UserName = $"Bot {player.ID}";
            player.CampId = (uint)(index % camps + 1);
        }

        return info;
    }
}
