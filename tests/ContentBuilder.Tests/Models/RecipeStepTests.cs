/*
 * Feeds faulty recipes to EffectsStep, ModelsStep and SoundStep and checks that the report names
 * the file, the line and the mistake. Each test writes a small source folder with the Write method
 * of its base class, places the faulty text on a known line, and leaves the run and the check to
 * AssertTold. The line numbers therefore depend on the line breaks in the templates: moving one
 * means changing the expected number.
 */
namespace Vexmoor.ContentBuilder.Tests;

public sealed class RecipeStepTests : SourceFolderTest
{
    /// <summary>
    /// The last two rows close the 'effects' object themselves and open a section of their own on
    /// the next line. The closing braces of the template then end that section.
    /// </summary>
    [Theory]
    [InlineData("\"spark\": {\"len\": \"1 s\"}", 4, "'len' is \"1 s\", but takes: number.")]
    [InlineData("\"spark\": {\"len\": 1},\n\"spark\": {\"len\": 2}", 5, "There already is a 'spark'")]
    [InlineData("},\n\"shapes\": {\"sign\": [{\"icon\": \"moth\"}]", 5, "Unknown icon 'moth'")]
    [InlineData("\"spark\": {\"len\": 1}},\n\"skills\": {\"glow\": {\"steps\": [{\"id\": \"sprak\"}]}", 5, "Did you mean 'spark'?")]
    public void AFaultIsToldWhereItsEffectStands(string effects, int line, string message)
    {
        Write("tokens.json", "{}");
        Write("models/recipes.json", "{}");
        Write("effects/effects.json", $"{{\n\"colors\": {{\"spark\": \"#ffffff\"}},\n\"effects\": {{\n{effects}\n}}}}");

        AssertTold(new EffectsStep(), $"effects.json({line})", message);
    }

