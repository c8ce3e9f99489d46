/*
 * Announces fight results as banners, sounds and a line in the barrage. OnAreaEvent receives the
 * events of the match's boards and passes results on unless the match is catching up. Each result
 * may bring a streak tip and sends a line, but the banner and the gold tip are shown for the
 * watched player alone. AnnounceStreak runs first, because its answer decides whether ShowResult
 * still shows a banner.
 */
namespace Vexmoor.Client;

// What is said when a board's fight has ended.
public sealed partial class UIBattleInfoPanel
{
    /// <summary>Whoever is out with a fight is told so later in the frame of its result.</summary>
    private const float SecondsToElimination = 0.03f;

    private void OnAreaEvent(BattleAreaEventBase evt)
    {
        if (evt is BattleAreaResultEvent result && !BattleStuff.IsSpeedUpMode)
        {
            OnBattleAreaResult(result);
        }
    }

    private void OnBattleAreaResult(BattleAreaResultEvent evt)
    {
        // A board's Id is also the ID of its player, and EnemyId is looked up the same way below,
        // where null stands for a round without an opposing player.
        BattlePlayer player = _context.PlayerMgr.GetPlayer(evt.Area.Id)!;
        bool isStreakShown = AnnounceStreak(player);
        FreshOthersFight();
        if (player == _curPlayer)
        {
            ShowResult(player, evt.Param.Result, isStreakShown);
        }

        SendResultLine(player, _context.PlayerMgr.GetPlayer(evt.Area.EnemyId), evt.Param);
    }

    /// <summary>Says that other boards still fight, where the watched one doesn't.</summary>
    private void FreshOthersFight() => Rect_WaitBattleOver.SetActive(BattleStuff.LockArea is { State: not BattleAreaState.Fighting }
        && _context.BattleAreaList.Exists(static area => area.State == BattleAreaState.Fighting));

    private bool AnnounceStreak(BattlePlayer player)
    {
        int streak = player.RoundResultCombo;
        // The position of the streak in WinComboTip picks the style. A length that isn't listed
        // gives -1 and no tip: with 3 and 5 listed, a streak of 4 stays silent.
        int style = Array.IndexOf(BattleConfig.Instance.WinComboTip, streak);
        if (streak < 1 || style < 0 || !_context.IsPlayerRound)
        {
            return false;
        }

        UIBattleFlashTips.ShowTips(new UIBattleFlashTips.ShowWinTipsData(player.GetShowItem(ITEMTYPE.STREAK_WIN_TOOLTIP), streak, style,
            Localization.GetText("Battle_Tips_0", UIBattleHelper.NameOf(player), streak)));
        return true;
    }

    private void ShowResult(BattlePlayer player, WINTYPE result, bool isStreakShown)
    {
        Invoke(() => SoundResult(result), SecondsToElimination);
        UITopTipWindow banners = UITopTipWindow.Instance;
        // Null when the round has no record or no kill reward, which keeps an empty entry out of
        // the gold tip.
        GoldViewData? kills = player.CurRoundStat is { KillRewardNum: > 0 and int gold } ? new GoldViewData(GoldType.Kill, gold) : null;
        GoldViewData? prize = null;
        // A streak tip takes the place of the banner and of the win prize as well; only kill gold
        // can still be shown then.
        if (result == WINTYPE.WINTYPE_WIN && !isStreakShown)
        {
            banners.ShowTopTipBox_Win(UITopTipWindow.TipWindow.Win, player.RoundResultCombo);
            // A win against beasts gets its banner, but no prize.
            prize = _context.IsPlayerRound ? new GoldViewData(GoldType.Win, Rules.PlayerWinAddGold) : null;
        }
        else if (!isStreakShown)
        {
            banners.ShowTopTipBox(result == WINTYPE.WINTYPE_FAIL ? UITopTipWindow.TipWindow.Fail : UITopTipWindow.TipWindow.Drew, "", "",
                adjust: false);
        }

        // One of the two may still be null in the list that is passed on.
        if (prize != null || kills != null)
        {
            banners.ShowGoldTip(isPlayAnim: false, [prize, kills]);
        }
    }

    /// <summary>The last result of a player who is out with it goes unheard, under the music of that.</summary>
    private static void SoundResult(WINTYPE result)
    {
        if (!UIBattlePlayerFinish.HasInstance)
        {
            UISounds.Play(result == WINTYPE.WINTYPE_FAIL ? "Sound/UI:rounddefeat" : "Sound/UI:roundwin");
        }
    }

    private void SendResultLine(BattlePlayer player, BattlePlayer? enemy, BattleAreaResultParam fight)
    {
        // Puts the number of survivors after the name, or nothing when none are left, and colours
        // the host camp's side green.
        static string Side(string name, int left, bool isOwnCamp)
        {
            string side = Localization.WithNote(name, left == 0 ? "" : $"<color=#ffb300>{left}</color>");
            return isOwnCamp ? $"<color=#5EB026>{side}</color>" : side;
        }

        bool isOwn = player.CampId == BattleStuff.HostCamp;
        string enemyName = enemy == null ? UIBattleHelper.WildRoundName(_context.CurRound) : UIBattleHelper.NameOf(enemy);
        // The enemy is coloured only if the player isn't of the host camp, so at most one side of
        // the line is green.
        UIBarragePanel.Instance.SendText(Side(UIBattleHelper.NameOf(player), fight.SelfLeftCnt, isOwn), Sprite_Barrage_DuiZhan,
            Side(enemyName, fight.EnemyLeftCnt, !isOwn && enemy?.CampId == BattleStuff.HostCamp));
    }
}
