/*
 * Checks that the table and settings steps find mistakes in otherwise working content. The
 * constructor copies the game's sources into the temporary folder, Spoil replaces one piece of
 * text in a copy, and Errors runs a step and returns what it reported. The theories then look for
 * the expected message, with the line number where the mistake can be pinned to one place. One
 * further test expands row loops directly from a short text, without any of the copied files.
 */
namespace Vexmoor.ContentBuilder.Tests;

/// <summary>Puts one mistake at a time into a copy of the game's own tables.</summary>
public sealed class TablesStepTests : SourceFolderTest
{
    public TablesStepTests()
    {
        // The copy keeps the relative paths, so the steps find the same layout as in the real
        // source folder, and spoiling a file never touches the game's own.
        string sources = Recipes.SourceFolder;
        string[] folders = ["tables", "server", "models"];
        foreach (string folder in folders)
        {
            Directory.CreateDirectory(Path.Combine(Sources, folder));
        }

        // GetFiles does not descend into subfolders. The settings file stands beside the three
        // folders and is therefore added by itself.
        foreach (string file in folders.SelectMany(folder => Directory.GetFiles(Path.Combine(sources, folder)))
            .Append(Path.Combine(sources, "settings.yaml")))
        {
            File.Copy(file, Path.Combine(Sources, Path.GetRelativePath(sources, file)));
        }
    }

    /// <summary>
    /// Each case gives a table, the text to replace, its replacement and a part of the message. The
    /// expected numbers depend on the real content: lowering one weight from 3500 to 3400 must give
    /// the sum 9900, so a change to these tables can require a change here.
    /// </summary>
    [Theory]
    [InlineData("setname", "200 candy", "200 candi", "Unknown item 'candi'. Did you mean 'candy'?")]
    [InlineData("setname", "200 candy", "200 4711", "There is no item 4711")]
    [InlineData("setname", "Consumes: [200", "Consume: [200", "Did you mean 'Consumes'?")]
    [InlineData("cupinfo", "Cup: 7,", "Cup: 8,", "Cup 7 must stand here")]
    [InlineData("cupinfo", "Score: 600,", "Score: 500,", "rises with each rank")]
    [InlineData("cupinfo", " Icon: art/rank-9,", "", "A rank needs Name, Icon and Icon2")]
    [InlineData("setname", "{Count: 1}", "{Count: 1", "a bracket that is not closed")]
    [InlineData("cupinfo", "art/rank-9", "art/rang-9", "Did you mean 'art/rank-9'?")]
    [InlineData("chessplayerinfo", "avatar_fox", "avatar_fax", "Unknown text 'avatar_fax'")]
    [InlineData("randchestawardinfo", "Weight: 3500", "Weight: 3400", "add up to 9900")]
    [InlineData("passportinfo", "4800 candy", "4800 candy for 4000", "exactly when it has an OnSaleBeginTime")]
    [InlineData("passportlevelinfo", "BattleStar: 100", "BattleStar: 3", "would cost nothing")]
    [InlineData("passportlevelinfo", "$level", "$levle", "Unknown counter 'levle'. Did you mean 'level'?")]
    [InlineData("meleeinfo", "Type: INDIVIDUAL_TEAMING_PVP", "Type: USE_GOLD", "USE_GOLD needs a row in condparaphraseinfo")]
    [InlineData("activityinfo", "Para: [15, 101]", "Para: [15, 105]", "There is no ChessRace 105")]
    [InlineData("languageinfo", "[Fox, 狐狸]", "[Fox]", "needs 2 texts")]
    [InlineData("languageinfo", "avatar_owl:", "Common_Yes:", "also stands in content/texts")]
    public void AMistakeIsNamedWithItsLine(string table, string right, string wrong, string expected)
    {
        string file = $"tables/{table}.yaml";
        int line = Spoil(file, right, wrong);

        // Other errors may stand beside the expected one, because one mistake can have several
        // consequences. A single error must have both the right line and the right words.
        Assert.Contains(Errors(new TablesStep()),
            error => error.StartsWith($"content/{file}({line}):", StringComparison.Ordinal) && error.Contains(expected));
    }

