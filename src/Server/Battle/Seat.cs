namespace Vexmoor.Server;

/// <summary>A human player's place in a relayed match.</summary>
internal sealed class Seat(PvpPlayerData player, long createdMs)
{
    private long _leftMs = createdMs;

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

    /// <summary>The client has reported something that the match does not hold. Only the first difference tells where to look.</summary>
    public bool IsOutOfStep { get; set; }

    /// <summary>The client has been sent out of the match, to come back and play it from the beginning.</summary>
    public bool IsSentOut { get; set; }

    /// <summary>For how long there has been no line.</summary>
    public long MsAway(long nowMs) => Link == null ? nowMs - _leftMs : 0;

    public void TakeLink(IRelayLink link) => Link = link;

    public void LoseLink(long nowMs)
    {
        Link = null;
        _leftMs = nowMs;
        IsAnnounced = HasActed = false;
    }
}
