namespace Vexmoor.Server;

/// <summary>What a player wears. The login answer, profiles and the seats of a match are filled from it.</summary>
[Stored("looks")]
public sealed class Looks
{
    /// <summary>The avatar in use: a row of the avatar table.</summary>
    public uint Avatar { get; set; }

    /// <summary>Item ids by type, the oldest first. Skins, actions, pictures and voices of all avatars share their type's list.</summary>
    public Dictionary<ITEMTYPE, List<uint>> InUse { get; } = [];

    /// <summary>The item that others see, by type; for skins see <see cref="Skins"/>.</summary>
    public Dictionary<ITEMTYPE, uint> Shown { get; } = [];

    /// <summary>The skin on show, by avatar.</summary>
    public Dictionary<uint, uint> Skins { get; } = [];

    public List<uint> InUseOf(ITEMTYPE type) => InUse.GetValueOrDefault(type) ?? [];

    /// <summary>0 when nothing of the type is on show.</summary>
    public uint ShownOf(ITEMTYPE type) =>
        type == ITEMTYPE.CHESS_PLAYER_SKIN ? Skins.GetValueOrDefault(Avatar) : Shown.GetValueOrDefault(type);

    /// <summary>Everything on show, as messages carry it.</summary>
    public Dictionary<uint, uint> ShowItems() =>
        Shown.Keys.Append(ITEMTYPE.CHESS_PLAYER_SKIN).Distinct()
            .Where(type => ShownOf(type) != 0).ToDictionary(type => (uint)type, ShownOf);

    /// <summary>Dresses a new account: all of these are in use, and the first of each type is on show.</summary>
    public void Dress(Tables tables, IEnumerable<uint> itemIds)
    {
        foreach (IGrouping<ITEMTYPE, uint> worn in itemIds.GroupBy(tables.TypeOf))
        {
            InUse[worn.Key] = [.. worn];
            if (worn.Key == ITEMTYPE.CHESS_PLAYER_SKIN)
            {
                Avatar = tables.AvatarOf(worn.First())?.Id ?? 0;
                Skins[Avatar] = worn.First();
            }
            else
            {
                Shown[worn.Key] = worn.First();
            }
        }
    }
}
