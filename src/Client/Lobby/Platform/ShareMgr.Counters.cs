/*
 * Holds the player's share and invite counts with their limits, and the events that tell listeners
 * of a change. Setting a count raises nothing, so whoever changes one calls the matching Notify
 * method afterwards; the handlers for a new day and a new week do both themselves.
 */
namespace Vexmoor.Client;

public sealed partial class ShareMgr
{
    public event Action? DataChgDlg;

    public event Action? InviteDataChgDlg;

    /// <summary>A new day or week has begun.</summary>
    public event Action? ShareDataChgDlg;

    public uint CurAwdDayCnt { get; set; }

    public uint MaxAwdDayCnt { get; set; }

    public uint CurAwdWeekCnt { get; set; }

    public uint MaxAwdWeekCnt { get; set; }

    public uint TotalGoldAwdCnt { get; set; }

    public string InviteCode { get; set; } = "";

    public uint InviteTotalCnt { get; set; }

    public uint InviteWeekCnt { get; set; }

    public uint MaxInviteWeekCnt { get; set; }

    public bool CanGetShareAward => CurAwdDayCnt < MaxAwdDayCnt && CurAwdWeekCnt < MaxAwdWeekCnt;

    /// <summary>
    /// The smaller remainder counts: day 1 of 3 and week 6 of 7 leave 1. CanGetShareAward is tested
    /// first because a uint subtraction would wrap when a count exceeds its limit.
    /// </summary>
    public uint CurCanGetShareAwardCnt => CanGetShareAward ? Math.Min(MaxAwdDayCnt - CurAwdDayCnt, MaxAwdWeekCnt - CurAwdWeekCnt) : 0;

    public override void OnLogin(CSRspLogin login) => Clear();

    public override void Clear()
    {
        CurAwdDayCnt = CurAwdWeekCnt = TotalGoldAwdCnt = InviteTotalCnt = InviteWeekCnt = 0;
        // With the limits at 0, CanGetShareAward is false until they are set again.
        MaxAwdDayCnt = MaxAwdWeekCnt = MaxInviteWeekCnt = 0;
        InviteCode = "";
    }

    public void NotifyDataChange() => Guarded.Call(DataChgDlg);

    public void NotifyInviteDataChg() => Guarded.Call(InviteDataChgDlg);

    public void NotifyShareDataChg() => Guarded.Call(ShareDataChgDlg);

    [CsTcpMsgCallback(CSMsgID.NTF_PASS_DAY)]
    private void NtfSharePassDay(CSTcpMsg msg)
    {
        if (msg.Ntf.PassDay != null)
        {
            CurAwdDayCnt = 0;
            NotifyShareDataChg();
        }
    }

    [CsTcpMsgCallback(CSMsgID.NTF_PASS_WEEK)]
    private void NtfPassWeek(CSTcpMsg msg)
    {
        if (msg.Ntf.PassWeek != null)
        {
            CurAwdWeekCnt = 0;
            NotifyShareDataChg();
        }
    }
}
