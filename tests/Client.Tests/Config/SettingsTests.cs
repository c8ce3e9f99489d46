/*
 * Checks that a player's settings outlast a restart and that GlobalConfig lays downloaded JSON
 * over the packaged settings. Most tests call DownloadSettings and then read Config; where the
 * start of the services has to cope with the new settings, they stop and start them in between.
 * Damaged JSON must leave the packaged values in force, and nulls or missing entries must still
 * give usable objects. The last tests cover word replacement, model names and the choice of
 * voices.
 */
namespace Vexmoor.Client.Tests;

public class SettingsTests : ConfigTest
{
    /// <summary>
    /// Fetched anew on each use, since a restart in the middle of a test may replace the instance.
    /// </summary>
    private static GlobalConfig Config => GlobalConfig.Instance;

    [Fact]
    public void PreferencesSurviveARestartAndReachTheSound()
    {
        GameSettings settings = GameSettings.Instance;
        bool? told = null;
        settings.PrivateChatChangeCallback += value => told = value;
        settings.BgmOn = false;
        settings.AudioVolume = 0.25f;
        settings.ShieldPrivate = false;

        GameServices.Stop();
        // Between stop and start, so that the new services can only find what was stored.
        Preferences.Reload();
        GameServices.Start();
        GameSettings.Instance.ApplySettings();

        Assert.Equal((false, true, 0.25f),
            (AudioManager.Instance.BgmEnable, AudioManager.Instance.AudioEnable, AudioManager.Instance.SoundVolume));
        // The default of -1 tells a stored 0 from a key that was never written.
        Assert.Equal((false, 0), (told, Preferences.GetInt("PrivateChatOn", -1)));
    }

    /// <summary>
    /// The setter takes a share from 0 to 1 and clamps it, while the getter returns up to 100. A
    /// value that was read must therefore not be written back: 50 would be clamped to 1 and read as
    /// 100.
    /// </summary>
    [Theory]
    [InlineData(0.5f, 50f)]
    [InlineData(1.5f, 100f)]
    [InlineData(-0.05f, 0f)]
    public void TheNotchIsWrittenAsAShareAndReadAsAnInset(float slider, float inset)
    {
        GameSettings.Instance.BattleNotchAdjust = slider;

        Assert.Equal(inset, GameSettings.Instance.BattleNotchAdjust);
    }

    [Fact]
    public void AnUpdateChangesOnlyWhatItNames()
    {
        // Copied before the update, so that the later comparison is not of a list with itself.
        string[] music = [.. Config.HallBgm];

        DownloadSettings("""{"ReloginAddUp": 3}""");

        Assert.Equal(3, Config.ReloginAddUp);
        Assert.Equal(music, Config.HallBgm);
        Assert.All(music, clip => Assert.NotNull(AudioManager.Instance.GetAudioClip(clip)));
        // Qualities 0 and 1 both give the first colour, and 9 is held at index 4.
        Assert.Equal([0, 0, 4], new[] { 0, 1, 9 }.Select(quality => Config.QualityColors.IndexOf(Config.GetQualityColor(quality))));
    }

    /// <summary>
    /// Cut short, followed by other text, holding half a surrogate pair, or empty: each counts as
    /// damage to the whole file, and nothing of it is used.
    /// </summary>
    [Theory]
    [InlineData("""{"HallBgm": [""")]
    [InlineData("""{"HallBgm": []} rest of a longer file""")]
    [InlineData("""{"HallBgm": ["\ud800"]}""")]
    [InlineData("")]
    public void DamagedSettingsGiveWayToThePackagedOnes(string json)
    {
        DownloadSettings(json);

        Assert.Equal(2, Config.HallBgm.Count);
        Assert.Contains("GlobalConfig.bin", Assert.Single(Errors));
    }

    /// <summary>
    /// The id is compared with its case, so "PLD" is no match and the first channel stands in. An
    /// empty list gives a default channel, and payment is open wherever the JSON does not mention
    /// it.
    /// </summary>
    [Theory]
    [InlineData("""[{"ChannelId": "x", "QrCodeUrl": "first"}, {"ChannelId": "pld", "QrCodeUrl": "ours"}]""", "ours")]
    [InlineData("""[{"ChannelId": "x", "QrCodeUrl": "first"}, {"ChannelId": "PLD"}]""", "first")]
    [InlineData("[]", "")]
    public void ThereIsAlwaysAChannel(string channels, string expected)
    {
        DownloadSettings($$"""{"ChannelCfgs": {{channels}}}""");

        Assert.Equal((expected, true), (Config.GetChannelConfig().QrCodeUrl, Config.GetChannelConfig().PayOpen));
    }

