namespace Vexmoor.Server;

/// <summary>
/// A command of the console, which returns its reply. Each word becomes a parameter: a <see cref="Player"/>, an <see cref="ItemData"/>,
/// a number, a flag or a text; "quotes" keep a text together, and a last <c>params string[]</c> takes the rest.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class CommandAttribute(string name, string help) : Attribute
{
    public string Name => name;

    public string Help => help;
}
