namespace Vexmoor.Server;

/// <summary>The running matches as the hall knows them: who may take a seat, who comes back, and who is settled when.</summary>
public sealed class Matches
{
    // By then the first game has what it shows first, and a search takes longer.
    private const int WarmUpDelayMs = 1000;

    private readonly World _world;
    private readonly Addresses _addresses;
    private readonly Sessions _sessions;
    private readonly Payouts _payouts;
    private readonly BattleRecords _records;
    private readonly Calendar _calendar;
    private readonly BattleServer _relays;
    private readonly GameContent _content;
    private readonly BadWords _badWords;
    private readonly Dictionary<string, BattleRelay> _playing = [];

    // Who may take a seat. The hall's line may drop while the battle's stays, so this outlasts a session.
    private readonly Dictionary<string, string> _devices = [];
    private bool _isCold;
    private long _warmUpMs = long.MaxValue;

    public Matches(
        World world, Addresses addresses, Sessions sessions, Payouts payouts, BattleRecords records, Calendar calendar, GameContent content,
        BadWords badWords, ServerOptions options)
    {
        _world = world;
        _addresses = addresses;
        _sessions = sessions;
        _payouts = payouts;
        _records = records;
        _calendar = calendar;
        _content = content;
        _badWords = badWords;
        _relays = new BattleServer(options.Time);
        _isCold = options.WarmsUp;
    }

    /// <summary>The matches in which somebody is not yet settled. A relay lingers longer, but keeps no server from ending.</summary>
    public IReadOnlyCollection<ulong> Ids => _playing.Values.Select(relay => relay.Match.PvpId).ToHashSet();

    /// <inheritdoc cref="BattleServer.InUse"/>
    public int InUse => _relays.InUse;

    /// <summary>In a match and not yet settled.</summary>
    public bool IsPlaying(string accountId) => _playing.ContainsKey(accountId);

    /// <summary>The match that the player is in; none once they are settled.</summary>
    public RelayMatch? Of(string accountId) => _playing.GetValueOrDefault(accountId)?.Match;

    public BattleRelay? Find(ulong pvpId) => _relays.Find(pvpId);

    public string AddressFor(Session session) => _addresses.Of(LineKind.Battle, session.Hall);

    /// <summary>The match opens when the running transaction is saved. Its people must be on line.</summary>
    public void Open(RelayMatch match)
    {
        _records.Use();
        var relay = new BattleRelay(match, _calendar.UptimeMs);
        relay.PlayerFinished += fall => Settle(relay, fall.CampResult, fall.Stat);
        relay.Ended += end =>
        {
            Settle(relay, end.CampResult, end.Stat);
            _payouts.Close(new MatchOver(match, end.CampResult));
        };
        relay.SentOut += CallBack;
        _world.AfterCommit(() =>
        {
            _relays.Open(relay);
            foreach (PvpPlayerData seat in match.Players.Where(seat => !seat.IsRobot))
            {
                _playing[seat.Id] = relay;
                _devices[seat.Id] = _sessions.Of(seat.Id)!.Login.DeviceId;
            }
        });
    }