    [Theory]
    [InlineData("""{"ChannelCfgs": null}""")]
    [InlineData("""{"ChannelCfgs": [null]}""")]
    [InlineData("""{"RoleVoiceApps": null}""")]
    [InlineData("""{"SkillDesc2Config": {"Config": null}}""")]
    [InlineData("""{"SkillDesc2Config": null}""")]
    public void NullsInDownloadedSettingsStopNoStart(string json)
    {
        DownloadSettings(json);

        // The start reads these settings too, so a null must not break it.
        GameServices.Stop();
        GameServices.Start();
        Config.UpdateRoleVoiceNameAppend();

        Assert.NotNull(Config.GetChannelConfig());
        Assert.NotNull(Config.SkillDesc2Config.Config);
    }

    [Fact]
    public void TheChannelsLanguagesReplaceTheHosts()
    {
        DownloadSettings("""{"ChannelCfgs": [{"ChannelId": "pld", "SupportLanguages": "Chinese"}]}""");

        GameServices.Stop();
        GameServices.Start();

        Assert.Equal(("取消", 1), (Localization.GetText("Common_Cancel"), Localization.Instance.GetSupportLanguages().Count));
    }

    [Fact]
    public void ReplacedWordsFollowOneAnother()
    {
        static LanguageData Text(string key, string text) => new() { Key = key, Languages = { text } };
        Download(new LanguageInfo
        {
            Datas = { Text("Language_Info", "English"), Text("A", "hit"), Text("AReplace", "blow"), Text("B", "low"),
                Text("BReplace", "ang") },
        });
        DownloadSettings("""{"SkillDesc2Config": {"Config": ["A", "", "Missing", "B"]}}""");

        // Each replacement works on the result of the one before: "hit" becomes "blow", then the
        // "low" inside it becomes "ang", which leaves "bang". The empty and the missing key are
        // passed over.
        Assert.Equal("one bang", BattleServices.Texts.ReplaceSkillDesc2("one hit"));
    }

    /// <summary>
    /// The level is one digit after a small s or c. A capital C, two digits as in "c10" or a bare
    /// "c2" give 0.
    /// </summary>
    [Theory]
    [InlineData("h001s2_x", 2)]
    [InlineData("h7_c3_t1", 3)]
    [InlineData("h7_C3_c10", 0)]
    [InlineData("c2", 0)]
    [InlineData("", 0)]
    public void AModelsNameHoldsItsLevel(string name, int level) => Assert.Equal(level, ActorConfigData.GetLvlByModelName(name));

    /// <summary>
    /// The number is taken modulo the sum of weights: with 1 and 3, 0 picks voice 0, 1 to 3 pick
    /// voice 1, and 4 wraps round to voice 0. If all weights are 0, the voices take equal turns.
    /// Voice 0 lacks English, so "eng" leaves weights 0 and 2, and voice 2 is chosen each time.
    /// </summary>
    [Theory]
    [InlineData(new[] { 1, 3 }, "", "01110")]
    [InlineData(new[] { 0, 0, 0 }, "", "01201")]
    [InlineData(new[] { 9, 0, 2 }, "eng", "22222")]
    [InlineData(new[] { 1, 1 }, "fr", "")]
    public void VoicesAreChosenByWeightAmongThoseOfTheLanguage(int[] weights, string suffix, string expected)
    {
        List<ActorVoiceCfg> voices =
            [.. weights.Select((weight, i) => new ActorVoiceCfg { Audio = $"{i}", Weight = weight, Support_en = i > 0 })];

        Assert.Equal(expected, string.Concat(Enumerable.Range(0, 5).Select(random => ActorConfigData.ChooseVoice(voices, suffix, random))));
    }

    [Fact]
    public void AVoiceExistsUnderTheSuffixOfEnglish()
    {
        Config.UpdateRoleVoiceNameAppend();

        AudioManager audio = AudioManager.Instance;
        Assert.NotNull(audio.GetAudioClip($"Sound/Voice:fox-hello_{audio.GetCurrentLanguageAudioFileAppend()}"));
    }
}
