namespace Vexmoor.Client;

/// <summary>One voice clip of a character, and the recordings that exist of it.</summary>
public sealed class ActorVoiceCfg
{
    /// <summary>The clip's name without a language suffix.</summary>
    public string Audio = "";

    public int Weight = 1;

    /// <summary>The base recording, for languages without a suffix.</summary>
    public bool Support_zh = true;

    public bool Support_en = true;
    public bool Support_ja = true;

    public bool CheckSupport(string? app) => app switch
    {
        null or "" => Support_zh,
        "eng" => Support_en,
        "ja" => Support_ja,
        _ => false,
    };
}
