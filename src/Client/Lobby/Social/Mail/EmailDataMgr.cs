namespace Vexmoor.Client;

/// <summary>The player's mailbox. Screens hold its records, and see their flags change.</summary>
public sealed class EmailDataMgr : AccountManager<EmailDataMgr>
{
    private const float ClaimLockSeconds = 8;

    private readonly List<CSDTMail> _mails = [];

    public event Action? DataChangeDlg;

    /// <summary>Gifts have been claimed and booked.</summary>
    public event Action<CSRspGetMailAward>? AwardNtfDlg;

    /// <summary>Whole days since that server time.</summary>
    public static int GetPassDay(long time) => (int)(Math.Max(0, Util.GetSvrUtcTime() - Math.Max(0, time)) / TimeSpan.SecondsPerDay);

    // All mails follow every login, with the flags that hold: a claim may have gone through while its answer was lost.
    public override void OnLogin(CSRspLogin login) => Clear();

    public override void Clear() => _mails.Clear();

    /// <summary>In the order in which they came.</summary>
    public IReadOnlyList<CSDTMail> GetEmailList() => _mails;

    public CSDTMail? GetEmailDataById(ulong emailId) => _mails.Find(mail => mail.Id == emailId);

    public bool CheckEmailCanGet() => _mails.Exists(HasGifts);

    /// <summary>The number of mails that have not been opened.</summary>
    public int GetRedCountMakeRead() => _mails.Count(mail => !mail.IsRead);

    /// <summary>A mail that is held already stays as it is.</summary>
    public void UpdateEmailData(CSDTMail mail)
    {
        if (GetEmailDataById(mail.Id) == null)
        {
            _mails.Add(mail);
        }
    }

    public void ReqReadEmail(ulong emailId) =>
        HallRequest.Send(new(CSMsgID.REQ_READ_MAIL) { Req = { ReadMail = new() { Id = emailId } } }, _ =>
        {
            // Not the answer's id: a wrong one would have the open mail ask again for ever.
            GetEmailDataById(emailId)?.IsRead = true;
            Guarded.Call(DataChangeDlg);
        }, options: HallRequestOptions.Lock);

    /// <param name="emaild">0 claims the gifts of all mails.</param>
    public void ReqCanGetEmailAward(ulong emaild)
    {
        if (!CheckEmailCanGet())
        {
            UIPopupTips.ShowLocalized("HallEmailNoeGet");
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_GET_MAIL_AWARD) { Req = { GetMailAward = new() { Id = emaild } } }, then: answer =>
        {
            if (answer?.Rsp is { ErrCode: RESULT.SUCCESS, GetMailAward: { } claimed })
            {
                // Also those that came while the request was on its way, as the server had them by then.
                OnClaimed(_mails.FindAll(mail => emaild == 0 ? HasGifts(mail) : mail.Id == emaild), claimed);
            }
            else if (answer != null)
            {
                UIPopupTips.ShowLocalized("HallEmailMessage_0");
            }

            Guarded.Call(DataChangeDlg);
        }, options: HallRequestOptions.Lock, lockSeconds: ClaimLockSeconds);
    }

    private static bool HasGifts(CSDTMail mail) => mail.Awards.Count > 0 && !mail.IsGetAward;

    private void OnClaimed(List<CSDTMail> mails, CSRspGetMailAward answer)
    {
        foreach (CSDTMail mail in mails)
        {
            mail.IsGetAward = true;
            mail.IsRead = true;
        }

        UIPopupAward.Show(AwardConsumeHandler.AddAward(answer.Awards));
        Guarded.Call(AwardNtfDlg, answer);
    }

    [CsTcpMsgCallback(CSMsgID.NTF_MAILS)]
    private void OnNtfNewEmail(CSTcpMsg msg)
    {
        foreach (CSDTMail mail in msg.Ntf.Mails)
        {
            UpdateEmailData(mail);
        }

        Guarded.Call(DataChangeDlg);
    }
}
