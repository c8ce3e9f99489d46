/*
 * Decides whether a player may give up and carries the request out. The caller checks Refusal
 * first and calls Ask only when it returns null. Ask puts the question, and a "Yes" goes on to
 * Send, which passes the command to the match and reports its result.
 */
namespace Vexmoor.Client;

/// <summary>Giving a match up: when that may be done, and the question before it.</summary>
public static class Surrender
{
    /// <summary><paramref name="settled"/> hears of a "No" at once, and of a "Yes" when the match has answered it.</summary>
    public static void Ask(BattlePlayer player, Action settled)
    {
        // The team wording is used only if the teammate is online to vote; a solo player, or one
        // whose teammate is away, gets the plain confirmation.
        string question = player.Teammate is { IsOnline: true } ? "Setting_GiveupTeam" : "Setting_GiveupConfirm";
        MatchQuestion.Ask("Setting_Surrender", question, "Common_Yes", "Common_No", answer =>
        {
            // The local player may have changed while the question was open; a "Yes" then counts
            // as a "No".
            if (answer == ButtonType.Button1 && player == BattleStuff.HostPlayer)
            {
                Send(player, settled);
            }
            else
            {
                settled();
            }
        });
    }

    /// <summary>Why the player cannot give up now; none when they can.</summary>
    public static string? Refusal(BattlePlayer player)
    {
        // The checks run in order and the first that applies gives the text.
        BattleModeConfigBase rules = player.Context.ModeCfgBase;
        if (player.IsFinish)
        {
            return Localization.GetText("Setting_AlreadyDeath");
        }

        if (player.Context.CurRound < rules.SurrenderRound)
        {
            return Localization.GetText("Settubg_Surrender_Tips", rules.SurrenderRound, 0.5);
        }

        if (player.Teammate is { } teammate && (player.IsAgreeGiveup || teammate.IsAgreeGiveup))
        {
            return Localization.GetText("Battle_VoteRuns");
        }

        // An absent teammate must have been away long enough. With a wait of 60000 ms and 45000 ms
        // gone, the text says 15 seconds.
        if (player.Teammate is { IsOnline: false } away && away.OfflineTime < rules.OfflineWaitTimeMs)
        {
            return Localization.GetText("UIBattle_Info_14", (rules.OfflineWaitTimeMs - away.OfflineTime) / 1000);
        }

        // Only teams have a pause between votes, and a last round of 0 means that none has been
        // held.
        return player is { Teammate: not null, LastGiveUpRound: not 0 } && RoundsToWait(player) >= 1 ? WaitText(player) : null;
    }

    /// <summary>
    /// After a vote in round 5 with a pause of 3, round 6 leaves 5 + 3 - 6 = 2 rounds to wait; in
    /// round 8 it is 0 and a new vote may start.
    /// </summary>
    private static int RoundsToWait(BattlePlayer player) =>
        player.LastGiveUpRound + player.Context.ModeCfgBase.GiveUpCDRound - player.Context.CurRound;

    private static string WaitText(BattlePlayer player) => Localization.GetText("UIBattle_Info_13", RoundsToWait(player));

    private static void Send(BattlePlayer player, Action settled)
    {
        void OnResult(CommandExecResult result)
        {
            settled();
            if (result == CommandExecResult.TimeInvalid)
            {
                // Worked out when the answer arrives, so it counts from the round the match has
                // reached by then.
                UIPopupTips.Show(WaitText(player));
            }
        }

        UIBattleHelper.SendCommand(FrameCommandHelper.CreatHostCommand<CommandGiveUp>(), OnResult, repeatable: true);
    }
}
