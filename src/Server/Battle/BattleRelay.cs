using System.Security.Cryptography;

namespace Vexmoor.Server;

/// <summary>
/// The server's side of one match: it admits the listed players, puts their operations into one order and repeats that to everybody,
/// also to the <see cref="Witness"/>. It has no thread; its owner calls <see cref="Update"/> with the time.
/// </summary>
public sealed partial class BattleRelay
{
    /// <summary>How long a match waits for its players.</summary>
    internal const int LingerMs = 300_000;

    /// <summary>A line is repeated to everybody with more fields, and must still fit a message.</summary>
    internal const int MaxChatBytes = 4096;

    // A game whose line breaks logs in again at once, and then every two seconds.
    private const int ReconnectMs = 10_000;

    // Of a match that nobody waits for.
    private const int StepAheadMs = 500;

    // A longer gap is time in which the server stood still, maybe with its whole machine. The match goes on where it was.
    private const int LongestUpdateMs = 1000;

    private readonly Seat[] _seats;
    private readonly SequenceStream _stream = new();
    private readonly CommandBacklog _backlog = new();
    private readonly long _loadingEndMs;
    private long _uptimeMs;

    // The match's own time. All other times of the match are in it.
    private long _nowMs;
    private long _beginMs;
    private long _nextSequenceMs;
    private long? _endedMs;
    private bool _isOutOfTime;
    private bool _isAhead;

    public BattleRelay(RelayMatch match, long createdMs)
    {
        Match = match;
        _uptimeMs = _nowMs = createdMs;
        _loadingEndMs = createdMs + match.LoadingLimitMs;
        _seats = [.. match.Players.Where(player => !player.IsRobot).Select(player => new Seat(player, createdMs))];
        Witness = new Witness(Describe());
    }

    public RelayMatch Match { get; }

    public Witness Witness { get; }

    /// <summary>The whole stream so far; played again, it gives the same match.</summary>
    public IReadOnlyList<CSDTPvpSeq> Sequences => _stream.Sequences;

    public bool HasBegun => Sequences.Count > 0;

    /// <summary>The match has been over for so long that no game can be behind, and the relay can be dropped.</summary>
    public bool IsSpent => _nowMs - _endedMs >= (_isAhead ? 0 : LingerMs);

    /// <summary>Nobody plays or watches, or will come back: only the result is still of interest.</summary>
    public bool IsAbandoned => HasBegun && Result == null && (_isAhead || Array.TrueForAll(_seats, HasLeft));

    /// <summary>The match is not over, or a game that is still in it may be behind.</summary>
    public bool IsInUse => Result == null || Array.Exists(_seats, seat => seat.Link != null);

    /// <summary>Everybody is out, and only bots play on.</summary>
    public bool IsDecided => HasBegun && Array.TrueForAll(_seats, seat => FallOf(seat.Player.Index) != null);

    private long LoadingLeftMs => Math.Max(0, _loadingEndMs - _nowMs);

    public void Update(long uptimeMs)
    {
        _nowMs += Math.Min(uptimeMs - _uptimeMs, LongestUpdateMs);
        _uptimeMs = uptimeMs;
        if (!IsInUse || _isAhead)
        {
            return;
        }

        if (!HasBegun && (LoadingLeftMs == 0 || _seats.All(seat => seat.HasLoaded)))
        {
            Begin();
        }
        else if (HasBegun && _nowMs >= _nextSequenceMs)
        {
            _nextSequenceMs = _nowMs + Match.SeqUpdateMs - (_nowMs - _nextSequenceMs) % Match.SeqUpdateMs;
            CloseSequence(_nowMs, _nextSequenceMs);
        }
    }

    /// <summary>Computes a little more of an abandoned match, ahead of the clock. From then on it takes no more logins.</summary>
    public void RunAhead()
    {
        _isAhead = true;
        long atMs = Sequences[^1].Ts + StepAheadMs;
        CloseSequence(atMs, atMs + StepAheadMs);
    }

