/*
 * Tests how BattleStep turns battle YAML into records, texts and picture names, and what it tells
 * about a faulty source. Build writes the source as a.yaml, runs the step and points
 * FolderRecordFiles at the output, so that BattleMetas and BattleConfig then answer from the
 * records just built; they have to be read after it. Report carries the messages of the run, and
 * Shown gives a skill's text with its numbers filled in. Some tests also write figure recipes,
 * portraits or name lists, which the steps compare with the records.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder.Tests;

public sealed class BattleSourceTests : SourceFolderTest
{
    /// <summary>
    /// Written beside each source under test, so this name and id are already taken there.
    /// </summary>
    private const string Board = "entity cell: {id: 1, ComMetas: [ComTransform, ComGrid]}";

    public override void Dispose()
    {
        // The setting is static: without this, later tests would read their records from this
        // test's output.
        FolderRecordFiles.Use(GameContent);
        base.Dispose();
    }

    [Theory]
    [InlineData("buff a:\n  Acts:\n    Res: BaTount", 3, "'BaTount'. Did you mean 'BaTaunt'?")]
    [InlineData("buff a:\n  Acts:\n    Res:\n      BaHpShield:\n        Vall: 3", 5, "'Vall'. Did you mean 'Val'?")]
    [InlineData("buff a:\n  Flag: 2", 2, "does not read Flag of buff. Leave it out.")]
    [InlineData("skill a:\n  Desc: Hello", 2, "does not read Desc of skill. Use texts.")]
    [InlineData("buff a:\n  BuffType: Negativ", 2, "Did you mean 'Negative'?")]
    [InlineData("buf a: {}", 1, "Did you mean 'buff'?")]
    [InlineData("buff stun: {}\nequipment a:\n  BuffId: stnu", 3, "Did you mean 'stun'?")]
    [InlineData("equipment a:\n  BuffId: 77", 1, "There is no buff with the id 77.")]
    [InlineData("buff a:\n  EffectInterval: 500", 2, "must be a time")]
    [InlineData("skill a:\n  SkillFunctionSeq:\n    Angle: 40", 3, "must be an angle")]
    [InlineData("buff a:\n  EffectInterval: 1/2 s", 2, "one for each of the 3 stars")]
    [InlineData("buff a:\n  id: 5\n  EffectInterval: 1/2/3 s", 2, "three ids")]
    [InlineData("buff a: {id: 5}\nbuff b: {id: 5}", 2, "already taken, in")]
    [InlineData("entity a:\n  ComMetas:\n    - ComTransform\n    - ComUnit", 4, "ComUnit needs ComPhysics2D")]
    [InlineData("entity a:\n  ComMetas:\n    - ComTransform\n    - ComNavigationBullet: {MoveSpeed: 5}", 4, "Give it a MaxSpeed")]
    [InlineData("buff a:\n  Acts:\n    Res:\n      BaAbnormity: {Type: 99}", 4, "EntityAbnormityType")]
    [InlineData("buff a:\n  Acts:\n    Res:\n      BaAbnormity: {Type: Count}", 4, "EntityAbnormityType")]
    [InlineData("entity a: {id: 1109100, ComMetas: [ComTransform, ComPhysics2D, ComGridOccupy, ComChessmanUnit]}", 1, "a card from 1 to 999")]
    [InlineData("weapon a:\n  WeaponMelee:", 2, "1 to 5 Tricks")]
    [InlineData("sequence a:\n  Clips:\n    - FcExecFunction: {Fns: {FnFunctionSeq: {SeqId: a}}}", 3, "starts itself without time passing")]
    [InlineData("sequence a:\n  Clips:\n    - FcWait: {Action: {Fn: {FnFunctionSeq: {SeqId: a}}}}", 3, "starts itself")]
    [InlineData("sequence a:\n  Clips:\n    - FcExecFuncSeq: {Id: b}\nsequence b:\n  Clips: {FcExecFuncSeq: {Id: a}}", 3, "starts itself")]
    [InlineData("config:\n  VexmoorModeCustom:\n    - InitLevel: 1", 3, "a row for each level")]
    [InlineData("config:\n  VexmoorModeCustom:\n    - HeroChessmanIds: 7", 3, "no entity with the id 7100")]
    [InlineData("equipment a:\n  Attrs: {Attr: MaxHp, ChgParam: Add1, ChgVal: 1400}", 2, "overflow its health")]
    [InlineData("define a: [$a]\nbuff b: {Acts: $a}", 1, "$a uses itself.")]
    [InlineData("define a: {params: {time: }, as: {}}\nbuff b:\n  $a: {tine: 1}", 3, "Did you mean 'time'?")]
    [InlineData("define a: {params: {n: }, as: {EffectInterval: 1$(n)}}\nbuff b:\n  $a:\n    n: 5", 4, "must be a time")]
    [InlineData("define a: {Finder: StfSelf, Cd: 1 s}\nbuff b:\n  $a:", 3, "$a does not fit here. ./dev records buff lists")]
    [InlineData("define a: {params: {n: }, as: {FnDamage: {Value: $n}}}\nskill b:\n  Finder:\n    $a: {n: 5}", 4, "$a does not fit here.")]
    [InlineData("define a: [TfAlive, not TfOwner]\ndefine b: {Finder: $a}\nskill c:\n  $b:", 2, "This entry is written as")]
    [InlineData("define a: {Finder: StfSelf, Cdd: 1 s}\nskill b: {$a: }", 1, "'Cdd'. Did you mean 'Cd'?")]
    [InlineData("define a: {Finder: StfSelf}\nskill b:\n  Cd: $a", 3, "A single value must stand here.")]
    [InlineData("identity a:\n  id: 101", 1, "Players read the name of 'a'")]
    [InlineData("skill a:\n  id: 109100\n  texts:\n    Desc: {en: A, zh: A}", 1, "Players read the name of 'a'")]
    [InlineData("identity a:\n  texts:\n    Name: {en: A, zh: A}", 1, "an id that no other identity has")]
    [InlineData("buff a:\n  texts:\n    Name: {en: A}", 3, "missing in 'zh'")]
    [InlineData("buff a:\n  EffectInterval: !time 1 s\n  texts:\n    Desc: {en: '{tine}', zh: x}", 4, "Did you mean 'time'?")]
    [InlineData("buff a:\n  Acts: [\nbuff b: {", 2, "no valid YAML")]
    public void AFaultIsToldWithFileLineAndTheNearestName(string source, int line, string message)
    {
        Assert.False(Build(source));
        // Exact repeats of a line are forgiven, but two different lines that fit the place and the
        // message are not.
        Assert.Single(Report.Split('\n').Distinct(), told => told.Contains($"a.yaml({line}): error:") && told.Contains(message));
    }

    /// <summary>
    /// With Start: false the function runs at the end of the clip, so 975 ms pass between two
    /// rounds. The same clip without it is refused above, as it would start itself with no time
    /// between.
    /// </summary>
    [Fact]
    public void ASequenceMayRestartItselfWhenAClipEnds() => Assert.True(
        Build("sequence a:\n  Clips:\n    - FcExecFunction: {Start: false, Fns: {FnFunctionSeq: {SeqId: a}}}\n      Duration: 975 ms"),
        Report);

    [Fact]
    public void AKeyThatNoBundleHoldsIsToldWhereItWasWritten()
    {
        // The step itself accepts the misspelt key, since what the bundles hold is compared later
        // by RecordKeysStep.
        Assert.True(Build("buff a:\n  Effects:\n    - Path: effect/Stun\n    - Path: 'Effect/ring_{0}'\n    - Path: Effect/stnu"), Report);
        var context = new BuildContext(Sources, Output);
        SafeFile.Write(Path.Combine(Output, ".names", BundleStep.KeyNames), "Effect/stun\nEffect/ring_0"u8.ToArray());
        SafeFile.Write(Path.Combine(Output, ".names", "sound"), "Sound/UI:click"u8.ToArray());

        new RecordKeysStep().Build(context);

        Assert.Matches(@"a\.yaml\(5\).*Did you mean 'Effect/stun'", Assert.Single(context.Errors));
    }

    [Fact]
    public void AFigureIsNamedByItsIdAndItsKeyStaysWhereverItStandsInItsList()
    {
        // Without an argument, model takes the name of the record that uses it, so fox gets
        // figure/fox; beast names burr instead.
        const string Source = """
            define model: {params: {of: $own-name}, as: {ResPath: figure/$(of)}}
            define transform: {ComMetas: ComTransform}
            entity fox: {id: 5/6/7, $transform: , PerformerRes: {$model: }}
            entity beast: {id: 8, $transform: , PerformerRes: {$model: {of: burr}}}
            """;
        foreach (string pieces in new[] { """{"id": "fox", "number": 1}""", """{"id": "newt", "number": 2}, {"id": "fox", "number": 1}""" })
        {
            WriteFigures(pieces);
            Assert.True(Build(Source), Report);
            // Id 7 is the third star of fox, hence s3, and beast has a single star, hence s1. The
            // number 1 gives h001, while the monster's 3 gives h103. Putting newt ahead of fox
            // changes nothing, because the number counts and not the place in the list.
            Assert.Equal(
                ["role/prefabs/h001:h001s3", "role/prefabs/h103:h103s1"],
                new uint[] { 7, 8 }.Select(id => BattleMetas.Instance.GetEntityRes(id)!.PerformerRes.ResPath));
        }

        WriteFigures("""{"id": "fox", "number": 1},\n{"id": "newt"}""");
        Assert.False(Build(Source));
        Assert.Contains("recipes.json(2): error: Give 'newt' a number of its own. The next free one is \"number\": 2.", Report);

        WriteFigures("""{"id": "newt", "number": 1},\n{"id": "fox", "number": 1}""");
        Assert.False(Build(Source));
        Assert.Contains("'newt' and 'fox' have the same number. Give the newer one the next free one: \"number\": 2.", Report);

        WriteFigures("""{"id": "fix", "number": 1}""");
        Assert.False(Build(Source));
        Assert.Contains("a.yaml(3): error: Unknown figure 'fox'. Did you mean 'fix'?", Report);

        void WriteFigures(string pieces)
        {
            Write("models/called.json", "[]");
            Write("models/recipes.json", $$"""{"monsters": [{"id": "burr", "number": 3}], "pieces": [{{pieces.Replace("\\n", "\n")}}]}""");
        }
    }

    [Fact]
    public void APieceShowsThePortraitsWithItsNameAsSoonAsTheyAreDrawn()
    {
        const string Piece = "entity fox: {id: 109100, ComMetas: [ComTransform, ComPhysics2D, ComGridOccupy, ComChessmanUnit], "
            + "texts: {Name: {en: Fox, zh: 狐狸}}}";
        Assert.True(Build(Piece), Report);
        // A missing portrait is a notice and no error, so a piece can be built before it is drawn.
        Assert.Contains("a.yaml(1): notice: There is no sprites/portraits/fox.png yet. Draw it: ./dev portrait fox", Report);
        Assert.Empty(Pictures());

        // Empty files will do, because this step asks whether a portrait is there and not what it
        // shows.
        Write("sprites/portraits/fox.png", "");
        Write("sprites/portraits/fox-icon.png", "");
        Assert.True(Build(Piece), Report);
        // The 109 comes from 109100 without its star part. The small icons use the fox-icon
        // picture, and the card uses the full portrait.
        string[] pictures = ["Heroes:hero_109 = portrait/fox-icon", "Skills:skill_h109 = portrait/fox-icon", "Cards:icon_hero_109 = portrait/fox"];
        Assert.Equal(pictures, Pictures());

        Write("models/called.json", "[]");
        Write("models/recipes.json", """{"pieces": [{"id": "fox", "number": 1}]}""");
        // The entity is now called twin but wears the figure of fox, and the portraits follow the
        // figure's name.
        Assert.True(Build(Piece.Replace("fox: {id: 109100", "twin: {id: 109100/109200/109300, PerformerRes: {ResPath: figure/fox}")), Report);
        Assert.Equal(pictures, Pictures());

        IEnumerable<string> Pictures() => JsonSerializer.Deserialize<NameEntry[]>(File.ReadAllText(Path.Combine(Output, NameList.PiecesFile)))!
            .Select(entry => $"{entry.Key[NameList.Icons.Length..]} = {entry.Source}");
    }

    [Fact]
    public void ARaceHasItsStandAndANoticeWhenTooFewPiecesNameIt()
    {
        Assert.True(Build("""
            identity imp: {id: 108, IdentityType: Race, Effects: {Num: 2, IeBattleBuff: {BuffId: luck}}, texts: {Name: {en: Imp, zh: 小鬼}}}
            buff luck: {Acts: {LifeTime: 1 s}}
            """), Report);
        // The effect asks for two pieces and no entity names imp, so the step can't be reached;
        // the build succeeds all the same.
        Assert.Contains("a.yaml(1): notice: Its step of 2 is out of reach: 0 pieces name 'imp'", Report);
        Assert.Contains("place/stand-imp", File.ReadAllText(Path.Combine(Output, NameList.PiecesFile)), StringComparison.Ordinal);
    }

    [Fact]
    public void ValuesAreStoredInTheGamesUnitsOnceForEachStar()
    {
        Assert.True(Build("""
            define hurt:
              params: {amount: , kind: Magical}
              as: {FnDamage: {Value: $amount, DmgType: $kind}}
            buff slow: {Acts: {LifeTime: 1/1.5/2 s, Res: {BaChangeAttr: {ChangeVal: !less -35%}}}}
            skill frost:
              id: 100/200/300
              Finder: {StfNearestUnit: {Filter: not TfAlive}}
              SkillFunction:
                Fn: [{$hurt: {amount: !damage 10/20/30.5}}, {FnAddBuff: {BuffResId: slow}}]
              texts:
                Desc2: {en: "{damage} magic, {less} slower", zh: "{less}"}
            """), Report);

        // Skill 300 is the third star, so lists such as 10/20/30.5 give their third value, and the
        // buff it adds is the third star of slow as well. Damage and percentages are stored in
        // millionths: 30.5 becomes 30,500,000 and -35% becomes -350,000. Times are in
        // milliseconds.
        SkillRes skill = BattleMetas.Instance.GetSkillRes(300)!;
        FunctionRes[] functions = ((SkillFunctionMeta)skill.Meta!).Fn;
        BuffLevelInfo slow = BattleMetas.Instance.GetBuffRes(((FnAddBuffMeta)functions[1].Meta!).BuffResId)!.Acts[0];
        Assert.Equal(30_500_000, ((FnDamageMeta)functions[0].Meta!).Value);
        Assert.Equal((2000, -350_000), (slow.LifeTimeMs, ((BaChangeAttrMeta)slow.Res[0].Meta!).ChangeVal));
        Assert.False(((StfNearestUnitMeta)skill.Finder.Meta!).Filter[0].True);
        // The second star reads 20. The tag less sits on the buff that the skill adds and is shown
        // without its minus.
        Assert.Equal("20 magic, 35% slower", Shown(200, "Desc2"));
    }

    [Fact]
    public void ADescriptionReadsItsNumbersFromTheRecordsWhereItCan()
    {
        Assert.True(Build("""
            buff slow: {id: 7, Acts: {LifeTime: !time 1.5 s, Res: {BaChangeAttr: {ChangeVal: !less -35%}}}}
            skill frost:
              id: 100/200/300
              Cd: !rounded 5 s
              PreCastTime: !frames 4 frames
              SkillFunction: {Fn: {FnDamage: {Value: !damage 10/1500/30}}}
              texts:
                Desc: {en: "{damage}", zh: x}
                Desc2: {en: "{damage} {less} {time} {rounded} {frames} {damage}", zh: "{time}"}
            """), Report);
        // Frost does not refer to slow here, yet its text can use the tags set on that buff.
        Assert.Equal("1,500 35% 1.5 5 4 1,500", Shown(200, "Desc2"));

        // The records are changed in memory after the build, while the text file stays as it was
        // written.
        SkillRes skill = BattleMetas.Instance.GetSkillRes(200)!;
        BuffLevelInfo slow = BattleMetas.Instance.GetBuffRes(7)!.Acts[0];
        ((FnDamageMeta)((SkillFunctionMeta)skill.Meta!).Fn[0].Meta!).Value = 22_500_000;
        ((BaChangeAttrMeta)slow.Res[0].Meta!).ChangeVal = -405_000;
        slow.LifeTimeMs = 2250;
        skill.CdMs = 6000;
        skill.PreCastTimeMs = 750;

        // Most numbers follow the changed records: 22,500,000 reads as 22.5 and -405,000 as 40.5%.
        // The frames stay at the 4 of the source, even with the cast time at 750 ms.
        Assert.Equal("22.5 40.5% 2.25 6 4 22.5", Shown(200, "Desc2"));
        // Desc keeps the number it was built with, unlike Desc2.
        Assert.Equal("1,500", Shown(200, "Desc"));
    }

    [Fact]
    public void ClipsAreRoundedToFramesWithANoticeAndKeepTheOrderWritten()
    {
        Assert.True(Build("sequence a:\n  id: 5\n  Clips:\n    - FcWait: {StartTime: 200 ms}\n    - FcFinish"), Report);

        Assert.Contains("a.yaml(4): notice: StartTime of 200 ms is no whole number of frames", Report);
        // 200 ms lies between two and three frames of 75 ms and goes to the nearer, 225. Priority
        // counts the clips as written, so FcFinish comes second although it starts at 0.
        Assert.Equal([(0, 225), (1, 0)],
            BattleMetas.Instance.GetFunctionSeqRes(5)!.Clips.Select(clip => (clip.Priority, clip.StartTimeMs)));
    }

    [Fact]
    public void AModeStocksEveryPieceThatIsNotSpecialUnlessItListsItsOwn()
    {
        Assert.True(Build("""
            define unit: [ComTransform, ComPhysics2D, ComGridOccupy]
            define named: {texts: {Name: {en: A, zh: A}}}
            entity owl: {id: 9100/9200/9300, $named: , ComMetas: [$unit, {ComChessmanUnit: {MaxHp: 1/2/3}}]}
            entity fox: {id: 7100/7200/7300, $named: , ComMetas: [$unit, {ComChessmanUnit: {MaxHp: 1/2/3}}]}
            entity elf: {id: 5100/5200/5300, $named: , ComMetas: [$unit, {ComChessmanUnit: {MaxHp: 1/2/3}}]}
            entity pet: {id: 8100, $named: , ComMetas: [$unit, {ComChessmanUnit: {UnitFlag: SummonMonster}}]}
            define levels: {PlayerLvlInfos: [{CardProbByQuality: 100%}, {CardProbByQuality: 100%}]}
            config:
              VexmoorModeCustom: [{$levels: , SpecialChessmanInfos: {EntityResId: elf*1}}, {$levels: , HeroChessmanIds: 9}]
            """), Report);

        // The ids come out sorted, not in the order written, and pet is left out because of its
        // SummonMonster flag.
        Assert.Equal([5u, 7, 9], BattleConfig.Instance.HeroChessmanIds);
        // The first mode lists no pieces and gets all but elf, which it names as special. The
        // second keeps just the 9 it lists.
        Assert.Equal([[7u, 9], [9u]], BattleConfig.Instance.VexmoorModeCustom.Select(mode => mode.HeroChessmanIds));
    }

    private string Shown(uint skillId, string part)
    {
        // The equals sign belongs to the key, so that Desc does not also match the line of Desc2,
        // which Single would refuse.
        string key = $"Skill_{skillId}_{part}=";
        string text = File.ReadLines(Path.Combine(Output, BattleStep.TextsFile("en"))).Single(line => line.StartsWith(key))[key.Length..];
        SkillRes skill = BattleMetas.Instance.GetSkillRes(skillId)!;
        // The numbers are taken from the loaded record at this moment, which is why a change to it
        // shows in the next call.
        return ObjectMemberReflector.Format(text, skill, skill.DescParams);
    }

    private bool Build(string source)
    {
        // Each build overwrites the source of the one before, but figures and portraits written in
        // between stay for the next.
        Write("battle/a.yaml", source);
        Write("battle/board.yaml", Board);
        bool built = Run(new BattleStep());
        // Done after a failed run too, so a test must look at the result before it trusts the
        // records.
        FolderRecordFiles.Use(Output);
        return built;
    }
}
