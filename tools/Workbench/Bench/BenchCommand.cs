/*
 * Creates the IBench implementations through Discovery, sorted by ordinal name so that help and
 * error texts list them in a fixed order, and runs the one that the first operand names.
 */
namespace Vexmoor.Workbench;

/// <summary>Runs the measurement that its operand names.</summary>
public sealed class BenchCommand : ICommand
{
    private readonly IBench[] _benches = [.. Discovery.CreateAll<IBench>().OrderBy(bench => bench.Name, StringComparer.Ordinal)];

    public string Name => "bench";

    public string Summary => "Takes one measurement and prints it as a table.";

    public string Operands => "<measurement>";

    public string Details => string.Join('\n', _benches.Select(bench => $"  {bench.Name,-10} {bench.Summary}"));

    public int Run(Arguments arguments)
    {
        string name = arguments.Operand(0, $"a measurement: {string.Join(", ", _benches.Select(bench => bench.Name))}");
        // The comparison is exact and case-sensitive, and an unknown name throws before the
        // scratch home is made.
        IBench bench = _benches.FirstOrDefault(bench => bench.Name == name)
            ?? throw new UsageException(Spelling.Unknown("measurement", name, _benches.Select(bench => bench.Name)));
        using var home = new ScratchHome();
        bench.Run();
        return 0;
    }
}
