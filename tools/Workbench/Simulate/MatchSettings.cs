/*
 * Carries the choice of a match between the command line, the processes of a series and the battle
 * itself. From and ToArguments must stay in step, because MatchSeries starts processes with the
 * text of one and they read it back with the other.
 */
namespace Vexmoor.Workbench;

/// <summary>Which match of bots a command plays.</summary>
public sealed record MatchSettings(int Players, int Seed, bool Idle, int Mode)
{
    public static IReadOnlyList<Option> Options =>
    [
        new("players", "2 to 8 (8)", "<count>"),
        new("seed", "the same seed gives the same match (1)", "<number>"),
        new("idle", "humans who send nothing in place of the bots"),
        new("mode", "the entry in the battle configuration's list of modes (0, the main mode)", "<index>"),
    ];

    /// <summary>
    /// The upper bound of the mode is left to ToCreateInfo, which can ask the battle configuration.
    /// </summary>
    public static MatchSettings From(Arguments arguments) => new(
        arguments.Number("players", 8, min: 2, max: 8),
        arguments.Number("seed", 1, max: 2_000_000_000),
        arguments.Has("idle"),
        arguments.Number("mode", 0));

    public string[] ToArguments() =>
        ["--players", $"{Players}", "--seed", $"{Seed}", "--mode", $"{Mode}", .. Idle ? ["--idle"] : (string[])[]];

    public BattleCreateInfo ToCreateInfo()
    {
        // Mode is an index, so with 3 modes the values 0 to 2 pass.
        int modes = BattleConfig.Instance.VexmoorModeCustom.Length;
        if (Mode >= modes)
        {
            throw new UsageException($"There is no mode {Mode}: the built battle records have {modes}, counted from 0.");
        }

        BattleCreateInfo info = BotMatch.Create(Players, (ulong)Seed, Idle, Mode);
        // Whether a mode is for teams is known from the created info, so this check follows the
        // creation. It turns away 2, 3, 5 and 7 players.
        return info.Mode == BattleMode.VexmoorTeam && (Players < 4 || Players % 2 == 1)
            ? throw new UsageException("A team mode needs --players 4, 6 or 8.")
            : info;
    }
}
