namespace Vexmoor.ContentBuilder.Tests;

public sealed class RecipeStepTests : SourceFolderTest
{
    [Theory]
    [InlineData("\"spark\": {\"len\": \"1 s\"}", 4, "'len' is \"1 s\", but takes: number.")]
    [InlineData("\"spark\": {\"len\": 1},\n\"spark\": {\"len\": 2}", 5, "There already is a 'spark'")]
    public void AFaultIsToldWhereItsEffectStands(string effects, int line, string message)
    {
        Write("tokens.json", "{}");
        Write("models/recipes.json", "{}");
        Write("effects/effects.json", $"{{\n\"colors\": {{\"spark\": \"#ffffff\"}},\n\"effects\": {{\n{effects}\n}}}}");

        AssertTold(new EffectsStep(), $"effects.json({line})", message);
    }

    [Theory]
    [InlineData("""{"id": "moth"}""", "There already is a figure 'moth'")]
    [InlineData("""{"id": "imp", "colours": {}}""", "Did you mean 'colors'?")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"onn": "head"}}}""", "Did you mean 'on'?")]
    [InlineData("""{"id": "imp", "size": "2"}""", "In 'imp': 'size' is \"2\", but takes: number.")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"shapes": [{"ring": 0.4}]}}}""", "'ring' takes")]
    [InlineData("""{"id": "imp", "parts": {"eyes": {"shapes": [{"use": "eye", "row": [2, 0.5]}]}}}""", "'row' takes")]
    public void AFaultIsToldWhereItsFigureStands(string figure, string message)
    {
        Write("models/scenery.json", "{}");
        Write("models/called.json", "[]");
        Write("models/recipes.json", $"{{\"monsters\": [\n{{\"id\": \"moth\"}},\n{figure}]}}");

        AssertTold(new ModelsStep(), "recipes.json(3)", message);
    }

    private void AssertTold(IContentStep step, string place, string message)
    {
        Assert.False(Run(step));
        Assert.Contains(Report.Split('\n'), told => told.Contains($"{place}: error:") && told.Contains(message));
    }
}