    /// <summary>Whether the player was away for so long that they are not paid for what becomes of them.</summary>
    public bool HasDeserted(string playerId) => _seats.First(seat => seat.Player.Id == playerId).MsAway(_nowMs) >= LingerMs;

    /// <summary>Takes a request. A line that has not logged in can do nothing else.</summary>
    public void Receive(IRelayLink link, CSTcpMsg request)
    {
        if (request.MessageType != CSTcpMsgType.Request)
        {
            return;
        }

        if (request.Head.MsgId == CSMsgID.REQ_PVP_LOGIN)
        {
            Login(link, request);
            return;
        }

        CSTcpMsg answer = AnswerTo(request, RESULT.SUCCESS);
        if (SeatOf(link) is not { } seat)
        {
            answer.Rsp.ErrCode = RESULT.AUTHENTIC_FAIL;
        }
        else if (!Serve(seat, request, answer.Rsp))
        {
            answer.Rsp.ErrCode = RESULT.FAIL;
        }

        link.Send(answer);
    }

    public void Disconnected(IRelayLink link)
    {
        if (SeatOf(link) is not { } seat)
        {
            return;
        }

        if (seat.HasActed)
        {
            _backlog.AddPresence(seat, SEQTYPE.SEQTYPE_OFFLINE);
        }

        seat.LoseLink(_nowMs);
        if (seat.IsSentOut)
        {
            seat.IsSentOut = false;
            SentOut?.Invoke(seat.Player.Id);
        }
    }

    public void CloseLinks()
    {
        foreach (Seat seat in _seats)
        {
            seat.Link?.Close();
        }
    }

    public void CloseLinkOf(string playerId) => Array.Find(_seats, seat => seat.Player.Id == playerId)?.Link?.Close();

    internal bool Seats(IRelayLink link) => SeatOf(link) != null;

    internal static CSTcpMsg AnswerTo(CSTcpMsg request, RESULT result) =>
        new(MessageRegistry.ResponseTo(request.Head.MsgId)) { Rsp = { Seq = request.Req.Seq, ErrCode = result } };

    /// <summary>Whether it is of a type that clients may send, with the payload that the type needs.</summary>
    private static bool IsClientOperation(SeqData operation) => operation.Type switch
    {
        SEQTYPE.SEQTYPE_MOVE_CHESSMAN => operation.MoveChessman != null,
        SEQTYPE.SEQTYPE_LOCK_SHOP => operation.LockShop != null,
        SEQTYPE.SEQTYPE_COMPOSE_EQUIPMENT => operation.ComposeEquipment != null,
        SEQTYPE.SEQTYPE_PICK_EQUIPMENT => operation.PickEquipment != null,
        SEQTYPE.SEQTYPE_MOVE_CHESS_PLAYER => operation.MoveChessPlayer != null,
        SEQTYPE.SEQTYPE_GIVE_UP => operation.GiveUp != null,
        SEQTYPE.SEQTYPE_REFRESH_SHOP or SEQTYPE.SEQTYPE_ADD_PLAYER_EXP or SEQTYPE.SEQTYPE_ROUND_READY => true,
        _ => false,
    };

    /// <summary>A match offers the emotes that its player had in use when it was made, also one whose loan has ended since.</summary>
    private static bool MayShow(PvpPlayerData player, uint emote) => emote == 0 || player.EmotionList?.List.Contains(emote) == true;

    private Seat? SeatOf(IRelayLink link) => Array.Find(_seats, seat => seat.Link == link);

    private void Broadcast(CSTcpMsg message, Func<Seat, bool>? only = null)
    {
        foreach (Seat seat in _seats.Where(seat => only?.Invoke(seat) != false))
        {
            seat.Link?.Send(message);
        }
    }

