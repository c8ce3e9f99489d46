/*
 * Checks the guide to the content formats that FormatGuide.Pages holds. Selected fields must show
 * the expected written form and default, records and fields must have a summary, and page names
 * must be unique.
 */
namespace Vexmoor.ContentBuilder.Tests;

public sealed class FormatGuideTests
{
    [Theory]
    [InlineData("clip", "Duration", "time", "0")]
    [InlineData("FcRevertAttr", "Time", "time", "1 s")]
    [InlineData("FcRevertAttr", "Start", "true, false", "true")]
    [InlineData("FnDamage", "AtkType", "AttackType", "Skill")]
    [InlineData("skill", "MpCost", "number", "100")]
    [InlineData("FcAddBuff", "BuffResId", "buff", "")]
    [InlineData("FcAddBuff", "Target", "slot", "1")]
    [InlineData("FcDirMove", "StorePos", "slot", "-1")]
    [InlineData("FcCreateSensor", "Radius", "number, slot 5", "slot 0")]
    [InlineData("FcFindGridBehindEnemy", "Dir", "angle, slot 5, entity 1, from 0 to 1", "from 0 to 1")]
    [InlineData("FcExecFunction", "Fns", "list: function", "")]
    [InlineData("Circle", "Radius", "number", "0.5")]
    [InlineData("Keyframe", "Time", "number", "0")]
    [InlineData("BecChangeMatProperty", "VecVal", "{X, Y, Z, W}", "")]
    [InlineData("layer", "speed", "number, [least, most]", "0")]
    [InlineData("layer", "size", "number, [numbers], [[when, number]]", "0.3")]
    [InlineData("model-shape", "size", "number, [x, y, z]", "1")]
    [InlineData("lathe", "arc", "number, [a, b]", "[0, 360]")]
    public void AFieldIsToldAsItIsWritten(string page, string field, string form, string fallback)
    {
        // Single also fails when a page or field is missing or there twice, so a renamed field
        // cannot slip through.
        GuideField found = FormatGuide.Pages.Single(known => known.Name == page).Fields.Single(known => known.Name == field);

        Assert.Equal((form, fallback), (found.Form, found.Default));
    }

    [Fact]
    public void EveryRecordAndFieldHasASentence()
    {
        // Collects what lacks a summary: a field as 'page.field', a page under its own name. Pages
        // in the Choices group are exempt, along with their fields.
        string[] without =
        [
            .. from page in FormatGuide.Pages
               where page.Group != FormatGuide.Choices
               from name in page.Fields.Where(field => field.Summary == "").Select(field => $"{page.Name}.{field.Name}")
                   .Concat(page.Summary == "" ? [page.Name] : [])
               select name,
        ];

        // The names are the failure message, so one run shows all the gaps.
        Assert.True(without.Length == 0, string.Join(", ", without));
    }

    /// <summary>
    /// Case is ignored, so 'Circle' and 'circle' would count as the same page.
    /// </summary>
    [Fact]
    public void EveryNameIsToldOnce() =>
        Assert.Distinct(FormatGuide.Pages.Select(page => page.Name), StringComparer.OrdinalIgnoreCase);
}
