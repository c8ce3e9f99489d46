/*
 * Holds the options of the whole world, each with its default as the initial value. They are saved
 * together as one JSON record under their property names, so renaming a property loses its stored
 * value.
 */
using System.ComponentModel;

namespace Vexmoor.Server;

/// <summary>
/// The operator's switches, kept for the world. The console's "set" lists and changes every property, and "help" shows its description.
/// </summary>
[Stored("settings")]
public sealed class Settings
{
    /// <summary>
    /// Records writes no row while every value equals its default, so a changed default reaches
    /// such a world. Once one value differs, all are stored and later defaults no longer apply.
    /// </summary>
    [Description("the level from which a player may write in the world chat")]
    public uint WorldChatLevel { get; set; } = 1;

    [Description("offers new players a mode of their own")]
    public bool NewPlayerMode { get; set; } = true;

    [Description("whether payment is open; must be like PayOpen in the games' settings.yaml, or the Golden Pass can't be bought")]
    public bool Payment { get; set; } = true;

    [Description("asks for a phone number once a login; the code to type appears at this console")]
    public bool PhoneBinding { get; set; }

    [Description("asks for the birthday, and lets nobody in who is under 12")]
    public bool AgeLimit { get; set; }

    [Description("matches a day for players under 18, so everybody is asked for the birthday; 0 is any number")]
    public uint DailyMatches { get; set; }

    [Description("asks for personal details, if the game's host.txt names the publisher's service")]
    public bool InfoForm { get; set; }

    [Description("asks who wins a match to rate the game, once a season, if its settings.yaml has a RatingUrl")]
    public bool RatingRequest { get; set; }

    [Description("a code that players can copy from their profile, to invite others; empty shows none")]
    public string InviteCode { get; set; } = "";

    [Description("games of any other version are asked to update to this one; empty asks nobody")]
    public string NewestVersion { get; set; } = "";

    [Description("lets no other version in")]
    public bool ForceUpdate { get; set; }

    [Description("the page that a game opens if it finds no package of the newest version here")]
    public string UpdatePage { get; set; } = "";

    /// <summary>
    /// Tests for equality, not order: with 1.2 as the newest version, 1.3 is as outdated as 1.1.
    /// </summary>
    public bool IsOutdated(string version) => NewestVersion != "" && version != NewestVersion;
}

/// <summary>
/// Carries no values, so a receiver has to read the settings record for the new state.
/// </summary>
public sealed record SettingsChanged;
