/*
 * Works out which kinds have enough copies to be combined into their next star. Both searches
 * gather one entry per card into a shared scratch list, then count equal entries and test each
 * distinct kind against the number that the battle area requires. The star-up operations use the
 * same test, but with a count that respects a locked board.
 */
namespace Vexmoor.Simulation;

// What could star up, as the screens and the bots ask it.
public sealed partial class BattlePlayer
{
    /// <summary>
    /// Refilled by each search, so it must be cleared first. Duplicates are the copies being
    /// counted, and the order of first appearance becomes the order of the results.
    /// </summary>
    private readonly List<ChessmanCardRes> _countedCopies = [];

    public bool CheckCanAssembly(List<IdentityBattleData> idList, ChessmanCardRes res, int cnt) =>
        res.NextStar != null && cnt >= BattleArea.GetChessmanAssembleNeedCnt(CampId, idList, res);

    /// <summary>Adds the kinds with enough copies, in the order board, hand, shop, mailbox.</summary>
    public void FindCanAssemblyChessmans(ICollection<ChessmanCardRes> resultList, bool includeShop, bool includeBattle)
    {
        _countedCopies.Clear();
        // Only the flag decides here; unlike CopiesAtHand, CanChangeBoard is not consulted.
        CountBoardCopies(includeBattle);
        CountCopies(HandCards);
        if (includeShop)
        {
            CountCopies(ShopCards);
            CountCopies(MailboxCards);
        }

        AddKindsThatCanAssemble(resultList, null);
    }

    /// <summary>Adds the kinds with enough copies when <paramref name="useCardRes"/>, which may be null, joins as a wildcard.</summary>
    public void FindCanAssemblyChessmansByUseCard(ICollection<ChessmanCardRes> resultList, ChessmanCardRes useCardRes, bool includeBattle)
    {
        _countedCopies.Clear();
        CountCopies(HandCards);
        CountBoardCopies(includeBattle);
        AddKindsThatCanAssemble(resultList, useCardRes);
    }

    private static bool StandsInFor(ChessmanCardRes used, ChessmanCardRes res) =>
        used != null && used != res && used.CardLvl == res.CardLvl && used.IsWildcard;

    /// <summary>
    /// The floor of 1 makes a star-up consume at least one card; with 0, ChessmanHandAssembly would
    /// add a result and take nothing.
    /// </summary>
    private int NeededCopies(ChessmanCardRes res) =>
        Math.Max(1, BattleArea.GetChessmanAssembleNeedCnt(CampId, BattleCardsData.Identities, res));

    private bool CanAssemble(ChessmanCardRes res, int count) => CheckCanAssembly(BattleCardsData.Identities, res, count);

    /// <summary>The copies that a star-up may take now: a locked board gives none.</summary>
    private int CopiesAtHand(ChessmanCardRes res) =>
        GetHandCardCountByEntityResId(res.EntityResId) + (CanChangeBoard ? GetBattlAreaCardCountByEntityResId(res.EntityResId) : 0);

    private void CountCopies(List<ChessmanCardData> cards)
    {
        foreach (ChessmanCardData card in cards)
        {
            _countedCopies.Add(card.Res);
        }
    }

    private void CountBoardCopies(bool includeBattle)
    {
        if (!includeBattle)
        {
            return;
        }

        foreach (ChessmanBattleData piece in OwnPieces)
        {
            _countedCopies.Add(piece.Data.Res);
        }
    }

    private void AddKindsThatCanAssemble(ICollection<ChessmanCardRes> result, ChessmanCardRes used)
    {
        for (int i = 0; i < _countedCopies.Count; i++)
        {
            ChessmanCardRes res = _countedCopies[i];
            // Tests each kind once, at its first entry: in [A, B, A] the last A finds index 0, not
            // 2, and is skipped.
            if (_countedCopies.IndexOf(res) != i)
            {
                continue;
            }

            // A wildcard adds one copy, so two entries plus a matching wildcard count as 3.
            int count = StandsInFor(used, res) ? 1 : 0;
            foreach (ChessmanCardRes copy in _countedCopies)
            {
                count += copy == res ? 1 : 0;
            }

            if (CanAssemble(res, count))
            {
                result.Add(res);
            }
        }
    }
}
