using System.Security.Cryptography;

namespace Vexmoor.Server;

/// <summary>
/// The server's side of one match. It simulates nothing: it admits the listed players, puts their operations into one order and
/// repeats that to everybody. It has no thread and no clock; its owner calls <see cref="Update"/> with the time.
/// </summary>
public sealed partial class BattleRelay(RelayMatch match, long createdMs)
{
    /// <summary>How long a match waits for its players.</summary>
    internal const int LingerMs = 300_000;

    // A line is repeated to everybody with more fields, and must still fit a message.
    private const int MaxChatBytes = 4096;

    private readonly Seat[] _seats = [.. match.Players.Where(player => !player.IsRobot).Select(player => new Seat(player))];
    private readonly SequenceStream _stream = new();
    private readonly CommandBacklog _backlog = new();
    private long _nowMs = createdMs;
    private long _lastAliveMs = createdMs;
    private long _beginMs;
    private long _nextSequenceMs;
    private bool _isOutOfTime;

    public RelayMatch Match { get; } = match;

    /// <summary>The whole stream so far; played again, it gives the same match.</summary>
    public IReadOnlyList<CSDTPvpSeq> Sequences => _stream.Sequences;

    public bool HasBegun => Sequences.Count > 0;

    /// <summary>The match has long been over or deserted, and the relay can be dropped.</summary>
    public bool IsSpent => _nowMs - _lastAliveMs >= LingerMs;

    /// <summary>More than the rounds that the clients can have played.</summary>
    public uint PossibleRounds => HasBegun ? (uint)((_nowMs - _beginMs) / MatchPace.ShortestRoundMs) + 1 : 0;

    private long LoadingLeftMs { get => Math.Max(0, field - _nowMs); } = createdMs + match.LoadingLimitMs;

    public void Update(long nowMs)
    {
        _nowMs = nowMs;
        if (Result != null)
        {
            return;
        }

        if (!_isOutOfTime && _seats.Any(seat => seat.Link != null))
        {
            _lastAliveMs = nowMs;
        }

        if (!HasBegun && (LoadingLeftMs == 0 || _seats.All(seat => seat.HasLoaded)))
        {
            Begin();
        }
        else if (HasBegun && nowMs >= _nextSequenceMs)
        {
            CloseSequence();
        }

        DecideBallots();
    }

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
        DecideBallots();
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
    }

    public void CloseLinks()
    {
        foreach (Seat seat in _seats)
        {
            seat.Link?.Close();
        }
    }

    internal bool Seats(IRelayLink link) => SeatOf(link) != null;

    /// <summary>The last round that a player has lived through; for a robot, the last of the match.</summary>
    internal uint LastRoundOf(PvpPlayerData player) =>
        Array.Find(_seats, seat => seat.Player.Index == player.Index)?.LastRound ?? _seats.Max(seat => seat.LastRound);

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
        if (seat == null || request.Req.PvpLogin.PvpId != Match.PvpId || (SeatOf(link) ?? seat) != seat)
        {
            link.Send(AnswerTo(request, RESULT.AUTHENTIC_FAIL));
            return;
        }

        IRelayLink? replaced = seat.Link;
        seat.TakeLink(link, _nowMs);
        if (replaced != link)
        {
            replaced?.Close();
        }

        byte[] key = RandomNumberGenerator.GetBytes(CsMsgCryptor.KeyLength);
        CSTcpMsg answer = AnswerTo(request, RESULT.SUCCESS);
        answer.Rsp.PvpLogin = new CSRspPvpLogin
        {
            PvpId = Match.PvpId,
            Mode = Match.Mode,
            MeleeRule = Match.MeleeRule,
            CreateTime = Match.CreateTime,
            MaxGameSecs = (uint)Match.MaxGameSecs,
            SeqUpdate = (uint)Match.SeqUpdateMs,
            Players = { Match.Players },
            TcpKey = Google.Protobuf.ByteString.CopyFrom(key),
            CurSeq = (uint)Sequences.Count,
            LoadingUILeftTime = HasBegun ? 0 : (uint)((LoadingLeftMs + 999) / 1000),
            ReadyPlayers = { _seats.Where(other => other.HasLoaded).Select(other => other.Player.Id) },
        };
        link.Send(answer);
        link.UseKey(key);
    }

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
                seat.NoteRound(Math.Min(body.RoundReport?.Round ?? 0, PossibleRounds), _nowMs);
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
            || !seat.Talk.TrySpend(_nowMs))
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
            NoteAct(seat);
        }
    }

    private bool TakeOperation(Seat seat, SeqData? operation)
    {
        if (operation == null || Result != null || !IsClientOperation(operation) || !MayActFor(seat, operation)
            || !_backlog.TryAdd(seat, operation))
        {
            return false;
        }

        NoteAct(seat);
        return true;
    }

    // The clients decide the same in the frame in which it runs; a command that all would drop need not take up a frame.
    private bool MayActFor(Seat seat, SeqData operation) => operation.PlayerID == seat.Player.Index
        || (operation.Type != SEQTYPE.SEQTYPE_GIVE_UP && Array.Exists(_seats, mate =>
            mate.Player.Index == operation.PlayerID && mate.Player.Camp == seat.Player.Camp && !mate.IsAnnounced));

    private void NoteAct(Seat seat)
    {
        seat.HasActed = true;
        seat.NotePlay(_nowMs);
    }

    private CSRspPvpSeqs RepeatStream(Seat seat, uint begin)
    {
        CSRspPvpSeqs run = _stream.RunFrom(begin);
        seat.PlaysAnew |= begin == 0;
        if (!seat.PlaysAnew)
        {
            TellMissedVerdicts(seat);
        }

        // The newest sequence shows the client that a run which had to be cut is not the whole of it.
        if (begin + run.Seqs.Count < Sequences.Count)
        {
            seat.Link?.Send(NewestSequence());
        }

        return run;
    }

    private void Begin()
    {
        _beginMs = _nextSequenceMs = _nowMs;
        Broadcast(new CSTcpMsg(CSMsgID.NTF_PVP_BEGIN) { Ntf = { PvpBegin = new CSNtfPvpBegin { PvpId = Match.PvpId } } });
        CloseSequence();
    }

    private void CloseSequence()
    {
        if (!_isOutOfTime && _nowMs - _beginMs >= Match.MaxGameSecs * 1000L)
        {
            _isOutOfTime = true;
            _stream.Add(0, new SeqData { Type = SEQTYPE.SEQTYPE_GAMETIME_MAX });
        }

        _nextSequenceMs = _nowMs + Match.SeqUpdateMs - (_nowMs - _nextSequenceMs) % Match.SeqUpdateMs;
        foreach ((Seat seat, SeqData operation) in _backlog.Take(_nowMs - _beginMs, _nextSequenceMs - _beginMs))
        {
            _stream.Add(seat.Player.Index, operation);
        }

        _stream.Close(_nowMs);
        Broadcast(NewestSequence());
    }

    private CSTcpMsg NewestSequence() => new(CSMsgID.NTF_PVP_SEQ) { Ntf = { PvpSeq = _stream.Newest } };
}