    private void Login(IRelayLink link, CSTcpMsg request)
    {
        Seat? seat = Array.Find(_seats, listed => listed.Player.Id == request.Req.PvpLogin?.Id);
        if (seat == null || _isAhead || request.Req.PvpLogin.PvpId != Match.PvpId || (SeatOf(link) ?? seat) != seat)
        {
            link.Send(AnswerTo(request, RESULT.AUTHENTIC_FAIL));
            return;
        }

        IRelayLink? replaced = seat.Link;
        seat.TakeLink(link);
        if (replaced != link)
        {
            replaced?.Close();
        }

        byte[] key = RandomNumberGenerator.GetBytes(CsMsgCryptor.KeyLength);
        CSTcpMsg answer = AnswerTo(request, RESULT.SUCCESS);
        answer.Rsp.PvpLogin = Describe();
        answer.Rsp.PvpLogin.TcpKey = Google.Protobuf.ByteString.CopyFrom(key);
        link.Send(answer);
        link.UseKey(key);
    }

    /// <summary>What a game needs to know to compute the match.</summary>
    private CSRspPvpLogin Describe() => new()
    {
        PvpId = Match.PvpId,
        Mode = Match.Mode,
        MeleeRule = Match.MeleeRule,
        CreateTime = Match.CreateTime,
        MaxGameSecs = (uint)Match.MaxGameSecs,
        SeqUpdate = (uint)Match.SeqUpdateMs,
        Players = { Match.Players },
        CurSeq = (uint)Sequences.Count,
        LoadingUILeftTime = HasBegun ? 0 : (uint)((LoadingLeftMs + 999) / 1000),
        ReadyPlayers = { _seats.Where(other => other.HasLoaded).Select(other => other.Player.Id) },
    };

    /// <summary>False refuses the request.</summary>
    private bool Serve(Seat seat, CSTcpMsg request, CSRspBody answer)
    {
        CSReqBody body = request.Req;
        switch (request.Head.MsgId)
        {
            case CSMsgID.REQ_LOADING_PROGRESS:
                answer.LoadingProgress = new CSRspLoadingProgress();
                return PassProgress(seat, body.LoadingProgress?.Progress ?? 0);
            case CSMsgID.REQ_PVP_PLAYER_READY:
                NoteLoaded(seat);
                return true;
            case CSMsgID.REQ_PVP_CLIENT_READY:
                Announce(seat);
                return true;
            case CSMsgID.REQ_REP_PVP_ACTION:
                answer.RepPvpAction = new CSRspRepPvpAction();
                return TakeOperation(seat, body.RepPvpAction?.Data);
            case CSMsgID.REQ_PVP_SEQS:
                answer.PvpSeqs = RepeatStream(seat, body.PvpSeqs?.BeginSeqIndex ?? 0);
                return true;
            case CSMsgID.REQ_ROUND_REPORT:
                answer.RoundReport = new CSRspRoundReport();
                TakeRound(seat, body.RoundReport?.Round ?? 0);
                return true;
            case CSMsgID.REQ_PLAYER_FINISH:
                answer.PlayerFinish = new CSRspPlayerFinish();
                return TakeElimination(seat, body.PlayerFinish);
            case CSMsgID.REQ_PVP_END:
                answer.PvpEnd = new CSRspPvpEnd();
                return TakeEnd(seat, body.PvpEnd);
            case CSMsgID.REQ_PVP_CHAT:
                answer.PvpChat = new CSRspPvpChat();
                return PassChat(seat, body.PvpChat);
            default:
                return false;
        }
    }

    private void NoteLoaded(Seat seat)
    {
        if (seat.HasLoaded)
        {
            return;
        }

        seat.HasLoaded = true;
        var ready = new CSNtfPvpPlayerReady { Id = seat.Player.Id };
        Broadcast(new CSTcpMsg(CSMsgID.NTF_PVP_PLAYER_READY) { Ntf = { NtfPvpPlayerReady = ready } }, other => other != seat);
    }

    private bool PassProgress(Seat seat, uint percent)
    {
        if (!seat.Talk.TrySpend(_nowMs))
        {
            return false;
        }

        var progress = new CSNtfLoadingProgress { Id = seat.Player.Id, Index = seat.Player.Index, Progress = Math.Min(percent, 100) };
        Broadcast(new CSTcpMsg(CSMsgID.NTF_LOADING_PROGRESS) { Ntf = { LoadingProgress = progress } }, other => other != seat);
        return true;
    }

