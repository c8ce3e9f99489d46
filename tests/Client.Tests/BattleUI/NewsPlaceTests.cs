/*
 * A bot plays a match up to round 6, which is then paused in the wanted phase. The test goes
 * through a list of screen states, and in each one tries every size, shows four kinds of passing
 * message together and asks NoticeCheck what they cover. Each finding becomes a line of text, and
 * the test fails if there are any.
 */
namespace Vexmoor.Client.Tests;

/// <summary>What is said in passing covers no control and no figure, whatever is open, at any shape of the screen.</summary>
public sealed class NewsPlaceTests : BoardTest
{
    private static readonly (int Width, int Height)[] Sizes = [(2436, 1125), (1024, 768), (1334, 750)];

    [Theory]
    [InlineData(RoundPhase.Prepare, false, false)]
    [InlineData(RoundPhase.Battle, false, true)]
    [InlineData(RoundPhase.Prepare, true, false)]
    public void ToastsNewsAndStreaksKeepClear(RoundPhase phase, bool isTeam, bool isWeekly)
    {
        BattleCreateInfo info = BotMatch.Create(8, 7, modeEntry: isTeam ? TeamMode : 0);
        info.PlayerList.ForEach(static player => player.UserName = "Pip");
        (info.PvpMode, info.MeleeRule) = isWeekly ? (PVPMODE.MELEE, 1) : (info.PvpMode, info.MeleeRule);
        Play(info);
        CatchUpTo(6, phase);
        // The seat goes to the player only now, because the bot had to play it during the catching
        // up.
        Host.IsComputer = false;
        Host.SetEquips([.. EquipmentResManager.Instance.EquipmentList.Take(4).Select(item => item.ResId)]);
        // The pause must come after this moment of the phase, or the screen would stay as it is
        // before ReadyAfterMs.
        PlayUntil(() => Match.PhaseLastTimeMs > UIBattleInfoPanel.ReadyAfterMs);
        // Time in the match stands still from here, so the phase cannot change during the 27
        // checks of nine states at three sizes.
        Match.FrameSynchr.IsPaused = true;
        (string Name, Action Open)[] states =
        [
            ("nothing", () => SetShop(open: false)),
            ("the stall", () => SetShop(open: true)),
            ("a piece", () =>
            {
                SetShop(open: false);
                Board.SetChessmanInfoActive(true, Host.HandCards[0]);
            }),
            ("a recipe", () =>
            {
                Driver.Tap("Button_Equip");
                Driver.Tap("UIBattleEquipPanel/Cell[0]");
            }),
            ("the record", () => Driver.Tap("Button_Record")),
            ("the line-ups", () => Driver.Tap("Button_OpenDes")),
            ("the chat", () =>
            {
                // The states build on each other. This closes the line-ups that the step before
                // opened, just as Back closes the chat and the settings below, so their order
                // matters.
                Driver.Tap("Button_CloseDes");
                UIChat.OpenUI(null);
            }),
            ("the settings", () =>
            {
                Driver.Back();
                UIBattleSettings.OpenUI();
            }),
            ("the book", () =>
            {
                Driver.Back();
                UIBattlePicBook.OpenUI(null);
            }),
        ];
        // Findings are gathered instead of failing at the first, so one run names every size and
        // state that needs work.
        List<string> faults = [];
        foreach ((string name, Action open) in states)
        {
            open();
            foreach ((int width, int height) in Sizes)
            {
                Screen.Resize(width, height);
                // The messages are shown anew for each size, so they are laid out for it and have
                // not run out.
                SayAllAtOnce();
                faults.AddRange(
                    from notice in Notices()
                    from covered in NoticeCheck.CoveredBy(notice)
                    select $"{width}x{height} with {name}: {notice.Name} covers {covered}");
            }
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static void SayAllAtOnce()
    {
        UIPopupTips.ShowLocalized("Battle_TeamHint");
        UIBattleFlashTips.ShowTips(new(Host.GetShowItem(ITEMTYPE.STREAK_WIN_TOOLTIP), 5, 0, Localization.GetText("Battle_Tips_0", "Pip Marl", 5)));
        UIBarragePanel.Instance.SendText("Odda: Good luck, everybody");
        UIMarquee.Open(new MarqueeData { ShowContent = "The fair closes at midnight" });
        // Ten frames of 0.1 seconds give all four messages one second to come in.
        Frames(10, 0.1);
    }

    private static IEnumerable<RectTransform> Notices() =>
    [
        UIPopupTips.Instance.TxtLayout.RectTransform, UIBattleFlashTips.Instance.Container, UIBarragePanel.Instance.Content,
        UIMarquee.Instance.MarqueeTrans,
    ];
}
