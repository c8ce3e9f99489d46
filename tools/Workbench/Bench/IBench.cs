namespace Vexmoor.Workbench;

/// <summary>One measurement of <c>./dev bench</c>. Implementing it is all the registration it needs.</summary>
public interface IBench
{
    string Name { get; }

    /// <summary>What it measures, for the help.</summary>
    string Summary { get; }

    /// <summary>Measures and prints a short table.</summary>
    void Run();
}
