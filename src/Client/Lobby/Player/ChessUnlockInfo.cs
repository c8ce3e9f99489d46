/*
 * Keeps the best star per piece and passes new ones to the hall server through a queue.
 * ReqChessCombine adds a report, InternalReqChessCombine sends the first in the list, and
 * SendNextLater drops it once answered and schedules the next. Login must run before the queue is
 * used for an account, because it decides whether the waiting reports still belong to it.
 */
namespace Vexmoor.Client;

/// <summary>The highest star that the player has reached with each piece. New ones are reported to the server, one at a time.</summary>
public sealed class ChessUnlockInfo
{
    private const float PauseSeconds = 0.5f;

    private readonly Dictionary<uint, uint> _stars = [];

    // Kept over a logout, for the next login of the same account.
    private readonly List<(uint Id, uint Star)> _reports = [];
    private string _reportsOwner = "";
    private int _retryFactor;

    public void AddChessMaxStar(uint id, uint star) => _stars[id] = Math.Max(star, _stars.GetValueOrDefault(id));

    /// <summary>Every piece has its first star.</summary>
    public uint GetChessUnlockMaxStar(uint id) => Math.Max(1, _stars.GetValueOrDefault(id));

    public bool CheckIsUnLock(uint id, uint star) => GetChessUnlockMaxStar(id) >= star;

    public void Login(CSRspLogin rspLogin)
    {
        foreach ((uint id, uint star) in rspLogin.Chess)
        {
            AddChessMaxStar(id, star);
        }

        _retryFactor = 0;
        if (rspLogin.Id != _reportsOwner)
        {
            _reportsOwner = rspLogin.Id;
            _reports.Clear();
        }

        InternalReqChessCombine();
    }

    public void Logout()
    {
        _stars.Clear();
        Scheduler.Instance.RemoveTask(InternalReqChessCombine);
    }

    public void ReqChessCombine(uint chessId, uint chessStar)
    {
        // Since every piece counts as having star 1, a report of star 1 is never queued.
        if (!CheckIsUnLock(chessId, chessStar) && !_reports.Contains((chessId, chessStar)))
        {
            _reports.Add((chessId, chessStar));
            InternalReqChessCombine();
        }
    }

    private void InternalReqChessCombine()
    {
        // Nothing is rescheduled here. While a request is awaited, its own callback goes on with
        // the queue; when offline, the reports stay until the next login or new report.
        if (_reports is not [var report, ..] || SelfPlayerInfo.Instance.Offline || HallRequest.IsAwaited(CSMsgID.REQ_CHESS_COMBINE))
        {
            return;
        }

        HallRequest.Send(new(CSMsgID.REQ_CHESS_COMBINE) { Req = { ChessCombine = new() { ChessId = report.Id, Star = report.Star } } },
            _ => AddChessMaxStar(report.Id, report.Star), answer => SendNextLater(report, isAnswered: answer != null));
    }

    private void SendNextLater((uint Id, uint Star) report, bool isAnswered)
    {
        if (isAnswered)
        {
            _reports.Remove(report);
        }

        // Any answer, even a refusal, gives factor 1 and a pause of 0.5 s. Time-outs in a row give
        // 2, 4, 8, so 1 s, 2 s, 4 s.
        _retryFactor = isAnswered ? 1 : Math.Max(_retryFactor * 2, 2);
        if (_reports.Count > 0)
        {
            Scheduler.Instance.RemoveTask(InternalReqChessCombine);
            Scheduler.Instance.AddSingleTask(InternalReqChessCombine, _retryFactor * PauseSeconds);
        }
    }
}
