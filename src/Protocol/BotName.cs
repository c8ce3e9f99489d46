namespace Vexmoor.Protocol;

/// <summary>The names of computer players.</summary>
public static class BotName
{
    /// <summary>Ends each of them. A person's name can hold no space, so nobody can pass for one.</summary>
    public const string Mark = " (bot)";
}