    internal void Receive(Line line, CSTcpMsg request)
    {
        // The relay refuses a longer line, so nobody searches that for bad words.
        if (line.AccountId is { } sender && request.Req.PvpChat is { } chat && chat.CalculateSize() <= BattleRelay.MaxChatBytes
            && Judge(sender, chat) is { } refusal)
        {
            line.Send(BattleRelay.AnswerTo(request, refusal.Code));
        }
        else if (request.Head.MsgId != CSMsgID.REQ_PVP_LOGIN)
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

    /// <summary>For the last moment of a server: without it, the history would show the bots as still playing.</summary>
    internal void Conclude() => _relays.Conclude();

    internal void Disconnected(Line line) => _relays.Disconnected(line);

    internal void Update(long nowMs)
    {
        if (nowMs >= _warmUpMs)
        {
            _warmUpMs = long.MaxValue;
            WarmUp();
        }

        _relays.Update(nowMs);
        _payouts.Update(nowMs);
    }

    /// <summary>Why the town would not let this be said either, if so. Its length, level and pause do not count at a table.</summary>
    private Refusal? Judge(string senderId, CSReqPvpChat chat) => _world.Transact(() =>
    {
        bool isMuted = _world.Open(senderId).Get<ChatAccount>().IsMuted(_calendar.Seconds);
        Refuse.If(isMuted && chat.ChatType == CHATTYPE.CHATTYPE_BATTLE, RESULT.WORLD_CHAT_SILENCE);
        Refuse.If(_badWords.AreIn(chat.Content), RESULT.DIRTY_WORD);
    });

    [Hears(Order = HearsAttribute.Last)]
    private void CallBack(Player player, LoggedIn login) => _world.AfterCommit(() =>
    {
        if (_isCold)
        {
            _isCold = false;
            _warmUpMs = _calendar.UptimeMs + WarmUpDelayMs;
        }

        CallBack(player.Id);
    });

    private void CallBack(string accountId)
    {
        // An abandoned match is over in a moment, and then its players hear the result.
        if (_playing.TryGetValue(accountId, out BattleRelay? relay) && !relay.IsAbandoned && _sessions.Of(accountId) is { } session)
        {
            var running = new CSNtfPvpStatus { PvpId = relay.Match.PvpId, Mode = relay.Match.Mode };
            if (_content.IsAnother(session.Login))
            {
                // Without an address: this game would compute another match. The seat waits for one that fits, and for nobody else.
                _devices.Remove(accountId);
                relay.CloseLinkOf(accountId);
            }
            else
            {
                _devices[accountId] = session.Login.DeviceId;
                running.PvpTCPSvrAddr = AddressFor(session);
            }

            session.Send(Notices.Of(running));
        }
    }

    [Hears(Order = HearsAttribute.Last)]
    private void Describe(Player player, DescribingStatus question)
    {
        if (IsPlaying(player.Id))
        {
            question.Status.PlayerStatus = player.IsOnline ? PLAYERSTATUS.PLAYERSTATUS_PVP : PLAYERSTATUS.PLAYERSTATUS_PVP_OFFLINE;
        }
    }

    /// <summary>
    /// Reads the records and computes the first minutes of a match of bots, which is soon done as nobody takes part. Else the first players
    /// would wait for that, and for the compiler.
    /// </summary>
    private void WarmUp()
    {
        _records.Use();
        IEnumerable<PvpPlayerData> bots =
            Enumerable.Range(1, 8).Select(i => new PvpPlayerData { Id = $"{i}", Index = (uint)i, Camp = (uint)i, IsRobot = true });
        _relays.Open(new BattleRelay(new RelayMatch(PvpId: 0, PVPMODE.VEXMOOR, [.. bots]) { MaxGameSecs = 180 }, _calendar.UptimeMs));
    }

    /// <summary>Pays those whose whole camp is out.</summary>
    private void Settle(BattleRelay relay, CSDTPvpCampResult standings, CSDTPvpStat stat)
    {
        MatchSettled[] results =
        [
            .. from camp in standings.Camp
               where camp.PlayerStat.All(line => line.IsDeath)
               from line in camp.PlayerStat
               where _playing.GetValueOrDefault(line.Id) == relay
               let seat = relay.Match.Players.First(seat => seat.Id == line.Id)
               let figures = MatchFigures.Of(line, stat.PlayerRound[line.Id].List)
               select new MatchSettled(relay.Match, seat, camp.Rank + 1, standings, figures) { IsDeserted = relay.HasDeserted(line.Id) },
        ];
        Array.ForEach(results, result => _playing.Remove(result.Seat.Id));
        Array.ForEach(results, _payouts.Pay);
    }
}
