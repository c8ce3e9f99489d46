/*
 * Offers each account one gift by mail while the server's clock is between two dates. The login
 * answer carries the dates, a notice after login tells whether the gift is still to be had, and
 * Claim hands it out and marks the stored record.
 */
namespace Vexmoor.Server;

/// <summary>The gift for those who come early: one for each account, between two dates of the server's constants.</summary>
internal sealed class EarlyGift(Tables tables, Calendar calendar)
{
    /// <summary>
    /// Both dates are read once, when this object is made, and both belong to the offer.
    /// </summary>
    private readonly long _begin = Calendar.SecondsOf(tables.Global.AlphaActivityBeginTime);
    private readonly long _end = Calendar.SecondsOf(tables.Global.AlphaActivityEndTime);

    private bool IsOffered => _begin <= calendar.Seconds && calendar.Seconds <= _end;

    // The answer has no place for items, so they go by mail.
    [Handles(CSMsgID.REQ_GET_ALPHA_ACTIVITY_AWARD)]
    private CSRspGetAlphaActivityAward Claim(Player player)
    {
        Refuse.Unless(IsOffered, RESULT.FUNCTION_NOT_OPEN);
        Record record = player.Get<Record>();
        Refuse.If(record.IsClaimed, RESULT.AWARDS_BE_GOTTEN);
        record.IsClaimed = true;
        GlobalInfo global = tables.Global;
        player.Raise(new MailSent(global.AlphaTitle, global.AlphaContent, global.AlphaAwards, SOURCE.ALPHA_ACTIVITY));
        return new();
    }

    /// <summary>
    /// The dates go out even when the offer is over or the gift is claimed.
    /// </summary>
    [Hears]
    private void Fill(Player player, LoggingIn login)
    {
        login.Answer.AlphaActivityBeginTime = _begin;
        login.Answer.AlphaActivityEndTime = _end;
    }

    /// <summary>
    /// LoggedIn is raised after the login answer has been filled, when the player already counts as
    /// online.
    /// </summary>
    [Hears]
    private void TellState(Player player, LoggedIn login)
    {
        if (IsOffered)
        {
            player.Notify(new CSNtfAlphaActivity
            {
                State = player.Get<Record>().IsClaimed
                    ? ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_AWARDED
                    : ALPHA_ACTIVITY_STATE.ALPHA_ACTIVITY_STATE_CAN_GET,
            });
        }
    }

    [Stored("early-gift")]
    private sealed class Record
    {
        public bool IsClaimed { get; set; }
    }
}
