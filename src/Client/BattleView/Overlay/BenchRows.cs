/*
 * Turns the hand areas, and in team mode also the shared areas, into card slots once, then refills
 * those slots for whichever camp is watched. The constructor fixes the number of members, creates
 * the areas and wraps their places. Show then works out from a slot's position which member owns
 * it, and Clear empties all slots.
 */
namespace Vexmoor.Client;

/// <summary>Stands the hand cards of the watched camp on its benches, and a team's shared pieces between its boards.</summary>
internal sealed class BenchRows
{
    private readonly HeroCardElement[] _hand;
    private readonly HeroCardElement[] _share = [];
    private readonly int _members;

    public BenchRows(BattleContext context)
    {
        ScenePrefabsArea area = ScenePrefabsArea.Instance;
        _members = context.Mode == BattleMode.VexmoorTeam ? 2 : 1;
        if (_members == 1)
        {
            area.CreateHandArea();
        }
        else
        {
            area.CreateTeamHandArea();
            area.CreateShareArea();
            _share = Fill(area.ShareObjs, EGridType.Share);
        }

        _hand = Fill(area.HandObjs, EGridType.Hand);
    }

    public void Show(BattlePlayer watched)
    {
        Show(_hand, watched.Team, static (player, index) => player.GetHandCardByPos(index));
        Show(_share, watched.Team, static (player, index) => player.GetShareCardByPos(index)?.Data);
    }

    public void Clear()
    {
        foreach (HeroCardElement slot in _hand.Concat(_share))
        {
            slot.ClearView();
        }
    }

    /// <summary>
    /// Needs the member count already set. Numbering restarts for each member: with 16 places and
    /// two members, place 9 becomes index 1.
    /// </summary>
    private HeroCardElement[] Fill(IReadOnlyList<Transform> places, EGridType type) =>
    [
        .. places.Select((place, index) =>
        {
            HeroCardElement slot = HeroCardElement.Create(place, usePool: false)!;
            slot.Install(index % (places.Count / _members), type);
            return slot;
        }),
    ];

    private void Show(HeroCardElement[] slots, BattleTeam team, Func<BattlePlayer, int, ChessmanCardData?> cardOf)
    {
        for (int i = 0; i < slots.Length; i++)
        {
            // Must split the slots as Fill did: slot 9 of 16 gives 9 * 2 / 16 = 1, the second
            // member. A missing member leaves an empty slot with owner 0.
            int member = i * _members / slots.Length;
            BattlePlayer? owner = member < team.PlayerList.Count ? team.PlayerList[member] : null;
            slots[i].OwnId = owner?.ID ?? 0;
            slots[i].FreshView(owner == null ? null : cardOf(owner, slots[i].Index));
        }
    }
}
