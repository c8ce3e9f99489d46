/*
 * Checks the wording that the client builds from its tables for conditions, trial cards, items and
 * tasks. Two tests first feed a row in through Download and then ask for the text, so the expected
 * words depend on that row. The last one downloads nothing and walks through the tables already
 * loaded, once per language.
 */
namespace Vexmoor.Client.Tests;

public class TableTextTests : ConfigTest
{
    [Theory]
    [InlineData(new[] { 1, 7 }, new[] { 3, 2 }, "", "3;Rare")]
    [InlineData(new[] { 1, 7 }, new[] { 3, -1 }, "", "3;")]
    [InlineData(new[] { 3 }, new[] { 9, 4, 5 }, "", "Donuts;4;5")]
    [InlineData(new[] { 4, 4, 11, 10 }, new[] { 10002, 777, 3, 3 }, "", "Fox, Courier;;Acorn I;Lantern Crab")]
    [InlineData(new[] { 5, 6, 8, 8, 2 }, new[] { 101, 208, 101100, 7, 999_999_999 }, "", "Stonekin;Ranger;1-star Mossback;;")]
    [InlineData(new[] { 9, 42 }, new[] { -3, 8 }, " 1x0 ", "First steps;8;Ranked match Classic match")]
    [InlineData(null, new[] { 3, -1 }, "01", "3;-1;")]
    [InlineData(new[] { 1 }, new int[0], "1", "")]
    public void AConditionsParametersAreSaidAsItsRowAsks(int[]? kinds, int[] parameters, string mode, string expected)
    {
        // With kinds the row is stored under condition 300, without them under 1, and then the
        // parameters come out unworded: 3 and -1 stay as they are.
        Download(new CondParaphraseInfo { Datas = { new CondParaphraseData { Cond = kinds == null ? 1 : 300, Para = { kinds ?? [] } } } });

        object?[] values = Util.CondParamConvert(new Cond { Type = CONDTYPE.ROUND_WIN, Para = { parameters }, Mode = mode });

        // Join writes null as nothing, so "3;" stands for two values of which the second is null
        // or empty.
        Assert.Equal(expected, string.Join(';', values));
    }

    [Theory]
    [InlineData(59 * 60, "Fox Trial Card")]
    [InlineData(90 * 60, "Fox Trial Card (1\u00A0h)")]
    [InlineData(3 * 86400 + 7200, "Fox Trial Card (3\u00A0d)")]
    public void ATrialCardSaysForHowLong(long seconds, string expected)
    {
        // The duration is cut down to one whole unit: 90 minutes give 1 h, 3 days and 2 hours give
        // 3 d, and 59 minutes add nothing to the name.
        Download(new PropInfo { Datas = { new PropData { Id = 3601, EffectIndate = seconds, ExperienceTargetId = 10002 } } });
        ItemData card = Tables.GetItemBaseData(3601)!;

        Assert.Equal(expected, TableTexts.ItemName(card));
        Assert.StartsWith("Traveller: Fox, Courier.", TableTexts.ItemDescription(card));
    }

    [Theory]
    [InlineData(SystemLanguage.English)]
    [InlineData(SystemLanguage.ChineseSimplified)]
    public void EveryItemAndTaskCanBeSaid(SystemLanguage language)
    {
        Localization.Instance.SetLanguage(language);
        ItemData[] items = [.. Enum.GetValues<ITEMTYPE>().SelectMany(type => Tables.GetItemBaseDatasByType(type) ?? [])];
        (string Key, Cond Cond)[] tasks =
        [
            .. Tables.NewPlayerTaskDict.Values.SelectMany(day => day).Select(task => (task.Desc, task.Cond)),
            .. Tables.GetBattlePassportTaskListByType(PASSPORTTASKTYPE.WEEKLY_TASK).Select(task => (task.Desc, task.Cond)),
        ];

        Assert.NotEmpty(items);
        Assert.DoesNotContain("", items.Select(TableTexts.ItemName).Concat(items.Select(TableTexts.ItemDescription)));
        Assert.All(items, item => Assert.NotNull(UIAtlasManager.Instance.LoadSprite(item.Icon)));
        // Each value filled into a task must turn up in its text, and a null one as a question
        // mark.
        Assert.All(tasks, task => Assert.All(Util.CondParamConvert(task.Cond),
            value => Assert.Contains($"{value ?? "?"}", TableTexts.Task(task.Key, task.Cond))));
        Assert.Empty(Errors);
    }
}