    private bool PassChat(Seat seat, CSReqPvpChat? chat)
    {
        if (chat is not { ChatType: CHATTYPE.CHATTYPE_BATTLE or CHATTYPE.CHATTYPE_CAMP } || chat.CalculateSize() > MaxChatBytes
            || !MayShow(seat.Player, chat.Emotion) || !seat.Talk.TrySpend(_nowMs))
        {
            return false;
        }

        PvpPlayerData sender = seat.Player;
        var line = new CSNtfPvpChat
        {
            Id = sender.Id,
            Index = sender.Index,
            Level = sender.Lvl,
            Content = chat.Content,
            Emotion = chat.Emotion,
            ChatType = chat.ChatType,
        };
        Broadcast(
            new CSTcpMsg(CSMsgID.NTF_PVP_CHAT) { Ntf = { PvpChat = line } },
            other => chat.ChatType == CHATTYPE.CHATTYPE_BATTLE || other.Player.Camp == sender.Camp);
        return true;
    }

    private void Announce(Seat seat)
    {
        if (!seat.IsAnnounced)
        {
            seat.IsAnnounced = true;
            _backlog.AddPresence(seat, SEQTYPE.SEQTYPE_ON_LINE);
            seat.HasActed = true;
        }
    }

    private bool TakeOperation(Seat seat, SeqData? operation)
    {
        if (operation == null || Result != null || !IsClientOperation(operation) || !MayActFor(seat, operation)
            || IsTooEarly(operation) || !_backlog.TryAdd(seat, operation))
        {
            return false;
        }

        seat.HasActed = true;
        return true;
    }

    // The clients decide the same in the frame in which it runs; a command that all would drop need not take up a frame.
    private bool MayActFor(Seat seat, SeqData operation) => operation.PlayerID == seat.Player.Index
        || (operation.Type != SEQTYPE.SEQTYPE_GIVE_UP && Array.Exists(_seats, mate =>
            mate.Player.Index == operation.PlayerID && mate.Player.Camp == seat.Player.Camp && !mate.IsAnnounced));

    // The rules would take it in any round. Who gives up at once is paid for a match that they have not played.
    private bool IsTooEarly(SeqData operation) =>
        operation is { Type: SEQTYPE.SEQTYPE_GIVE_UP, GiveUp.Agree: true } && !Witness.OffersSurrender;

    private CSRspPvpSeqs RepeatStream(Seat seat, uint begin)
    {
        CSRspPvpSeqs run = _stream.RunFrom(begin);

        // The newest sequence shows the client that a run which had to be cut is not the whole of it.
        if (begin + run.Seqs.Count < Sequences.Count)
        {
            seat.Link?.Send(NewestSequence());
        }

        return run;
    }

    private bool HasLeft(Seat seat) => seat.MsAway(_nowMs) >= (FallOf(seat.Player.Index) == null ? LingerMs : ReconnectMs);

    private void Begin()
    {
        _beginMs = _nowMs;
        _nextSequenceMs = _nowMs + Match.SeqUpdateMs;
        Broadcast(new CSTcpMsg(CSMsgID.NTF_PVP_BEGIN) { Ntf = { PvpBegin = new CSNtfPvpBegin { PvpId = Match.PvpId } } });
        CloseSequence(_nowMs, _nextSequenceMs);
    }

    private void CloseSequence(long atMs, long nextMs)
    {
        if (!_isOutOfTime && atMs - _beginMs >= Match.MaxGameSecs * 1000L)
        {
            _isOutOfTime = true;
            _stream.Add(0, new SeqData { Type = SEQTYPE.SEQTYPE_GAMETIME_MAX });
        }

        foreach ((Seat seat, SeqData operation) in _backlog.Take(atMs - _beginMs, nextMs - _beginMs))
        {
            _stream.Add(seat.Player.Index, operation);
        }

        _stream.Close(atMs);
        Broadcast(NewestSequence());
        Witness.Follow(Sequences[^1]);
        RaiseVerdicts();
    }

    private CSTcpMsg NewestSequence() => new(CSMsgID.NTF_PVP_SEQ) { Ntf = { PvpSeq = _stream.Newest } };
}
