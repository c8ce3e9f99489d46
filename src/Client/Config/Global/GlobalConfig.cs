namespace Vexmoor.Client;

/// <summary>The settings of the whole client that its makers choose: music, colours, chat limits, channels.</summary>
[AutoCreateSingleton]
[ResourceConfig("Config/global/GlobalConfig.bin", false)]
public sealed class GlobalConfig : ResMetaSingleton<GlobalConfig>
{
    private static readonly ChannelConfig DefaultChannel = new();

    public MemoryUnLoadConfig AndroidMemoryConfig = new();
    public MemoryUnLoadConfig IosMemoryConfig = new();
    public SkillDesc2Config SkillDesc2Config = new();
    public ChatMsgConfig ChatMsgCfg = new();
    public List<string> HallBgm = [];
    public List<string> BattleBgm = [];
    public List<string> MatchingBgm = [];

    /// <summary>Pieces index it with their quality; items go through <see cref="GetQualityColor"/>.</summary>
    public List<Color> QualityColors = [.. new Color[5]];

    /// <summary>The entries of the book's quality filter.</summary>
    public List<Color> QualityDropColors = [.. new Color[5]];

    public List<ChannelConfig> ChannelCfgs = [];
    public List<RoleVoiceAppendConfig> RoleVoiceApps = [];
    public bool UnlockPicBook = true;
    public int CustomUnlockLv = 2;

    /// <summary>Seconds by which each failed hall login lengthens the wait before the next.</summary>
    public int ReloginAddUp = 1;

    /// <summary>The name colour of an item, whose qualities count from 1.</summary>
    public Color GetQualityColor(int quality) =>
        QualityColors.Count == 0 ? Color.White : QualityColors[Math.Clamp(quality, 1, QualityColors.Count) - 1];

    public ETeamCampColor GetTeamCampColor(uint campId) => (ETeamCampColor)campId;

    /// <summary>The record of the download channel, else of the build channel, else the first, else the defaults.</summary>
    public ChannelConfig GetChannelConfig() =>
        FindChannel(AppUtil.GetDownloadChannelId()) ?? FindChannel(AppUtil.GetBuildChannelId())
            ?? ChannelCfgs.FirstOrDefault(DefaultChannel);

    public string GetRoleVoiceNameAppend(SystemLanguage language) => RoleVoiceApps.Find(entry => entry.language == language)?.App ?? "";

    /// <summary>Tells the audio manager which suffix the voice files of each language have.</summary>
    public void UpdateRoleVoiceNameAppend()
    {
        Dictionary<SystemLanguage, string> suffixes = [];
        foreach (RoleVoiceAppendConfig entry in RoleVoiceApps)
        {
            suffixes[entry.language] = entry.App;
        }

        AudioManager.Instance.SetLanguageNameAppend(suffixes);
    }

    private ChannelConfig? FindChannel(string id) => ChannelCfgs.Find(channel => channel.ChannelId == id);
}

public enum ETeamCampColor
{
    Green = 1,
    Yellow,
    Blue,
    Red,
}

/// <summary>Text keys of words that long skill descriptions replace by the text of the same key with "Replace" appended.</summary>
public sealed class SkillDesc2Config
{
    public List<string> Config = [];
}

/// <summary>The suffix of the voice files recorded in one language.</summary>
public sealed class RoleVoiceAppendConfig
{
    public SystemLanguage language;
    public string App = "";
}
