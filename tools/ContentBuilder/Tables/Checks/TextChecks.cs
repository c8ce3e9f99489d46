/*
 * Checks the tables' own texts and the places that fill or split them. Run first compares the
 * languages of each text, then takes the items, packs, products and bots, and last the tasks,
 * which four tables supply to CheckTask. TextsOf fetches a key in all its languages, Holes counts
 * the values that one text needs, and RequireFits and RequireTwoParts apply a limit to each
 * language. A key without texts passes those two, as they judge only texts that exist.
 */
using System.Text;
using Google.Protobuf;

namespace Vexmoor.ContentBuilder;

/// <summary>Every text exists in every language and fits what fills or cuts it.</summary>
internal sealed class TextChecks(TableSet tables, OutsideNames outside)
{
    /// <summary>
    /// CheckTask uses this as the limit for tasks that head a page, whatever their Cond holds.
    /// </summary>
    private const int ProgressValues = 3;

    public void Run()
    {
        LanguageInfo table = tables.Get<LanguageInfo>();
        // The row under this key names the languages, and its length sets how many texts each
        // other row needs.
        IList<string> columns = TextsOf(Localization.ColumnsKey);
        int languages = columns.Count;
        // One-sided: the row may name more languages than content/texts has, but not fewer.
        tables.Require(outside.Languages.All(columns.Contains), table,
            $"{Localization.ColumnsKey} must name every language of content/texts: {string.Join(", ", outside.Languages.Order())}.");
        // Without the row of languages there is no number to compare with, so all texts are
        // skipped and not each reported.
        foreach (LanguageData text in table.Datas.Where(_ => languages > 0))
        {
            tables.Require(text.Languages.Count == languages && !text.Languages.Contains(""), text,
                $"'{text.Key}' needs {languages} texts.");
            // Null counts as a value of its own, so a text with wrong braces differs from a sound
            // one. A row without texts gives 0 different values, hence "at most 1".
            tables.Require(text.Languages.Select(Holes).Distinct().Count() <= 1, text, $"The texts of '{text.Key}' differ in their holes.");
            tables.Require(!outside.Texts.Contains(text.Key), text, $"'{text.Key}' also stands in content/texts. Keep one of the two.");
        }

        foreach (ItemData item in tables.Items.Values)
        {
            RequireFits(item, item.Desc, item.Type == ITEMTYPE.EXPERIENCE_CARD ? 4 : 2);
        }

        foreach (GoodsDetail pack in tables.Get<GoodsInfo>().Datas)
        {
            RequireTwoParts(pack, pack.Desc, ':', '：');
        }

        foreach (ChargeData product in tables.Get<ChargeInfo>().Datas)
        {
            RequireTwoParts(product, product.Desc, '|');
        }

        BotInfo bots = tables.Get<BotInfo>();
        foreach (string name in bots.Residents.Concat(bots.Bots))
        {
            tables.Require(tables.Texts.ContainsKey(DollNames.KeyPrefix + name), bots,
                $"'{name}' needs a text in languageinfo: {DollNames.KeyPrefix}{name}.");
        }

        CheckTasks();
    }

    /// <summary>How many values a text needs; null when its braces are wrong.</summary>
    private static int? Holes(string text)
    {
        try
        {
            // The result is the highest index plus one, not the number of holes: "{0} of {2}"
            // needs 3 values, and "{0} {0}" needs 1.
            return CompositeFormat.Parse(text).MinimumArgumentCount;
        }
        catch (FormatException)
        {
            return null;
        }
    }

