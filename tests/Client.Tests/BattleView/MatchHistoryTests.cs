/*
 * Checks that what a client did earlier in its session changes neither its battle records nor the
 * outcome of a seeded match. The theory first takes records and a match digest from a fresh state,
 * then forgets the records and lives through one history. It then takes both again and compares
 * them. The records are singletons shared by the whole process, so the order of forgetting, living
 * and reading is what the test rests on.
 */
using Vexmoor.Client.Guide;

namespace Vexmoor.Client.Tests;

/// <summary>The clients of a match have each done other things before it. None of that may reach the records or the rules.</summary>
public sealed class MatchHistoryTests : LiveGameTest
{
    /// <summary>
    /// A new value needs both a row in the theory and a case in LiveThrough; without a case nothing
    /// would be lived through and the test would pass idly.
    /// </summary>
    public enum History
    {
        RecipesReadFirst,
        CardsReadFirst,
        WholeBook,
        TutorialLeft,
        WeeklyMatchLeftInAFight,
        ChineseAndResourceUpdate,
    }

    [Theory]
    [InlineData(History.RecipesReadFirst)]
    [InlineData(History.CardsReadFirst)]
    [InlineData(History.WholeBook)]
    [InlineData(History.TutorialLeft)]
    [InlineData(History.WeeklyMatchLeftInAFight)]
    [InlineData(History.ChineseAndResourceUpdate)]
    public void The_records_and_the_next_match_are_those_of_a_fresh_game(History history)
    {
        ForgetRecords();
        string[] freshRecords = Records();
        ulong freshDigest = PlayUnseen();
        // The history must begin without built records, because some histories differ only in
        // which table is read first. Afterwards nothing is forgotten, so whatever the history left
        // behind enters the comparison.
        ForgetRecords();

        LiveThrough(history);

        Assert.Equal(freshRecords, Records());
        Assert.Equal(freshDigest, PlayUnseen());
    }

    /// <summary>
    /// Drops the instances, so the next access to each builds it again.
    /// </summary>
    private static void ForgetRecords()
    {
        EquipmentResManager.DestroyInstance();
        BattleMetas.DestroyInstance();
        BattleConfig.DestroyInstance();
    }

    /// <summary>The stored records, and the tables that are built from them, in the order in which the rules meet them.</summary>
    private static string[] Records() =>
    [
        JsonMapper.ToJson(BattleMetas.Instance),
        JsonMapper.ToJson(BattleConfig.Instance),
        .. EquipmentResManager.Instance.EquipmentList.Select(item =>
            $"{item.ResId} of {Join(item.SrcEquipemnts.Select(part => (part.Data.ResId, part.Count)))} "
            + $"into {Join(item.DestEquipments.Select(result => result.ResId))}"),
        .. ChessmanCardResManager.Instance.HeroCards.SelectMany(stars => stars).Select(card =>
            $"{card.EntityResId} is {Join(card.Races.Concat(card.Professions).Select(identity => identity.ResId))}"),
    ];

    private static string Join<T>(IEnumerable<T> items) => string.Join(' ', items);

    /// <summary>
    /// Plays a two-player bot match to its end with no client around it. Seed and step are fixed,
    /// so a different digest can only come from state outside the match.
    /// </summary>
    private static ulong PlayUnseen()
    {
        using var match = new HeadlessMatch(BotMatch.Create(players: 2, seed: 7));
        while (!match.Context.Finished)
        {
            match.Advance(500);
        }

        return StateDigest.OfMatch(match.Context);
    }

    private void LiveThrough(History history)
    {
        switch (history)
        {
            case History.RecipesReadFirst:
                Assert.NotEmpty(EquipmentResManager.Instance.EquipmentList);
                break;
            case History.CardsReadFirst:
                Assert.NotEmpty(ChessmanCardResManager.Instance.HeroCards);
                break;
            case History.WholeBook:
                ReadTheBook();
                break;
            case History.TutorialLeft:
                Game.LogIn();
                GuideManager.EnterGuideBattle();
                Driver.WaitUntil(() => BattleRunState.IsInstanceActive);
                // The tutorial is left in the middle of a lesson, with its match still running.
                new Pupil(Driver).FollowUntil("Lesson_1_Fight");
                Leave();
                break;
            case History.WeeklyMatchLeftInAFight:
                Game.LogIn();
                LocalMatches.StartSpecial(
                    Array.FindIndex(BattleConfig.Instance.VexmoorModeCustom, mode => mode.Modes.Contains(PVPMODE.MELEE)));
                Driver.FrameSeconds = 0.5;
                // The context is null until the match exists, and comparing with true makes that
                // count as not yet. Half-second frames shorten the way to the first running fight.
                Driver.WaitUntil(() => BattleStuff.BattleContext?.BattleAreaList.Exists(area => area.IsRunning) == true, seconds: 120);
                Leave();
                break;
            case History.ChineseAndResourceUpdate:
                // Builds the records before the language and the configuration change, so they
                // have to withstand both.
                Assert.NotEmpty(Records());
                Localization.Instance.SetLanguage(SystemLanguage.Chinese);
                ResManager.ReloadConfig();
                break;
        }
    }

    private void ReadTheBook()
    {
        Game.LogIn();
        UIHallPicBook.OpenUI(AttachTab.PicBookEquip);
        UIHallPicBook book = Driver.WaitFor<UIHallPicBook>();
        // The hero tab comes last because the tap below needs its list. The short pass lets each
        // page work before the next replaces it.
        foreach (uint tab in (uint[])[AttachTab.PicGameManual, AttachTab.PicOperation, AttachTab.PicChessLineUp, AttachTab.PicBookHero])
        {
            Driver.Pass(0.3);
            book.ShowBtn(tab);
        }

        Driver.Tap("item_0/UIHeroItem0");
        Driver.WaitFor<UIHallPicBookHeroInfo>();
    }

    private void Leave()
    {
        GuideManager.LeaveMatch();
        // The comparison starts right after this, so the match must be fully left and the hall
        // active.
        Driver.WaitUntil(() => HallState.IsInstanceActive);
    }
}
