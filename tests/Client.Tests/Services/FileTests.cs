/*
 * Checks how files are read, listed, packed and decoded, mostly with names or bytes that are
 * wrong. The reading tests put files into the download folder and compare what the readers return
 * and log; the archive and picture tests build their input in memory with Archive and Tga, so that
 * one property at a time can be made false. Refused input must give null, false, zero or
 * InvalidDataException, depending on the method called.
 */
using System.IO.Compression;

namespace Vexmoor.Client.Tests;

public sealed class FileTests : DownloadTest
{
    [Theory]
    [InlineData("../secret.bin")]
    [InlineData("a/../../secret.bin")]
    [InlineData("..\\secret.bin")]
    [InlineData("../GameData2/secret.bin")]
    [InlineData("{home}/secret.bin")]
    [InlineData("{home}/GameData2/secret.bin")]
    [InlineData("{home}/GameData/a\0.bin")]
    [InlineData("{home}/GameData/../secret.bin")]
    public void ANameFromOutsideNeverLeavesTheDownloadFolder(string name)
    {
        // Both targets really exist outside the folder, so a null below means a refusal and not a
        // missing file. GameData2 begins with the name of the download folder, which would fool a
        // plain comparison of prefixes.
        Download("../secret.bin", [1]);
        Download("../GameData2/secret.bin", [1]);
        Assert.Null(ResUtility.ReadAssestBytes(name.Replace("{home}", Home)));
        Assert.Null(ResUtility.ReadAssestBytesExt(name.Replace("{home}", Home)));
        Assert.NotEmpty(Errors);
    }

    [Fact]
    public void ADamagedPackagedTextIsLoggedAndEmpty()
    {
        const string NoText = "Config/Localization/Chinese.bin";
        // Both reads give an empty text, but just the first may log: the optional file stays out
        // of the single error.
        Assert.Equal("", ResUtility.ReadAssetText(NoText) + ResUtility.ReadAssetText("Config/restxt/optional"));
        Assert.Contains(NoText, Assert.Single(Errors));
    }

    [Fact]
    public void TheDownloadComesFirstAndOnlyItIsScrambled()
    {
        Assert.Contains("\n", ResUtility.ReadAssetText("Config/restxt/badword.txt"));
        // The file is stored as .bin and asked for as .txt, so the reader has to map the extension
        // before it looks in the download folder.
        string path = Download("Config/restxt/badword.bin", Utf8("new"));
        Assert.Equal("new", ResUtility.ReadAssetText("Config/restxt/badword.txt"));
        Assert.Equal(Utf8("new"), ResUtility.ReadAssestBytesExt(path));
        // Here the byte at index i is XORed with i: 'n' stays as it is, 'e' becomes 'e' ^ 1 and
        // 'w' becomes 'w' ^ 2.
        Assert.Equal([(byte)'n', 'e' ^ 1, 'w' ^ 2], File.ReadAllBytes(path));
    }

    [Fact]
    public void TheFileListDescribesWhatAnExtractionWouldWrite()
    {
        // A line has the form name|digest|length.
        string[][] lines = [.. Utility.ReadStreamingAssetsText(ResUtility.FilesName).TrimEnd().Split('\n').Select(line => line.Split('|'))];
        foreach (string name in (string[])["Config/Localization/Chinese.bin", ABPlatform.GetBaseRelativePath() + ABPlatform.ManifestName])
        {
            // Digest and length are taken from the written copy, so for a .bin file the list must
            // hold the digest of the scrambled bytes, while the manifest is listed by its plain
            // ones.
            string copy = Download(name, Utility.ReadStreamingAssetsBytes(name)!,
                scrambled: name.EndsWith(".bin", StringComparison.Ordinal));
            Assert.Contains([name, ResUtility.md5file(copy), $"{new FileInfo(copy).Length}"], lines);
        }
    }

    [Fact]
    public void AnArchiveComesBackOnlyWithItsPassword()
    {
        SafeFile.Write(Home + "/in/deep/a.txt", Utf8("text"));
        SafeFile.Write(Home + "/in/a.meta", [1]);
        string error = "";
        Assert.True(Utility.ZipDirectory(Home + "/in", Home + "/x.zip", Home + "/in", "", "word"));
        // Without the password the same archive must fail, which shows that the success below
        // depends on it.
        Assert.False(Utility.UPZipFile(Home + "/x.zip", Home + "/out", ref error));
        Assert.True(Utility.UPZipFile(Home + "/x.zip", Home + "/out", "word", ref error));
        // The .meta file is left out of the result, and a.txt comes back with the extension .bin.
        Assert.Equal([Home + "/out/in/deep/a.bin"], Directory.GetFiles(Home + "/out", "*", SearchOption.AllDirectories));
        Assert.Equal("text", File.ReadAllText(Home + "/out/in/deep/a.bin"));
    }

    [Theory]
    [InlineData("../bad.bin")]
    [InlineData("a\\..\\..\\bad.bin")]
    [InlineData("{home}/bad.bin")]
    [InlineData("../bad/")]
    public void AnArchiveWithAnEntryThatLeavesTheFolderWritesNothing(string name)
    {
        // The good entry comes first: an extraction that checked names one by one while writing
        // would already have created the out folder, which must not exist afterwards.
        File.WriteAllBytes(Home + "/x.zip", Archive("good.bin", name.Replace("{home}", Home)));
        string error = "";
        Assert.False(Utility.UPZipFile(Home + "/x.zip", Home + "/out", ref error));
        Assert.Contains("bad", error);
        Assert.Empty(Directory.GetFileSystemEntries(Home, "bad*").Concat(Directory.GetDirectories(Home, "out")));
        AcceptErrors("leads out");
    }

