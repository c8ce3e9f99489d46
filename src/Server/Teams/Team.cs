using System.Collections.Immutable;

namespace Vexmoor.Server;

/// <param name="Slot">The place in the team, from 1.</param>
public sealed record TeamMember(string Id, uint Slot, bool IsBot = false)
{
    /// <summary>What the member said last, which holds again when they come back.</summary>
    public bool SaidReady { get; init; }

    /// <summary>When the member's game lost the team with its connection, in the server's uptime. None while it knows.</summary>
    public long? AwaySinceMs { get; init; }

    public bool IsReady => SaidReady && AwaySinceMs == null;
}

/// <summary>A team, or a room if its mode is the custom one. It never changes: <see cref="Teams.Save"/> replaces it.</summary>
/// <param name="Members">The captain first, who is always a person.</param>
public sealed record Team(uint Id, PVPMODE Mode, ImmutableList<TeamMember> Members)
{
    /// <summary>From the start of its match until the last member is out of it.</summary>
    public bool IsInMatch { get; init; }

    public string Captain => Members[0].Id;

    public IEnumerable<string> People => Members.Where(member => !member.IsBot).Select(member => member.Id);

    public uint FreeSlot => (uint)Enumerable.Range(1, Members.Count + 1).First(slot => !Members.Exists(member => member.Slot == slot));

    public IEnumerable<CSDTTeamSlotPlayer> Slots =>
        Members.Select(member => new CSDTTeamSlotPlayer { Id = member.Id, IsAI = member.IsBot, Slot = member.Slot });

    public TeamMember? Find(string id) => Members.Find(member => member.Id == id);

    /// <summary>Adds the member, or replaces the one of that id.</summary>
    public Team With(TeamMember member) =>
        this with { Members = Find(member.Id) is { } old ? Members.Replace(old, member) : Members.Add(member) };

    /// <summary>The person who has been there longest, and is not away, follows a captain. None when no person is left.</summary>
    public Team? Without(string id)
    {
        ImmutableList<TeamMember> rest = Members.RemoveAll(member => member.Id == id);
        TeamMember? captain = id != Captain ? rest[0] : rest.Where(member => !member.IsBot).MinBy(member => member.AwaySinceMs != null);
        return captain == null ? null : this with { Members = rest.Remove(captain).Insert(0, captain) };
    }
}
