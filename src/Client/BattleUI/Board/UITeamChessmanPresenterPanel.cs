/*
 * Extends the bench to a whole team: one flat list holds the hand slots of the members row after
 * row, and a second does the same for shared cards. On lock, Assign gives each row its owner,
 * HandCards is narrowed to the watched player's row, and then each member's cards are drawn and
 * his change callbacks subscribed. Both lists are made once in CreateRows; a later lock only
 * reassigns owners and contents.
 */
namespace Vexmoor.Client;

/// <summary>The benches and share rows of both members of the watched team, in the order of the team.</summary>
[ResourceConfig("UI/Prefabs/Battle/Common/UITeamChessmanPresenterPanel", true)]
public sealed class UITeamChessmanPresenterPanel : UIChessmanPresenterPanel
{
    private List<HeroCardElement> _allHands = [];

    /// <summary>None in a solo match.</summary>
    public static new UITeamChessmanPresenterPanel? Instance => UIChessmanPresenterPanel.Instance as UITeamChessmanPresenterPanel;

    /// <summary>Empty in a mode without sharing.</summary>
    public List<HeroCardElement> AllShareList { get; } = [];

    public static new void CreateInstance(Transform? parent) =>
        CreateInstance(ResourceConfigAttribute.GetResouceKey<UITeamChessmanPresenterPanel>(), useBundle: true, parent);

    public override void OnLockPlayer(BattlePlayer player)
    {
        Assign(_allHands, Rules.MaxCardInHand, player.Team);
        Assign(AllShareList, Rules.MaxCardInShare, player.Team);
        // MarkStarUps works through HandCards, so it must hold just this player's slots. It is
        // rebuilt because the watched member may have changed.
        HandCards.Clear();
        HandCards.AddRange(_allHands.Where(slot => slot.OwnId == player.ID));
        foreach (BattlePlayer member in player.Team.PlayerList)
        {
            FreshTeamCard(member);
            FreshShareCards(member);
            member.HandCardsChangeCallback += FreshTeamCard;
            member.ShareCardsChangeCallback += FreshShareCards;
        }
    }

    public override void OnUnlockPlayer(BattlePlayer player)
    {
        // Done while HandCards still holds this player's slots: after the next lock MarkStarUps
        // may no longer reach them, and their marks would stay lit.
        HandCards.ForEach(static slot => slot.IsCanStarUp = false);
        foreach (BattlePlayer member in player.Team.PlayerList)
        {
            member.HandCardsChangeCallback -= FreshTeamCard;
            member.ShareCardsChangeCallback -= FreshShareCards;
        }
    }

    protected override void CreateRows(ScenePrefabsArea scene)
    {
        scene.CreateTeamHandArea();
        _allHands = CreateSlots(scene.HandObjs, EGridType.Hand, Rules.MaxCardInHand);
        if (Rules.TeamModelFuntion.IsShareChess)
        {
            scene.CreateShareArea();
            AllShareList.AddRange(CreateSlots(scene.ShareObjs, EGridType.Share, Rules.MaxCardInShare));
        }
    }

    private static void Assign(List<HeroCardElement> slots, int rowLength, BattleTeam team)
    {
        foreach ((int index, HeroCardElement slot) in slots.Index())
        {
            // Integer division picks the member: with rows of 9, index 11 belongs to the second
            // one. A row with no member gets owner 0 instead of failing.
            slot.OwnId = team.PlayerList.ElementAtOrDefault(index / rowLength)?.ID ?? 0;
            if (slot.Data?.OwnerId != slot.OwnId)
            {
                slot.ClearView();
            }
        }
    }

    private void FreshTeamCard(BattlePlayer player) => ShowHand(player, _allHands);

    private void FreshShareCards(BattlePlayer player)
    {
        foreach (HeroCardElement slot in AllShareList)
        {
            if (slot.OwnId == player.ID)
            {
                slot.FreshView(player.GetShareCardByPos(slot.Index)?.Data);
            }
        }

        UIBattleInfoPanel.Instance?.IsChessmanInfoChange = true;
        // The shown card's mark in the share row follows it.
        UIBattleVexmoorPresenter.Instance?.OnShowChessmanInfo(UIBattleVexmoorPresenter.Instance.CurPresenterChessman);
    }
}
