namespace Vexmoor.Server;

/// <summary>
/// Turns the relay's decisions on one match into final places, one for each camp. Each call returns the players whose result is now final.
/// </summary>
internal sealed class MatchLedger(RelayMatch match, ReportedFigures figures)
{
    private readonly ILookup<uint, PvpPlayerData> _camps = match.Players.ToLookup(seat => seat.Camp);
    private readonly Dictionary<uint, uint> _placeByCamp = [];
    private readonly Dictionary<uint, uint> _deathIndexBySeat = [];
    private readonly HashSet<uint> _settledSeats = [];
    private CSDTPvpCampResult _lastReport = new();

    private MatchLedger(MatchLedger other) : this(other.Match, other.Figures)
    {
        _placeByCamp = new(other._placeByCamp);
        _deathIndexBySeat = new(other._deathIndexBySeat);
        _settledSeats = [.. other._settledSeats];
        _lastReport = other._lastReport;
    }

    public RelayMatch Match => match;

    private ReportedFigures Figures => figures;

    private IEnumerable<uint> OpenPlaces => Enumerable.Range(1, _camps.Count).Select(place => (uint)place).Except(_placeByCamp.Values);

    /// <summary>The camps without a final place, best first by the last report.</summary>
    private uint[] OpenCamps => [.. _lastReport.Camp.Select(camp => camp.Camp).Where(_camps.Contains)
        .Union(_camps.Select(camp => camp.Key)).Except(_placeByCamp.Keys)];

    public List<MatchSettled> TakeElimination(CSDTPlayerFinish verdict)
    {
        uint camp = match.Players.First(seat => seat.Index == verdict.PlayerIndex).Camp;
        _deathIndexBySeat[verdict.PlayerIndex] = verdict.DeathIndex;
        _lastReport = verdict.CampResult ?? _lastReport;
        if (_placeByCamp.ContainsKey(camp) || !_camps[camp].All(seat => _deathIndexBySeat.ContainsKey(seat.Index)))
        {
            return [];
        }

        // Decisions may arrive out of order, so the place follows from the reported index, not from the order of arrival. Members of a
        // camp who fell before its last one have an index of -1, which is a huge number here, so the smallest is the camp's own.
        long claimed = _camps.Count - (long)_camps[camp].Min(seat => _deathIndexBySeat[seat.Index]);
        _placeByCamp[camp] = OpenPlaces.Any(place => place == claimed) ? (uint)claimed : OpenPlaces.Last();
        return Settle([camp], verdict.Stat);
    }

    public List<MatchSettled> TakeEnd(CSReqPvpEnd verdict)
    {
        _lastReport = verdict.CampResult;
        return Settle(PlaceOpenCamps(OpenCamps), verdict.Stat);
    }

    /// <summary>
    /// Settles one player while the others play on. It takes no place away from the others, who have confirmed nothing yet.
    /// </summary>
    public List<MatchSettled> TakeAlone(PvpPlayerData player, CSDTPlayerFinish verdict) => TakeAlone(player, ledger =>
    {
        // The reports on the other members of the camp may still be on their way.
        foreach (PvpPlayerData mate in _camps[player.Camp])
        {
            ledger._deathIndexBySeat.TryAdd(mate.Index, verdict.DeathIndex);
        }

        return ledger.TakeElimination(verdict);
    });

    /// <inheritdoc cref="TakeAlone(PvpPlayerData, CSDTPlayerFinish)"/>
    public List<MatchSettled> TakeAlone(PvpPlayerData player, CSReqPvpEnd verdict) =>
        TakeAlone(player, ledger => ledger.TakeEnd(verdict));

    /// <summary>Settles a match that everybody has left. Camps with human players get the worst of the open places.</summary>
    /// <param name="lastRoundOf">The last round that the player is known to have played.</param>
    public List<MatchSettled> Desert(Func<PvpPlayerData, uint> lastRoundOf)
    {
        uint[] camps = PlaceOpenCamps([.. OpenCamps.OrderBy(camp => _camps[camp].Any(seat => !seat.IsRobot))]);
        List<MatchSettled> results = [.. Settle(camps, null).Select(result => result with { IsDeserted = true })];
        foreach ((CSDTPvpPlayerStat line, PvpPlayerData seat) in results.SelectMany(result => result.Standings.Camp)
            .SelectMany(camp => camp.PlayerStat.Zip(_camps[camp.Camp])))
        {
            line.IsDeath = true;
            line.Round = Math.Max(line.Round, lastRoundOf(seat));
        }

        return results;
    }

    private List<MatchSettled> TakeAlone(PvpPlayerData player, Func<MatchLedger, List<MatchSettled>> take)
    {
        List<MatchSettled> own = take(new MatchLedger(this)).FindAll(result => result.Seat.Index == player.Index);
        _settledSeats.UnionWith(own.Select(result => result.Seat.Index));
        return own;
    }

    private uint[] PlaceOpenCamps(uint[] bestFirst)
    {
        foreach (uint camp in bestFirst)
        {
            _placeByCamp[camp] = OpenPlaces.First();
        }

        return bestFirst;
    }

    private List<MatchSettled> Settle(uint[] camps, CSDTPvpStat? stat)
    {
        List<MatchSettled> results =
        [
            .. from camp in camps
               from seat in _camps[camp]
               where !seat.IsRobot && !_settledSeats.Contains(seat.Index)
               let rounds = stat?.PlayerRound.GetValueOrDefault(seat.Id)
               select new MatchSettled(match, seat, _placeByCamp[camp], Standings(), ReportedFigures.Of(LineOf(seat), rounds)),
        ];
        _settledSeats.UnionWith(results.Select(result => result.Seat.Index));
        return results;
    }

    private CSDTPvpCampResult Standings()
    {
        IEnumerable<(uint Camp, uint Place)> placed = _placeByCamp.Select(entry => (entry.Key, entry.Value));
        var standings = new CSDTPvpCampResult();
        foreach ((uint camp, uint place) in placed.Concat(OpenCamps.Zip(OpenPlaces)).OrderBy(entry => entry.Item2))
        {
            standings.Camp.Add(new CSDTCampData
            {
                Camp = camp,
                Rank = place - 1,
                WinType = place == 1 ? WINTYPE.WINTYPE_WIN : WINTYPE.WINTYPE_FAIL,
                PlayerStat = { _camps[camp].Select(LineOf) },
            });
        }

        return standings;
    }

    private CSDTPvpPlayerStat LineOf(PvpPlayerData seat) => figures.LineOf(
        seat, _lastReport.Camp.SelectMany(camp => camp.PlayerStat).FirstOrDefault(line => line.Id == seat.Id) ?? new CSDTPvpPlayerStat());
}