    /// <summary>
    /// The first row repeats the id that the template gives to the figure before it. The others use
    /// a new id, so their one mistake is what gets told.
    /// </summary>
    [Theory]
    [InlineData("""{"id": "moth"}""", "There already is a figure 'moth'")]
    [InlineData("""{"id": "imp", "colours": {}}""", "Did you mean 'colors'?")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"onn": "head"}}}""", "Did you mean 'on'?")]
    [InlineData("""{"id": "imp", "colors": {"clothh": "red"}}""", "No shape here has the colour 'clothh'. Did you mean 'cloth'?")]
    [InlineData("""{"id": "imp", "hold": {"right": "sword"}}""", "Unknown field 'right'. Did you mean 'r'?")]
    [InlineData("""{"id": "imp", "nodes": {"e_haed": ["eyes", 0, 0, 0]}}""", "Did you mean 'e_head'?")]
    [InlineData("""{"id": "imp", "size": "2"}""", "In 'imp': 'size' is \"2\", but takes: number.")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"shapes": [{"ring": 0.4}]}}}""", "'ring' takes")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"shapes": [{"use": 3}]}}}""", "'use' is 3, but takes: name.")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"shapes": [{"use": "eye", "row": [2, 0.5]}]}}}""", "'row' takes")]
    public void AFaultIsToldWhereItsFigureStands(string figure, string message)
    {
        Write("models/scenery.json", "{}");
        Write("models/called.json", "[]");
        Write("models/recipes.json", $"{{\"monsters\": [\n{{\"id\": \"moth\"}},\n{figure}]}}");

        AssertTold(new ModelsStep(), "recipes.json(3)", message);
    }

    /// <summary>
    /// Several rows define a body or weapon they do not test, because 'imp' below names both.
    /// </summary>
    [Theory]
    [InlineData("""{"avatarz": []}""", "Did you mean 'avatars'?")]
    [InlineData("""{"stars": [{"sise": 1}]}""", "Did you mean 'size'?")]
    [InlineData("""{"materials": {"paint": {"glos": 1}}}""", "Did you mean 'gloss'?")]
    [InlineData("""{"light": {"sunPowr": 1}, "materials": {"paint": {}}}""", "Did you mean 'sunPower'?")]
    [InlineData("""{"bodies": {"robe": {"color": {"cloth": "red"}}}}""", "Did you mean 'colors'?")]
    [InlineData("""{"bodies": {"robe": {"colors": {"clothh": "red"}}}}""", "Did you mean 'cloth'?")]
    [InlineData("""{"bodies": {"robe": {"parts": {"head": {"onn": "eyes"}}}}, "weapons": {"sword": {}}}""", "Did you mean 'on'?")]
    [InlineData("""{"weapons": {"sword": {"atack": "bash"}}, "bodies": {"robe": {}}}""", "Did you mean 'attack'?")]
    [InlineData("""{"animations": {"walk": {"clips": {"run": {"parts": {"eyse.r": []}}}}}}""", "Did you mean 'eyes'?")]
    [InlineData("""{"animations": {"walk": {"clips": {"run": {"length": 1}}}}, "bodies": {"robe": {}}, "weapons": {"sword": {}}}""", "Did you mean 'len'?")]
    public void AFaultInWhatFiguresShareIsToldWhereItStands(string shared, string message)
    {
        Write("models/scenery.json", "{}");
        Write("models/called.json", "[]");
        Write("models/recipes.json", """
            {
            SHARED,
            "palette": {"red": "#ff0000"},
            "monsters": [
              {"id": "moth", "parts": {"eyes": {"shapes": [{"ball": 1, "c": "red"}]}}},
              {"id": "imp", "set": "walk", "body": "robe", "hold": {"r": "sword"}}
            ]
            }
            """.Replace("SHARED", shared[1..^1]));

        AssertTold(new ModelsStep(), "recipes.json(2)", message);
    }

    /// <summary>
    /// The last row holds two scenes on the same line, each like the other, to form a circle.
    /// </summary>
    [Theory]
    [InlineData("""{"id": "moor", "ligth": {}}""", "Did you mean 'light'?")]
    [InlineData("""{"id": "moor", "colors": {"clothh": "red"}}""", "Did you mean 'cloth'?")]
    [InlineData("""{"id": "moor", "palette": {"rde": "#00ff00"}}""", "Did you mean 'red'?")]
    [InlineData("""{"id": "moor", "layers": {"Sky": ["brid"]}}""", "Did you mean 'bird'?")]
    [InlineData("""{"id": "moor", "cameras": {"home": {"fvo": 20}}}""", "Did you mean 'fov'?")]
    [InlineData("""{"id": "moor", "like": "snow"}, {"id": "snow", "like": "moor"}""", "is like one that is like it in turn")]
    public void AFaultIsToldWhereItsPlaceStands(string place, string message)
    {
        Write("models/recipes.json", "{}");
        Write("models/called.json", "[]");
        Write("models/scenery.json", $"{{\"palette\": {{\"red\": \"#ff0000\"}}, \"props\": [{{\"id\": \"bird\"}}],\n\"scenes\": [{{\"id\": \"harbour\"}},\n{place}]}}");

        AssertTold(new ModelsStep(), "scenery.json(3)", message);
    }

    /// <summary>
    /// In the third row 'blows' is missing altogether. There is no misspelt field to point at, yet
    /// the error must still carry the line of the lists.
    /// </summary>
    [Theory]
    [InlineData("""{"buses": {"ui": {"levl": 1}}, "frequent": [], "leftOutInCrowds": [], "blows": [], "resumed": []}""", "Did you mean 'level'?")]
    [InlineData("""{"buses": {}, "frequent": [], "leftOutInCrowds": [], "blowz": [], "resumed": []}""", "Did you mean 'blows'?")]
    [InlineData("""{"buses": {}, "frequent": [], "leftOutInCrowds": [], "resumed": []}""", "'blows'")]
    [InlineData("""{"buses": {}, "frequent": ["swing"], "leftOutInCrowds": [], "blows": [], "resumed": []}""", "Unknown sound 'swing'")]
    public void AMisspeltOrMissingListOfTheSoundsIsTold(string lists, string message)
    {
        // No sounds are defined, so 'swing' in the last row is unknown.
        Write("sounds/sounds.json", "{}");
        Write("sounds/mix.json", "{\n" + lists[1..]);

        AssertTold(new SoundStep(), "mix.json(2)", message);
    }

    /// <summary>
    /// The step has to fail, and one line of the report must hold both the place and the message.
    /// Looking for them separately would accept the place of one fault with the text of another.
    /// </summary>
    private void AssertTold(IContentStep step, string place, string message)
    {
        Assert.False(Run(step));
        Assert.Contains(Report.Split('\n'), told => told.Contains($"{place}: error:") && told.Contains(message));
    }
}
