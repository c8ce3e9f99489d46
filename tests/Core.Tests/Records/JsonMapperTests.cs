/*
 * Checks the exact JSON that JsonMapper writes and how it treats odd input. Settings is the main
 * sample: besides stored fields it has Fixed, ById, Changed, Cache and Property, which are left
 * out. Broken text throws, while a single bad member is logged and keeps its old value. The last
 * tests cover the dictionary form and tagged text values.
 */
using System.Text.Json;

namespace Vexmoor.Core.Tests;

public class JsonMapperTests
{
    [Fact]
    public void WritesStoredFieldsOnlyAndTheBaseFirst()
    {
        const string Expected = """
            {"Id":1,"Name":"é\"","Kind":4,"Tint":{"r":1,"g":0.1,"b":0,"a":1},
            "At":{"x":1,"y":2},"Limit":{"Min":1,"Max":9},"Items":[{"Id":1}]}
            """;
        var settings = new Settings { Name = "é\"", Kind = ShapeType.Sector, Tint = new(1, 0.1f, 0), At = new(1, 2), Items = [new()] };
        // The line breaks in the constant are only for reading; the written JSON is one line.
        Assert.Equal(Expected.ReplaceLineEndings(""), JsonMapper.ToJson(settings));
    }

    [Fact]
    public void OverwritingKeepsWhatTheTextLeavesOutAndReplacesLists()
    {
        var settings = new Settings { Name = "old", Items = [new() { Id = 5 }, new()] };
        // The leading byte order mark is skipped, name does not match Name because of its case,
        // and 7.0 is taken as the int 7. Limit keeps its Min of 1, but Items is built anew, so its
        // entry has the default Id 1 and not the old 5.
        JsonMapper.FromJsonOverwrite("\uFEFF" + """{"name":"x","Cache":3,"Other":[1],"Limit":{"Max":4},"Items":[{}],"Id":7.0}""", settings);

        Assert.Equal(("old", 7, 0, new IntRange(1, 4)), (settings.Name, settings.Id, settings.Cache, settings.Limit));
        Assert.Equal(1, Assert.Single(settings.Items).Id);
    }

    /// <summary>
    /// The first text breaks off after a good Name, so the text has to be parsed as a whole before
    /// a field is set.
    /// </summary>
    [Theory]
    [InlineData("""{"Name":"new",""")]
    [InlineData("42")]
    public void InvalidTextChangesNothing(string json)
    {
        var settings = new Settings();
        Assert.ThrowsAny<JsonException>(() => JsonMapper.FromJsonOverwrite(json, settings));
        Assert.Null(settings.Name);
    }

    [Theory]
    [InlineData("\"Id\":\"7\"")]
    [InlineData("\"Id\":3000000000")]
    [InlineData("\"Id\":1e99")]
    [InlineData("\"Id\":null")]
    [InlineData("\"Id\":{}")]
    [InlineData("\"Name\":\"\\ud800\"")]
    [InlineData("\"Items\":[true]")]
    public void AMemberOfTheWrongKindIsLoggedAndPassedOver(string member)
    {
        using var log = new LogCapture();
        // Kind comes after the bad member to show that reading goes on.
        Settings settings = JsonMapper.FromJson<Settings>($$"""{{{member}},"Kind":2}""")!;

        Assert.Equal((1, ShapeType.Annulus), (settings.Id, settings.Kind));
        Assert.Single(log.Entries);
    }

    [Fact]
    public void EmptyTextsAndArraysAtTheTop()
    {
        Assert.Null(JsonMapper.FromJson<Settings>(" "));
        // An array at the top fills Items, the list field of Settings.
        Assert.Equal(2, JsonMapper.FromJson<Settings>("[{},{}]")?.Items.Count);
        Assert.Equal([ulong.MaxValue], JsonMapper.FromJson<ulong[]>(JsonMapper.ToJson(new[] { ulong.MaxValue }))!);
        Assert.Equal([float.NaN], JsonMapper.FromJson<List<float>>(JsonMapper.ToJson(new[] { float.NaN })));
    }

    [Fact]
    public void DictionariesTravelAsTwoLists()
    {
        string json = JsonMapper.ToJson(new SerializableDict<int, string> { [1] = "A", [2] = "B" });
        Assert.Equal("""{"_keys":[1,2],"_values":["A","B"]}""", json);
        Assert.Equal("B", JsonMapper.FromJson<SerializableDict<int, string>>(json)?[2]);
    }

    /// <summary>
    /// The first letter is the tag. A text that cannot be read gives false and null, and null has
    /// no tagged form, so the way back gives null too.
    /// </summary>
    [Theory]
    [InlineData("G42", 42)]
    [InlineData("ATrue", true)]
    [InlineData("L1.5", 1.5)]
    [InlineData("Otext", "text")]
    [InlineData("B256", null)]
    [InlineData("P{}", null)]
    [InlineData("", null)]
    public void TaggedValuesNameTheirType(string text, object? expected)
    {
        Assert.Equal(expected is not null, DataTypeUtil.ToObjectWithTag(text, out object? value));
        Assert.Equal(expected, value);
        Assert.Equal(expected is null ? null : text, DataTypeUtil.ToStringWithTag(value));
    }

    public class Item
    {
        public int Id = 1;
    }

    public class Settings : Item
    {
        public readonly int Fixed = 2;
        public string? Name;
        public ShapeType Kind;
        public Color Tint;
        public Vector2 At;
        public IntRange Limit = new(1, 9);
        public List<Item> Items = [];
        public Dictionary<int, Item> ById = [];
        public Action? Changed;

        [NonSerialized]
        public int Cache;

        public int Property { get; set; }
    }
}