    private void CheckTasks()
    {
        // CheckTask takes the first row that fits a Cond, so a second one would never be read.
        tables.RequireUnique(tables.Get<CondParaphraseInfo>().Datas, row => row.Cond, "Cond");
        foreach (ActivityData task in tables.Get<ActivityInfo>().Datas)
        {
            CheckTask(task, task.Desc, task.Cond);
        }

        foreach (MeleeData week in tables.Get<MeleeInfo>().Datas)
        {
            CheckTask(week, week.Desc, week.Cond);
        }

        // A season may do without a Cond; for the other three tables a missing one is reported.
        foreach (SeasonData season in tables.Get<SeasonInfo>().Datas.Where(season => season.Cond != null))
        {
            CheckTask(season, season.CondDesc, season.Cond);
        }

        foreach (PassportTaskData task in tables.Get<PassportTaskInfo>().Datas)
        {
            CheckTask(task, task.Desc, task.Cond,
                task is { Type: PASSPORTTASKTYPE.WEEKLY_REFRESH } or { Cond.Type: CONDTYPE.COMPLETE_SEASON_CHALLENGE });
        }
    }

    /// <param name="isProgress">The task heads a page; its text is filled with progress, target and week or season.</param>
    private void CheckTask(IMessage task, string key, Cond? cond, bool isProgress = false)
    {
        // Catches a missing Cond, an empty Para and a target of 0 or less. The return is needed
        // because the lines below read the Cond.
        if (cond is not { Para: [> 0, ..] })
        {
            tables.Require(false, task, "A task needs a Cond whose first Para, the target, is above 0.");
            return;
        }

        // Normally each Para is a value, and a Mode adds one more: Para [5, 2] with a Mode fills
        // up to 3 holes.
        RequireFits(task, key, isProgress ? ProgressValues : cond.Para.Count + (cond.Mode == "" ? 0 : 1));
        // Each character is one mode, so this way of writing reaches no further than mode 9. An
        // empty Mode passes.
        tables.Require(cond.Mode.All(digit => digit >= '0' && digit < '0' + (int)PVPMODE.MODE_MAX), cond,
            "Mode holds a digit for each mode.");
        CondParaphraseData? phrase = tables.Get<CondParaphraseInfo>().Datas.FirstOrDefault(row => row.Cond == (int)cond.Type);
        tables.Require(phrase != null, cond, $"{cond.Type} needs a row in condparaphraseinfo.");
        // Pairs each value with its kind by position and stops at the shorter list. A value of -1
        // is not looked up, and without a phrase there is nothing to pair.
        foreach ((int kind, int value) in (phrase?.Para ?? []).Zip(cond.Para).Where(parameter => parameter.Second != -1))
        {
            tables.Require(Exists((Util.eCondParamPhraseType)kind, (uint)value), cond,
                $"There is no {(Util.eCondParamPhraseType)kind} {value}.");
        }
    }

    /// <summary>
    /// Kinds without a branch pass unchecked, so a new kind that holds an id needs its own.
    /// </summary>
    private bool Exists(Util.eCondParamPhraseType kind, uint id) => kind switch
    {
        Util.eCondParamPhraseType.ItemId => tables.Items.ContainsKey(id),
        Util.eCondParamPhraseType.ChessRace or Util.eCondParamPhraseType.ChessCareer => outside.Synergies.Contains(id),
        Util.eCondParamPhraseType.ChessId => outside.Pieces.Contains(id),
        Util.eCondParamPhraseType.Dan => id <= tables.Get<CupInfo>().Datas.Count,
        _ => true,
    };

    /// <summary>
    /// Holes gives null for wrong braces, and null &lt;= values is false, so these fail along with
    /// texts that have too many holes.
    /// </summary>
    private void RequireFits(IMessage row, string key, int values) =>
        tables.Require(TextsOf(key).All(text => Holes(text) <= values), row,
            $"'{key}' has wrong braces, or more holes than its {values} values.");

    /// <summary>
    /// Splits at any of the marks, so two parts mean one mark in total; the first mark is the one
    /// named in the message.
    /// </summary>
    private void RequireTwoParts(IMessage row, string key, params char[] marks) =>
        tables.Require(TextsOf(key).All(text => text.Split(marks).Length == 2), row,
            $"Each text of '{key}' needs exactly one \"{marks[0]}\".");

    private IList<string> TextsOf(string key) => tables.Texts.GetValueOrDefault(key) ?? [];
}
