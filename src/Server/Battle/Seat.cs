namespace Vexmoor.Server;

/// <summary>A human player's place in a relayed match.</summary>
internal sealed class Seat(PvpPlayerData player)
{
    // A playing client reports every round.
    private const int LongestSilenceMs = 180_000;

    private long _awaitedUntilMs;

    public PvpPlayerData Player { get; } = player;

    /// <summary>What the player has sent and no sequence holds yet, in its order. Only <see cref="CommandBacklog"/> changes it.</summary>
    public List<SeqData> Waiting { get; } = [];

    public Pace Talk { get; } = Pace.OfTalk;

    public IRelayLink? Link { get; private set; }

    public bool HasLoaded { get; set; }

    /// <summary>The stream has told the match that the player is there.</summary>
    public bool IsAnnounced { get; set; }

    /// <summary>The match gets something that came over the present line, so it may take the player to be there.</summary>
    public bool HasActed { get; set; }

    /// <summary>The last round that the player has lived through, by their own client.</summary>
    public uint LastRound { get; private set; }

    public long LastRoundMs { get; private set; } = long.MinValue / 2;

    /// <summary>The player's own elimination, once it is decided.</summary>
    public CSDTPlayerFinish? Fall { get; set; }

    /// <summary>The end of the match for this player, once it is decided.</summary>
    public CSReqPvpEnd? End { get; set; }

    /// <summary>Whether the connected client has been sent <see cref="Fall"/>, and below <see cref="End"/>.</summary>
    public bool KnowsFall { get; set; }

    public bool KnowsEnd { get; set; }

    /// <summary>The connected client was restarted and replays the match from its beginning, so it will report everything again.</summary>
    public bool PlaysAnew { get; set; }

    /// <summary>Whether decisions on the match still wait for this player's report.</summary>
    public bool IsAwaited(long nowMs) => nowMs < _awaitedUntilMs;

    /// <summary>For requests that only a client in the match sends, unlike a loading progress.</summary>
    public void NotePlay(long nowMs) => _awaitedUntilMs = nowMs + LongestSilenceMs;

    public void NoteRound(uint round, long nowMs)
    {
        LastRound = Math.Max(LastRound, round);
        LastRoundMs = nowMs;
        NotePlay(nowMs);
    }

    /// <summary>The new connection's client has not been sent the decisions, or has forgotten them.</summary>
    public void TakeLink(IRelayLink link, long nowMs)
    {
        Link = link;
        KnowsFall = KnowsEnd = PlaysAnew = false;
        NotePlay(nowMs);
    }

    public void LoseLink(long nowMs)
    {
        Link = null;
        IsAnnounced = HasActed = false;
        _awaitedUntilMs = Fall == null && End == null ? nowMs + BattleRelay.LingerMs : nowMs;
    }
}
