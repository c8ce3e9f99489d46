/*
 * Runs EffectsStep on a small faulty effects file and expects the report to name the file, line
 * and fault.
 */
namespace Vexmoor.ContentBuilder.Tests;

public sealed class EffectsStepTests : SourceFolderTest
{
    [Theory]
    [InlineData("\"spark\": {\"len\": \"1 s\"}", 4, "'len' is \"1 s\", but takes: number.")]
    [InlineData("\"spark\": {\"len\": 1},\n\"spark\": {\"len\": 2}", 5, "There already is a 'spark'")]
    public void AFaultIsToldWhereItsEffectStands(string effects, int line, string message)
    {
        Write("tokens.json", "{}");
        Write("models/recipes.json", "{}");
        Write("effects/effects.json", $"{{\n\"colors\": {{\"spark\": \"#ffffff\"}},\n\"effects\": {{\n{effects}\n}}}}");

        Assert.False(Run(new EffectsStep()));

        Assert.Contains(Report.Split('\n'), told => told.Contains($"effects.json({line}): error:") && told.Contains(message));
    }
}
