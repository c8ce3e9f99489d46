/*
 * Checks how texts are parsed, looked up and switched between languages. Most lookup tests write
 * an English file into the download folder and call NotifyResUpdate, since the texts already
 * loaded would answer otherwise. Lookup asks a registered extension first, then the configured
 * tables, then the language file, and the tests put different texts into these layers to see which
 * one answers.
 */
using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client.Tests;

public sealed class LocalizationTests : DownloadTest
{
    private const string EnglishFile = "Config/Localization/English.bin";

    /// <summary>
    /// A line is split in two at "=", ignoring empty parts: "k==v=" gives k and "v=", and "=k=v"
    /// gives k and v. A comment or a line without two parts is kept whole under an empty key.
    /// Spaces and tabs are trimmed, a no-break space is not, and a repeated key gives two entries.
    /// </summary>
    [Theory]
    [InlineData("\t k = a\\nb\t\r\n\r\nk==v=", "k:a\nb|k:v=")]
    [InlineData("//a=b\nk=\n=text\n=k=v", "://a=b|:k=|:=text|k:v")]
    [InlineData("k=\u00A0d\u00A0", "k:\u00A0d\u00A0")]
    public void LinesBecomeEntries(string file, string expected)
    {
        List<KeyValuePair<string, string>> entries = [];
        new ByteReader(Utf8(file)).ReadKeyValueList(entries);
        Assert.Equal(expected, string.Join('|', entries.Select(entry => $"{entry.Key}:{entry.Value}")));
    }

    [Theory]
    [InlineData("one|QQ==", "xAy")]
    [InlineData("two|QQ==", "x{1}y")]
    [InlineData("one|not base64", "x{0}y")]
    [InlineData("|odd", "whole")]
    [InlineData("missing", "")]
    public void AnUpdatedFileAnswersKeysWithArguments(string key, string expected)
    {
        Download(EnglishFile, Scramble.Running(Utf8("one=x{0}y\ntwo=x{1}y\n|odd=whole")));
        ResUtility.NotifyResUpdate();
        // The part after the bar is a Base64 argument: QQ== is "A" and fills {0}. With no argument
        // for {1}, or one that does not decode, the placeholder stays. A key that exists whole,
        // such as "|odd", is found before it is split.
        Assert.Equal(expected, Localization.GetText(key));
    }

    [Fact]
    public void TextsNameWhatThePlayerUses()
    {
        // In brackets the first word is for the mouse and the second for touch; a bar outside
        // brackets is ordinary text.
        Download(EnglishFile, Scramble.Running(Utf8("one=[Click|Tap] it, or [hold|press] it|two")));
        ResUtility.NotifyResUpdate();
        UISystem.CreateInstance();
        Assert.Equal("Click it, or hold it|two", Localization.GetText("one"));

        const int Finger = 0;
        Input.Post(InputEvent.Press(default, Finger));
        Frames(2);
        Assert.Equal("Tap it, or press it|two", Localization.GetText("one"));

        Input.Post(InputEvent.Release(default, Finger));
        Frames(2);
        // A press without a finger number comes from the mouse and switches the words back.
        Input.Post(InputEvent.Press(default));
        Frames(2);
        Assert.Equal("Click it, or hold it|two", Localization.GetText("one"));
    }

    [Theory]
    [InlineData("Common_Ok", true, "OK")]
    [InlineData("Common_Ok", false, "Common_Ok")]
    [InlineData("missing", true, "missing")]
    public void ADisplayNameMayBeATextKey(string name, bool localized, string expected)
    {
        Localization.CreateInstance();
        Assert.Equal(expected, new ShowNameAttribute(name, localized).GetName());
    }

    [Fact]
    public void TheServerComesBeforeTheTablesAndAnEmptyCellBeforeTheFile()
    {
        Localization.Instance.InitCfgTxtDic(new Dictionary<string, List<string>>
        {
            ["Language_Info"] = ["Chinese", "English"],
            ["Common_Yes"] = ["-", "a\\nb"],
            ["Common_No"] = ["-", ""],
            ["Common_Ok"] = ["-"],
        });
        // An empty cell is an answer and gives an empty text. Common_Ok has no second cell, so the
        // language file answers.
        Assert.Equal(["a\nb", "", "OK"], new[] { "Common_Yes", "Common_No", "Common_Ok" }.Select(key => Localization.GetText(key)));
        Localization.Instance.RegisterExtLocalization(new Echo());
        Assert.Equal("English Common_Yes", Localization.GetText("Common_Yes"));
    }

    [Fact]
    public void ASwitchReachesBoundTextsAndOutlastsTheRun()
    {
        Text label = SceneObject.CreateRect("Label").AddComponent<Text>();
        label.Key = "Common_Cancel";
        // A refused language must leave the label usable for the switch that follows.
        Assert.False(Localization.Instance.SetLanguage(SystemLanguage.Korean));
        Assert.True(Localization.Instance.SetLanguage(SystemLanguage.ChineseSimplified));
        Assert.Equal("取消", label.Value);
        GameServices.Stop();
        // Reads the stored preferences again, so the language below comes from what was saved and
        // not from memory.
        Preferences.Reload();
        GameServices.Start();
        Assert.Equal("zh_CN", Localization.Instance.CurrentLanguageSimple);
    }

    [Theory]
    [InlineData(" english , Japanese,", "English")]
    [InlineData("korean", "Korean")]
    [InlineData("korean,japanese", "Japanese")]
    [InlineData("elvish", "English")]
    [InlineData("", "French")]
    public void ALanguageThatIsNotOfferedFallsBackToOneThatIs(string offered, string expected)
    {
        // The instance has to go first, because the language is chosen when the next one is
        // created from the host's offer and the saved preference.
        Localization.DestroyInstance();
        File.WriteAllText(Path.Combine(Home, DesktopHost.FileName), "getSupportLanguages = " + offered);
        AppUtil.Host = null;
        Preferences.SetInt("_use_language__", (int)SystemLanguage.French);
        // French is saved, but an empty offer is the only case that keeps it, as it restricts
        // nothing. Names are matched without regard to case or surrounding spaces. Japanese wins
        // over Korean although it is listed second, and an offer with no known name gives English.
        Assert.Equal(expected, Localization.Instance.CurrentLanguage);
        AcceptErrors("Config/Localization/");
    }

    [Fact]
    public void ADamagedLanguageFileIsSetAsideForThePackagedOne()
    {
        string path = Download(EnglishFile, new byte[300]);
        ResUtility.NotifyResUpdate();
        // The damaged file no longer exists under its name, so it cannot be read again at the next
        // load.
        Assert.Equal(("Cancel", false), (Localization.GetText("Common_Cancel"), File.Exists(path)));
        Assert.Contains(path, Assert.Single(Errors));
    }

    private sealed class Echo : ILocalizationExt
    {
        /// <summary>
        /// The text is never null, so this answers every key and hides all other sources.
        /// </summary>
        public bool GetText(string language, string key, [NotNullWhen(true)] out string? text) => (text = $"{language} {key}") != null;
    }
}
