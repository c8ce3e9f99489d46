namespace Vexmoor.Workbench;

/// <summary>An option <c>--Name Value</c>; without a value it is a switch.</summary>
public sealed record Option(string Name, string Help, string Value = "");

/// <summary>One command of <c>./dev</c>. Implementing it is all the registration it needs.</summary>
public interface ICommand
{
    string Name { get; }

    string Summary { get; }

    /// <summary>The arguments without dashes, as the help shows them: "&lt;left&gt; &lt;right&gt;".</summary>
    string Operands => "";

    IReadOnlyList<Option> Options => [];

    /// <summary>What the help says after the options.</summary>
    string Details => "";

    /// <summary>Gives the exit code. Bad input is a <see cref="UsageException"/>.</summary>
    int Run(Arguments arguments);
}
