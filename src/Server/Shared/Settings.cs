namespace Vexmoor.Server;

/// <summary>The operator's switches, kept for the world. The console's "set" lists and changes every property.</summary>
[Stored("settings")]
public sealed class Settings
{
    /// <summary>The level from which a player may write in the world chat.</summary>
    public uint WorldChatLevel { get; set; } = 1;

    public bool NewPlayerMode { get; set; } = true;

    /// <summary>Whether the game's channel sells for money. It decides which offers of the Golden Pass hold.</summary>
    public bool Payment { get; set; } = true;

    public bool PhoneBinding { get; set; }

    public bool AgeLimit { get; set; }

    public bool InfoForm { get; set; }

    /// <summary>Games of any other version are asked to update to this one; empty asks nobody.</summary>
    public string NewestVersion { get; set; } = "";

    public bool ForceUpdate { get; set; }

    /// <summary>Opened by a game that finds no package of the newest version on this server.</summary>
    public string UpdatePage { get; set; } = "";

    public bool IsOutdated(string version) => NewestVersion != "" && version != NewestVersion;
}

public sealed record SettingsChanged;
