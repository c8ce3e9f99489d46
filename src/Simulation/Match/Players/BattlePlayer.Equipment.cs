namespace Vexmoor.Simulation;

// Composing equipment and putting it on pieces.
public sealed partial class BattlePlayer
{
    private readonly List<EquipmentData> _trialWorn = [];
    private readonly List<EquipmentData> _trialDepot = [];

    private static EquipmentResManager Recipes => EquipmentResManager.Instance;

    /// <summary>Composes an item within the depot.</summary>
    public bool ComposeEquipment(uint destEquipmentId)
    {
        if (IsFinish || Recipes.GetEquipmentDataById(destEquipmentId) is not { } dest || !Recipes.ComposeEquipments(EquipmentList, dest))
        {
            return false;
        }

        CurRoundStat.EquipComposeList.Add(destEquipmentId);
        DepotChanged();
        return true;
    }

    /// <summary>Composes an item from what the card wears and one item of the depot.</summary>
    public bool ComposeEquipment(uint srcEquipmentId, uint destEquipmentId, ChessmanCardData cardData)
    {
        if (IsFinish || Recipes.GetEquipmentDataById(destEquipmentId) is not { } dest || FindInDepot(srcEquipmentId) is not { } item)
        {
            return false;
        }

        BeginTrial(cardData);
        _trialWorn.Add(item);
        _trialDepot.Remove(item);
        return Recipes.ComposeEquipments(_trialWorn, dest) && TrialFits(cardData) && CommitTrial(dest, cardData);
    }

    /// <summary>Composes an item on the card from what it wears and whatever the depot adds.</summary>
    public bool ComposeEquipmentWithDepot(uint destEquipmentId, ChessmanCardData cardData) =>
        !IsFinish && Recipes.GetEquipmentDataById(destEquipmentId) is { } dest
        && CanComposeWithDepot(dest, cardData) && CommitTrial(dest, cardData);

    /// <summary>Whether the parts are there and the card has room for the result, which may be made of depot items alone.</summary>
    public bool CanComposeWithDepot(EquipmentData dest, ChessmanCardData card)
    {
        BeginTrial(card);
        return Recipes.ComposeEquipments(_trialWorn, _trialDepot, dest) && TrialFits(card);
    }

    public bool ComposeEquipmentToBattleChessman(uint srcEquipmentId, uint destEquipmentId, int x, int y) =>
        ComposeOn(GetWearerByCell(x, y), srcEquipmentId, destEquipmentId);

    public bool ComposeEquipmentToHandChessman(uint srcEquipmentId, uint destEquipmentId, int handPos) =>
        ComposeOn(GetHandCardByPos(handPos), srcEquipmentId, destEquipmentId);

    public bool EquipmentDepotToChessman(uint depotEquipmentId, ChessmanCardData chessman)
    {
        if (IsFinish || chessman == null || !HasFreeEquipmentSlot(chessman) || FindInDepot(depotEquipmentId) is not { } item)
        {
            return false;
        }

        EquipmentList.Remove(item);
        chessman.EquipmentList.Add(item);
        EquipmentData.SortBestFirst(chessman.EquipmentList);
        DepotChanged();
        ChessmanEquipmentListChangeCallback.Invoke(this, chessman);
        return true;
    }

    public bool EquipmentDepotToBattleChessman(uint depotId, int x, int y) =>
        EquipmentDepotToChessman(depotId, GetWearerByCell(x, y));

    public bool EquipmentDepotToHandChessman(uint depotId, int handPos) => EquipmentDepotToChessman(depotId, GetHandCardByPos(handPos));

    public bool HasFreeEquipmentSlot(ChessmanCardData card) => card.EquipmentList.Count < Rules.ChessmanMaxEquipmentCnt;

    /// <summary>Adds items to the depot out of nothing; for the developer panel.</summary>
    public void SetEquips(List<uint> equips)
    {
        foreach (uint id in equips)
        {
            AddToDepot(id);
        }

        DepotChanged();
    }

    // The lists themselves are never replaced: a shared card and its mirror hold the same one.
    private static void MoveItems(List<EquipmentData> source, List<EquipmentData> target, int from = 0)
    {
        while (source.Count > from)
        {
            target.Add(source[from]);
            source.RemoveAt(from);
        }
    }

    /// <summary>On a locked board a mirror can outlive its share; equipment given to it then would be lost.</summary>
    private ChessmanCardData? GetWearerByCell(int x, int y) =>
        GetBattleChessmanByPos(x, y)?.Data is { } card
        && (card.Tag == ChessmanCardTag.None || Teammate?.GetShareCardByMirrorData(card) != null)
            ? card
            : null;

    private bool ComposeOn(ChessmanCardData card, uint srcId, uint destId) =>
        card != null && (srcId == 0 ? ComposeEquipmentWithDepot(destId, card) : ComposeEquipment(srcId, destId, card));

    private void BeginTrial(ChessmanCardData card)
    {
        _trialWorn.Clear();
        _trialWorn.AddRange(card.EquipmentList);
        _trialDepot.Clear();
        _trialDepot.AddRange(EquipmentList);
    }

    private bool TrialFits(ChessmanCardData card) => _trialWorn.Count <= Math.Max(Rules.ChessmanMaxEquipmentCnt, card.EquipmentList.Count);

    private bool CommitTrial(EquipmentData dest, ChessmanCardData card)
    {
        card.EquipmentList.Clear();
        card.EquipmentList.AddRange(_trialWorn);
        CurRoundStat.EquipComposeList.Add(dest.ResId);
        if (_trialDepot.Count != EquipmentList.Count)
        {
            EquipmentList.Clear();
            EquipmentList.AddRange(_trialDepot);
            DepotChanged();
        }

        ChessmanEquipmentListChangeCallback.Invoke(this, card);
        return true;
    }

    private EquipmentData? FindInDepot(uint id) =>
        Recipes.GetEquipmentDataById(id) is { } item && EquipmentList.Contains(item) ? item : null;

    private bool AddToDepot(uint id)
    {
        if (Recipes.GetEquipmentDataById(id) is not { } item)
        {
            return false;
        }

        EquipmentList.Add(item);
        EquipmentData.SortBestFirst(EquipmentList);
        return true;
    }

    private void DepotChanged()
    {
        EquipmentData.SortBestFirst(EquipmentList);
        EquipmentListChangeCallback.Invoke(this);
    }
}