    /// <summary>
    /// These mistakes break a rule between rows or between tables, so the row that gets the blame
    /// need not be the one that was changed.
    /// </summary>
    [Theory]
    [InlineData("egginfo", "2099-12-31", "2099-11-31", "is no date")]
    [InlineData("egginfo", "GiveAwards: [fair-ticket]", "GiveAwards: [season-ticket]", "must bring the tickets")]
    [InlineData("seasoninfo", "  BeginDate: $firstDay", "  BeginDate: 2026-01-01", "so that one is always running")]
    [InlineData("seasoninfo", "1..40", "1..41", "Season 41 needs one row for each level")]
    [InlineData("passporttaskinfo", "week: 1..14", "week: 1..13", "Week 14 of season 3 has no task")]
    [InlineData("passporttaskinfo", "IsCharge: true, Week: $week", "IsCharge: true", "a WEEKLY_TASK its Week")]
    [InlineData("passporttaskinfo", "PreCondGroup: 22", "PreCondGroup: 21", "each later stage names")]
    [InlineData("goodsinfo", "260 candy for 200", "260 candy", "the price paid")]
    [InlineData("goodsinfo", "Background: shangdian_libao_01,", "", "A pack needs Name, Desc, Icon, Background and Awards")]
    [InlineData("goodsinfo", "Id: 8,", "Id: 999,", "Pack 999 is on no shelf")]
    [InlineData("goodsinfo", "[owl, face-owl", "[harbour, face-owl", "pay for item_harbour, which everybody gets")]
    [InlineData("../server/newaccountinfo", "[300 candy", "[owl", "pay for item_owl, which everybody gets")]
    [InlineData("passportlvlawardinfo", "[snow, owl, snow", "[snow, fox, snow", "pay for item_fox, which everybody gets")]
    [InlineData("passportlvlawardinfo", "bonfire, emote-laugh", "bonfire, emote-sorry", "pay for item_emote-sorry, which everybody gets")]
    [InlineData("eggawardinfo", "face-otter", "face-bear", "pay for item_face-bear, which everybody gets")]
    [InlineData("passportshopinfo", "starry-frame", "willow-frame", "pay for item_willow-frame, which everybody gets")]
    [InlineData("genreinfo", "ChessList: 101100", "ChessList: 101101", "There is no piece '101101'")]
    [InlineData("iteminfo", "figure/owl", "figure/owel", "Did you mean 'owl'?")]
    [InlineData("iteminfo", "Id: 11501", "Id: 11599", "needs an item 11501")]
    [InlineData("common", "FollowMaxNum: 200", "FollowMaxNum: 0", "FollowMaxNum must be above 0")]
    [InlineData("common", "SendCodeCoolingTime: 60", "", "SendCodeCoolingTime must be above 0")]
    [InlineData("languageinfo", "[English, Chinese]", "[English, Chinees]", "every language of content/texts: Chinese, English")]
    [InlineData("languageinfo", "doll_Wren", "doll_Ren", "needs a text in languageinfo: doll_Wren")]
    [InlineData("languageinfo", "Win {0} rounds\"", "Win {1} rounds\"", "more holes than its 1 values")]
    public void RowsThatDoNotAgreeFailTheBuild(string table, string right, string wrong, string expected)
    {
        // A table name may begin with "../" to leave the tables folder, as the case for
        // server/newaccountinfo does.
        Spoil($"tables/{table}.yaml", right, wrong);

        // No line is compared here, and further errors are allowed.
        Assert.Contains(Errors(new TablesStep()), error => error.Contains(expected));
    }

    [Theory]
    [InlineData("hall-2", "hall-3", "Unknown sound 'Sound/Bgm:hall-3'")]
    [InlineData(", \"#fff3dc\"]", "]", "one colour more")]
    [InlineData("PayOpen", "PayOpened", "Did you mean 'PayOpen'?")]
    public void TheSettingsAreCheckedToo(string right, string wrong, string expected)
    {
        int line = Spoil("settings.yaml", right, wrong);

        // Unlike in the tables, one mistake in the settings must give exactly one error, so a
        // follow-up message would fail this test.
        string error = Assert.Single(Errors(new GlobalConfigStep()));
        Assert.Contains($"settings.yaml({line})", error);
        Assert.Contains(expected, error);
    }

    [Fact]
    public void ARuleWritesItsRowsInOrder()
    {
        // The first loop variable is the outer one: season 8 with n 1 and 2, then season 9 with n
        // 1 and 2. The first cell is 8*10 + 1 = 81. "by n" picks from its list by the value of n,
        // so n = 1 gives "a" and n = 2 gives the first day of that season.
        const string Rule = "rows: [{for: {season: 8..9, n: 1..2}, rows: [[$(season*10 + n), $lastDay, {by n: [a, $firstDay]}]]}]";

        IEnumerable<SourceNode> rows = RowLoops.Expand(new SourceReader("x", Rule).Read()["rows"]!);

        Assert.Equal(["81 2027-12-31 a", "82 2027-12-31 2027-10-01", "91 2028-03-31 a", "92 2028-03-31 2028-01-01"],
            rows.Select(row => string.Join(' ', row.Values().Select(cell => cell.Value))));
    }

    /// <summary>Replaces the first place and returns its line.</summary>
    private int Spoil(string file, string right, string wrong)
    {
        // The text must occur in the file: if IndexOf gives -1, Remove throws, so a case whose
        // text has vanished from the content fails instead of testing nothing. Only the first
        // occurrence changes, so a case needs enough text to hit the intended row.
        string path = Path.Combine(Sources, file);
        string text = File.ReadAllText(path);
        int at = text.IndexOf(right, StringComparison.Ordinal);
        File.WriteAllText(path, text.Remove(at, right.Length).Insert(at, wrong));
        return text.AsSpan(0, at).Count('\n') + 1;
    }

    private string[] Errors(IContentStep step)
    {
        // The step gets the game's built content as its second folder instead of the empty Output,
        // so names of existing art and sounds can be found.
        var context = new BuildContext(Sources, GameContent);
        try
        {
            step.Build(context);
        }
        catch (ContentException fault)
        {
            // A step can collect errors and go on, or throw and stop. The thrown fault joins the
            // collected ones, so a test need not know which way a mistake is reported.
            context.Error(fault.File, fault.Line, fault.Message);
        }
        return [.. context.Errors];
    }
}
