/*
 * Settles a fight when its area reports the result, and applies the health loss and income that
 * come with a new preparation. HandleBattleAreaEvent updates streak, gold and health and then
 * records them; the next PayRoundIncome reads that streak. OnTiredDecHp runs ahead of
 * PayRoundIncome, so a player finished by it gets no income.
 */
namespace Vexmoor.Simulation;

// What a round gives and takes: income, streaks, rewards and damage.
public partial class VexmoorContext : IBattleAreaEventHandler<BattleAreaResultEvent>
{
    public void HandleBattleAreaEvent(BattleAreaResultEvent evt)
    {
        if (PlayerMgr.GetPlayer(evt.Area.Id) is not { } player)
        {
            return;
        }

        BattleAreaResultParam fight = evt.Param;
        if (IsPlayerRound)
        {
            // A streak is positive for wins and negative for losses, and the opposite result
            // restarts it: 3 becomes -1 after a loss, -2 becomes 1 after a win. Rounds against
            // monsters leave it as it is.
            player.RoundResultCombo = fight.Result switch
            {
                WINTYPE.WINTYPE_WIN => Math.Max(player.RoundResultCombo + 1, 1),
                WINTYPE.WINTYPE_FAIL => Math.Min(player.RoundResultCombo - 1, -1),
                _ => 0,
            };
            player.GainGold(MONEYSOURCE.WIN, fight.Result == WINTYPE.WINTYPE_WIN ? ModeCfg.PlayerWinAddGold : 0);
        }

        if (fight.Result == WINTYPE.WINTYPE_FAIL)
        {
            ProcessDecPlayerHp(player, fight.DecHp);
        }

        player.GainGold(MONEYSOURCE.WIN, fight.KillRewardNum);
        player.CurRoundStat?.RecordOnRoundBattleEnd(player, evt);
    }

    /// <summary>
    /// Half of the health, rounded up: 5 loses 3, and 1 loses 1, so repeated damage does reach
    /// zero.
    /// </summary>
    protected static int TiredDamageOf(BattlePlayer player) => (player.Hp + 1) / 2;

    protected virtual void Tire(BattleTeam team)
    {
        foreach (BattlePlayer player in team.PlayerList)
        {
            if (!player.IsFinish)
            {
                player.TiredHp = TiredDamageOf(player);
                ProcessDecPlayerHp(player, player.TiredHp);
                player.IsTiredOut = player.IsFinish;
            }
        }
    }

    // From the last place upward, so that the weaker falls first. A team that loses health only moves among those already done.
    private void OnTiredDecHp()
    {
        for (int rank = PlayerMgr.RankedTeamList.Count - 1; rank >= 0; rank--)
        {
            Tire(PlayerMgr.RankedTeamList[rank]);
        }
    }

    private void PayRoundIncome()
    {
        foreach (BattlePlayer player in Players)
        {
            if (CurRound >= 2 && !player.IsFinish)
            {
                PayRoundIncome(player);
            }
        }
    }

    private void PayRoundIncome(BattlePlayer player)
    {
        player.GainGold(MONEYSOURCE.INTEREST, player.Interest);
        player.GainGold(MONEYSOURCE.ROUND_MONEY, ModeCfg.RoundAddGold.AtOrLast(CurRound));
        if (player.RoundResultCombo >= 1)
        {
            player.GainGold(MONEYSOURCE.STREAK_WIN, ModeCfg.WinComboAddGold.AtOrLast(player.RoundResultCombo));
        }
        else
        {
            // A streak of 0 lands here too and looks up 0; -2 looks up 2.
            player.GainGold(MONEYSOURCE.STREAK_FAIL, ModeCfg.LoseComboAddGold.AtOrLast(-player.RoundResultCombo));
        }

        player.GainExp(ModeCfg.RoundAddExp);
        if (!player.ShopLocked)
        {
            player.RefreshShopCards(free: true);
        }

        // Cleared after the check, so a lock holds back one refresh.
        player.ShopLocked = false;
    }
}
