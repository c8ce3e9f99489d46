/*
 * Checks asset bundles, packed number blocks, asset lookup and saved preferences, mostly by giving
 * them damaged or missing data. Each test gets its own temporary folder, a log capture and the
 * bytes of a two-entry bundle; Open writes such bytes to a file there and opens it. Damage has to
 * end in null, a default value or InvalidDataException, and not in some other error.
 */
namespace Vexmoor.Engine.Tests;

public sealed class StorageTests : IDisposable
{
    private readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    private readonly LogCapture _log = new();
    /// <summary>
    /// Byte 49 is the character 1, the text expected below. The second entry names Probe, a type
    /// that is no asset, so loading it must give null.
    /// </summary>
    private readonly byte[] _bundle = BundleFormat.Write([new("UI/One", "TextAsset", [49]), new("Two", "Probe", [50])]);

    public void Dispose()
    {
        Preferences.Reload();
        _log.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    [Fact]
    public void ABundleSharesWhatItReadAndMakesNothingButAssets()
    {
        Bundle bundle = Open(_bundle)!;
        Asset? early = bundle.LoadAsync("ui/one").Result;

        // The names differ in case and one load is asynchronous, yet both must return the same
        // instance.
        Assert.Same(early, bundle.Load<TextAsset>("UI/One"));
        Assert.Equal("1", ((TextAsset)early!).Text);
        Assert.Null(bundle.Load("Two"));
        bundle.Close(destroyLoaded: true);
        Assert.False(early.IsAlive);
    }

    [Fact]
    public void ABundleCutOffAnywhereIsRefused()
    {
        // The loop tries the lengths from 0 up to one byte short of the whole; the full length is
        // left out because it is valid.
        for (int length = 0; length < _bundle.Length; length++)
        {
            Assert.Null(Open(_bundle[..length]));
        }
    }

    [Fact]
    public void ADamagedBlockIsRefusedOrGivesWrongValuesButNoOtherError()
    {
        int[] values = [1, 2, 3, 500, 1, 2, 3, 500];
        int[] unpacked = new int[values.Length];
        var block = PackedBlock.Of(values);
        block.Unpack<int>(unpacked);
        Assert.Equal(values, unpacked);
        // The target must have exactly the packed count of values: seven or nine places for eight
        // values are both refused.
        Assert.Throws<InvalidDataException>(() => block.Unpack<int>(new int[values.Length - 1]));
        Assert.Throws<InvalidDataException>(() => block.Unpack<int>(new int[values.Length + 1]));

        // One counter covers each byte position with each of its 256 values: the quotient is the
        // position, the low eight bits the value. 515, for example, sets byte 2 to 3.
        for (int damaged = 0; damaged < block.Bytes.Length * 256; damaged++)
        {
            // A fresh copy each round keeps the damage to a single byte. Wrong numbers are
            // accepted, but an exception other than InvalidDataException escapes the catch and
            // fails the test.
            byte[] bytes = [.. block.Bytes];
            bytes[damaged / 256] = (byte)damaged;
            try
            {
                (block with { Bytes = bytes }).Unpack<int>(unpacked);
            }
            catch (InvalidDataException)
            {
            }
        }
    }

    [Fact]
    public void AMissingAssetIsNoneAndLoggedOnce()
    {
        // The first load gives null, so ?? runs the second as well; two misses must leave one log
        // entry.
        Assert.Null(Assets.Load<TextAsset>("no/such/thing") ?? Assets.Load<TextAsset>("no/such/thing"));
        Assert.Contains("no/such/thing", Assert.Single(_log.Entries).Text);
    }

    [Fact]
    public void PreferencesSurviveARestartAndADamagedFileIsSetAside()
    {
        Folders.Persistent = _folder;
        Preferences.Reload();
        Preferences.SetInt("level", 2);
        Preferences.SetFloat("volume", 0.3f);
        Preferences.SetString("name", "雾");
        // Reload plays the part of a restart: the values checked next have to come from the file.
        // Asking for the text "name" as a number gives the passed default, 9.
        Preferences.Reload();
        Assert.Equal((2, 0.3f, "雾", 9),
            (Preferences.GetInt("level"), Preferences.GetFloat("volume"), Preferences.GetString("name"), Preferences.GetInt("name", 9)));

        // The JSON breaks off after the key, so level falls back to the default 1 instead of the
        // earlier 2, and the broken file is kept under a new name.
        File.WriteAllText(Path.Combine(_folder, "preferences.json"), "{\"level\":");
        Preferences.Reload();
        Assert.Equal(1, Preferences.GetInt("level", 1));
        Assert.True(File.Exists(Path.Combine(_folder, "preferences.json.damaged")));
    }

    private Bundle? Open(byte[] bytes)
    {
        File.WriteAllBytes(Path.Combine(_folder, "a.bundle"), bytes);
        return Bundle.Open(Path.Combine(_folder, "a.bundle"));
    }
}
