/*
 * Plays the text server for ServerLocalizationManager, whose downloaded texts take the place of
 * the shipped ones. A test fills _texts through Put and calls Announce, which raises
 * DigestsArrived with an MD5 for each text. The manager then asks for keys through RequestTexts,
 * and TextsArrived answers within that same call. _requests records the keys of each request, and
 * _answered lets a test leave some out of the reply.
 */
using System.Security.Cryptography;
using Google.Protobuf;

namespace Vexmoor.Client.Tests;

public class ServerTextTests : ClientTest, ITextServer
{
    private readonly Dictionary<string, LanguageData> _texts = [];
    private readonly List<string[]> _requests = [];
    /// <summary>
    /// Picks the keys that get a reply, by default those asked for. A key it returns must be in
    /// _texts, or the look-up throws.
    /// </summary>
    private Func<string[], IEnumerable<string>> _answered = keys => keys;

    public ServerTextTests()
    {
        // The order of languages here decides which text of every other key is shown: English is
        // second, so Common_Yes reads "Aye".
        Put("Language_Info", "Chinese", "English");
        Put("Common_Yes", "好", "Aye");
        ServerLocalizationManager.CreateInstance().Server = this;
    }

    public event Action<CSRspGetLanguageData>? TextsArrived;

    public event Action<CSNtfLanguageMd5List>? DigestsArrived;

    void ITextServer.RequestTexts(CSReqGetLanguageData request)
    {
        _requests.Add([.. request.Kyes]);
        var texts = _answered(_requests[^1]).ToDictionary(key => key, key => _texts[key]);
        TextsArrived?.Invoke(new CSRspGetLanguageData { Datas = { texts } });
    }

    [Fact]
    public void TextsComeInBatchesAndReplaceTheShippedOnes()
    {
        for (int i = 0; i < 10; i++)
        {
            Put($"Key{i}", "", "");
        }

        Assert.Equal("Yes", Localization.GetText("Common_Yes"));

        Announce();

        // Ten new keys and the two from the constructor make 12, asked for three at a time.
        Assert.Equal([3, 3, 3, 3], _requests.Select(keys => keys.Length));
        Assert.Equal(("Aye", 0f), (Localization.GetText("Common_Yes"), ServerLocalizationManager.Instance.GetEstimateUpdateTime()));
    }

    [Fact]
    public void EveryAnnouncementMayAskAgain()
    {
        // Twelve rounds are more than the ten requests after which a single announcement gives up,
        // so the count must start afresh each time.
        for (int change = 0; change < 12; change++)
        {
            Put("Common_Yes", "好", $"Aye {change}");
            Announce();
        }

        Assert.Equal("Aye 11", Localization.GetText("Common_Yes"));
    }

    [Fact]
    public void AfterARestartOnlyChangedAndDamagedKeysAreAskedFor()
    {
        Put("a?b?c?", "", "slashes");
        Put("Damaged", "", "whole");
        Announce();
        ServerLocalizationManager.DestroyInstance();
        // The new manager knows only what lies in its files, and it needs the server set again.
        ServerLocalizationManager.CreateInstance().Server = this;
        File.WriteAllText($"{Home}/Pb/{ServerLocalizationManager.GetFileNameByKey("Damaged")}.dat", "junk");
        Put("Common_Yes", "好", "Yea");
        _requests.Clear();

        Announce();

        // Language_Info and the key with question marks are unchanged and intact on disk, so
        // neither is requested.
        Assert.Equal(["Common_Yes", "Damaged"], _requests.SelectMany(keys => keys));
        Assert.Equal(["Yea", "slashes", "whole"], new[] { "Common_Yes", "a?b?c?", "Damaged" }.Select(key => Localization.GetText(key)));
    }

    [Fact]
    public void NoKeyLeadsOutOfTheCacheOrStopsTheOthers()
    {
        string[] keys = ["../../escaped", "/rooted", "\uFFFD?\uFFFD", "nul\0", new string('k', 5000)];
        foreach (string key in keys)
        {
            Put(key, "", "kept");
        }

        Announce();

        Assert.All(keys, key => Assert.Equal("kept", Localization.GetText(key)));
        // One text gets no file but is shown all the same. A file written outside the Pb folder
        // would be missing from this count.
        Assert.Equal(_texts.Count - 1, Directory.GetFiles(Home + "/Pb", "*", SearchOption.AllDirectories).Length);
        AcceptErrors("a2tra2tr");
    }

    [Fact]
    public void ReorderedLanguagesAndDroppedKeysTakeEffect()
    {
        Put("Common_No", "不", "Nay");
        Announce();
        Assert.Equal("Aye", Localization.GetText("Common_Yes"));
        // Both the list and the texts change places, so English still reads "Aye". The dropped key
        // returns to its shipped "No".
        Put("Language_Info", "English", "Chinese");
        Put("Common_Yes", "Aye", "好");
        _texts.Remove("Common_No");

        Announce();

        Assert.Equal(("Aye", "No"), (Localization.GetText("Common_Yes"), Localization.GetText("Common_No")));
    }

    [Fact]
    public void AServerThatKeepsLeavingAKeyOutIsAskedTenTimes()
    {
        // Common_Yes is never sent, so after ten requests the shipped "Yes" stays and the estimate
        // does not fall to 0.
        _answered = _ => ["Language_Info"];

        Announce();

        Assert.Equal((10, "Yes"), (_requests.Count, Localization.GetText("Common_Yes")));
        Assert.Equal(0.2f, ServerLocalizationManager.Instance.GetEstimateUpdateTime());
    }

    private void Put(string key, params string[] texts) => _texts[key] = new LanguageData { Key = key, Languages = { texts } };

    private void Announce()
    {
        var digests = _texts.ToDictionary(text => text.Key, text => Convert.ToHexStringLower(MD5.HashData(text.Value.ToByteArray())));
        DigestsArrived?.Invoke(new CSNtfLanguageMd5List { List = { digests } });
        // Three seconds of game time, enough for all batches and repeated requests of these tests.
        Frames(30, 0.1);
    }
}
