namespace Vexmoor.Server;

/// <summary>The running matches as the hall knows them: who may take a seat, who comes back, and who is settled when.</summary>
public sealed class Matches
{
    private readonly World _world;
    private readonly Addresses _addresses;
    private readonly Sessions _sessions;
    private readonly Payouts _payouts;
    private readonly BattleServer _relays = new();
    private readonly Dictionary<ulong, MatchLedger> _ledgers = [];
    private readonly Dictionary<string, MatchLedger> _playing = [];

    // The hall's line may drop while the battle's stays, so this outlasts a session.
    private readonly Dictionary<string, string> _devices = [];
    private readonly HashSet<uint> _pieces;

    public Matches(World world, Addresses addresses, Sessions sessions, Payouts payouts, Tables tables)
    {
        _pieces = [.. tables.Get<ChessInfo>().Datas.Select(piece => piece.Id)];
        _world = world;
        _addresses = addresses;
        _sessions = sessions;
        _payouts = payouts;
        _relays.Dropped += Drop;
    }

    /// <summary>The matches in which somebody is not yet settled. A relay lingers longer, but keeps no server from ending.</summary>
    public IReadOnlyCollection<ulong> Ids => _playing.Values.Select(ledger => ledger.Match.PvpId).ToHashSet();

    /// <summary>In a match and not yet settled.</summary>
    public bool IsPlaying(string accountId) => _playing.ContainsKey(accountId);

    /// <summary>The match that the player is in; none once they are settled.</summary>
    public RelayMatch? Of(string accountId) => _playing.GetValueOrDefault(accountId)?.Match;

    public BattleRelay? Find(ulong pvpId) => _relays.Find(pvpId);

    public string AddressFor(Session session) => _addresses.Of(LineKind.Battle, session.Hall);

    /// <summary>The match opens when the running transaction is saved. Its people must be on line.</summary>
    public void Open(RelayMatch match) => _world.AfterCommit(() =>
    {
        BattleRelay relay = _relays.Open(match);
        var ledger = new MatchLedger(match, new ReportedFigures(_pieces, () => relay.PossibleRounds));
        relay.PlayerFinished += verdict => Settle(ledger.TakeElimination(verdict));
        relay.PlayerFinishedAlone += (player, verdict) => Settle(ledger.TakeAlone(player, verdict));
        relay.Ended += verdict => Settle(ledger.TakeEnd(verdict));
        relay.EndedAlone += (player, verdict) => Settle(ledger.TakeAlone(player, verdict));
        _ledgers.Add(match.PvpId, ledger);
        foreach (PvpPlayerData seat in match.Players.Where(seat => !seat.IsRobot))
        {
            _playing[seat.Id] = ledger;
            _devices[seat.Id] = _sessions.Of(seat.Id)!.Login.DeviceId;
        }
    });

    internal void Receive(Line line, CSTcpMsg request)
    {
        if (request.Head.MsgId != CSMsgID.REQ_PVP_LOGIN)
        {
            _relays.Receive(line, request);
        }
        else if (request.Req.PvpLogin is { DeviceId: not "" } login && login.DeviceId == _devices.GetValueOrDefault(login.Id))
        {
            _relays.Receive(line, request);
            line.AccountId ??= Find(login.PvpId)?.Seats(line) == true ? login.Id : null;
        }
        else
        {
            // Every player of a match knows its id and those of the seats; only the device's id is never passed on.
            line.Send(BattleRelay.AnswerTo(request, RESULT.AUTHENTIC_FAIL));
        }
    }

    internal void Disconnected(Line line) => _relays.Disconnected(line);

    internal void Update(long nowMs)
    {
        _relays.Update(nowMs);
        _payouts.Update(nowMs);
    }

    [Hears(Order = HearsAttribute.Last)]
    private void CallBack(Player player, LoggedIn login) => _world.AfterCommit(() =>
    {
        if (_playing.TryGetValue(player.Id, out MatchLedger? ledger) && player.Session is { } session)
        {
            _devices[player.Id] = session.Login.DeviceId;
            var running = new CSNtfPvpStatus { PvpId = ledger.Match.PvpId, Mode = ledger.Match.Mode, PvpTCPSvrAddr = AddressFor(session) };
            session.Send(Notices.Of(running));
        }
    });

    [Hears(Order = HearsAttribute.Last)]
    private void Describe(Player player, DescribingStatus question)
    {
        if (IsPlaying(player.Id))
        {
            question.Status.PlayerStatus = player.IsOnline ? PLAYERSTATUS.PLAYERSTATUS_PVP : PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE;
        }
    }

    private void Drop(BattleRelay relay)
    {
        _ledgers.Remove(relay.Match.PvpId, out MatchLedger? ledger);
        Settle(ledger!.Desert(relay.LastRoundOf));
    }

    private void Settle(List<MatchSettled> results)
    {
        results.ForEach(result => _playing.Remove(result.Seat.Id));
        results.ForEach(_payouts.Pay);
    }
}
