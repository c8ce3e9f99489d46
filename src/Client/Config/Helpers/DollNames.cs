namespace Vexmoor.Client;

/// <summary>The computer's players are sent with an English name and a mark. Players read both in their own language.</summary>
public static class DollNames
{
    /// <summary>Begins the key of a name in the tables' texts.</summary>
    public const string KeyPrefix = "doll_";

    /// <summary>A person's name stays as it is.</summary>
    public static string Shown(string sent)
    {
        if (!sent.EndsWith(NameRules.BotMark, StringComparison.Ordinal))
        {
            return sent;
        }

        string name = sent[..^NameRules.BotMark.Length];
        return Localization.GetText("Common_Doll", Localization.GetTextSimple(KeyPrefix + name, out string? own) ? own : name);
    }
}