    [Fact]
    public void AnArchiveDamagedAnywhereGivesTheRightBytesOrNothing()
    {
        byte[] whole = Archive("./", "deep/", "one.bin", "deep/two.bin");
        int refused = 0;
        // Damages one byte per round and unpacks into a folder of its own, so that files from an
        // earlier round cannot be mistaken for new ones.
        for (int i = 0; i < whole.Length; i++)
        {
            File.WriteAllBytes(Home + "/x.zip", WithFlippedBit(whole, i));
            (string folder, string error) = ($"{Home}/{i}", "");
            bool isDone = Utility.UPZipFile(Home + "/x.zip", folder, ref error);
            refused += isDone ? 0 : 1;
            string[] files = Directory.Exists(folder) ? Directory.GetFiles(folder, "*.bin", SearchOption.AllDirectories) : [];
            // A file may exist only after a reported success and with the right content; a refused
            // archive must leave no .bin file behind.
            Assert.All(files, file => Assert.Equal((true, "content"), (isDone, File.ReadAllText(file))));
        }

        // Some flips must be noticed and some must do no harm, so neither refusing nor accepting
        // everything passes.
        Assert.InRange(refused, 1, whole.Length - 1);
        // A flip can turn a name into one that leaves the folder: "./" becomes ".." when the
        // lowest bit of its slash changes.
        AcceptErrors("leads out");
    }

    [Fact]
    public void BytesSurviveCompressionAndEncryptionAndFaultsAreReported()
    {
        // The plain text is exactly 16 bytes, so it can also serve as the key, and padding adds a
        // whole block: 16 bytes become 32.
        byte[] plain = Utf8("sixteen bytes ok"), packed = Utility.ZlibCompress(plain, 0, 16), cipher = new byte[32], back = new byte[16];
        Assert.Equal(plain, Utility.ZlibDecompress(packed, 0, packed.Length));
        // Three bytes are missing at the end; a shortened stream must throw and not return a
        // partial result.
        Assert.Throws<InvalidDataException>(() => Utility.ZlibDecompress(packed, 0, packed.Length - 3));
        Assert.Equal((32, 16), (Aes.Encrypt(plain, plain, cipher), Aes.Decrypt(plain, cipher, back)));
        Assert.Equal(plain, back);
        // A key of 32 bytes, and an output of 16 bytes where 32 are needed, both give 0 instead of
        // an exception.
        Assert.Equal((0, 0), (Aes.Encrypt(cipher, plain, cipher), Aes.Encrypt(plain, plain, back)));
    }

    [Theory]
    [InlineData(2, 0x00, "0000FF 00FF00 00FF00 00FF00", 0, 0)]
    [InlineData(2, 0x20, "0000FF 00FF00 00FF00 00FF00", 0, 1)]
    [InlineData(10, 0x10, "00 0000FF 82 00FF00", 1, 0)]
    public void ATgaPictureComesOutUpright(byte type, byte descriptor, string pixels, int redX, int redY)
    {
        // Pixels are stored as blue, green, red, so 0000FF is red. It is the first pixel in the
        // data: descriptor 0x00 starts at the bottom left, 0x20 at the top left and 0x10 at the
        // bottom right. In the packed case, 00 introduces one literal pixel and 82 a run of three.
        Texture2D texture = TextureUtility.LoadTexture(Tga(type, side: 2, descriptor, pixels), ".TGA");
        Assert.Equal((new Color(1, 0, 0), new Color(0, 1, 0)), (texture.GetPixel(redX, redY), texture.GetPixel(1 - redX, 1 - redY)));
    }

    /// <summary>
    /// A side of 2 needs four pixels. The cases give one pixel unpacked, a run of five (84), and a
    /// literal packet of four (03) with data for one; the large sides promise far more pixels than
    /// the few bytes could fill.
    /// </summary>
    [Theory]
    [InlineData(2, 2, "0000FF")]
    [InlineData(10, 2, "84 0000FF")]
    [InlineData(10, 2, "03 0000FF")]
    [InlineData(10, 8000, "FF 0000FF")]
    [InlineData(1, 65535, "00")]
    public void ATgaPictureThatLiesAboutItsSizeIsRefused(byte type, ushort side, string pixels) =>
        Assert.Throws<InvalidDataException>(() => TGALoader.LoadFromData(Tga(type, side, 0, pixels)));

    private static byte[] Archive(params string[] names)
    {
        var bytes = new MemoryStream();
        // The archive must be disposed before the bytes are taken, because its central directory
        // is written at that point.
        using (var archive = new ZipArchive(bytes, ZipArchiveMode.Create))
        {
            foreach (string name in names)
            {
                using Stream data = archive.CreateEntry(name, CompressionLevel.NoCompression).Open();
                data.Write(name.EndsWith('/') ? [] : "content"u8);
            }
        }

        return bytes.ToArray();
    }

    /// <summary>
    /// Builds the 18-byte header, with width and height both set to side and 24 bits per pixel. The
    /// leading 1 announces one identification byte, 0xEE, which a loader has to skip before the
    /// pixels.
    /// </summary>
    private static byte[] Tga(byte type, ushort side, byte descriptor, string pixels) =>
    [
        1, 0, type, .. new byte[9], .. BitConverter.GetBytes(side), .. BitConverter.GetBytes(side), 24, descriptor, 0xEE,
        .. Convert.FromHexString(pixels.Replace(" ", "")),
    ];
}
