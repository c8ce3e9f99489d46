/*
 * Steers what the host's shop offers during one step of a lesson. Run waits for the start checks,
 * subscribes OnShopFresh to the host's shop change callback, and unsubscribes it once the end
 * checks have run. OnShopFresh gathers the owned cards and lets CurRule choose between Redraw,
 * which replaces the whole shop, and OfferTwoCopies or OfferOneCopy, which overwrite single
 * places. All three put cards in the shop through Offer, which returns a replaced card to the
 * pool.
 */
using System.Collections;
using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

/// <summary>Between its two lists of checks, rewrites every new offer of the host's shop by one rule.</summary>
public sealed class GuideNode_ShopCard : CheckedNode
{
    private const int Places = 5;
    private const int MostDraws = 20;

    private static readonly uint[] LessonIdentities = [208, 210, 212, 109];

    public RuleType CurRule;

    public enum RuleType
    {
        /// <summary>Five different kinds, none owned and none of a lesson's synergy.</summary>
        RemoveExitCard,

        /// <summary>Two copies of the cheapest owned piece.</summary>
        AddExitTwoCard,

        /// <summary>Only pieces of the lessons' synergies.</summary>
        FreshSingeBuffCard,

        /// <summary>One copy of an owned piece.</summary>
        FreshExitOneCard,
    }

    public override IEnumerator Enter() => Run();

    public override IEnumerator Run()
    {
        var checks = new GuideMultiCheck();
        yield return checks.Run(StartUpChecks);
        BattlePlayer host = GuideMatch.Host;
        host.GuideShopCardsChangeCallback += OnShopFresh;
        if (host.Context.CurRound == 1)
        {
            // The refresh comes after the subscription, so that the first round's shop can also
            // pass through OnShopFresh.
            host.RefreshShopCards(free: true);
        }

        yield return checks.Run(OverChecks);
        host.GuideShopCardsChangeCallback -= OnShopFresh;
        yield return Leave();
    }

    public void OnShopFresh(BattlePlayer player)
    {
        List<ChessmanCardRes> owned = [.. player.BattleCardsData.Chessmans.Select(piece => piece.Data)
            .Concat(player.HandCards).Select(card => card.Res)];
        // A rule whose when condition fails matches no case, and the shop then stays as it was
        // dealt.
        switch (CurRule)
        {
            case RuleType.RemoveExitCard:
                // ConvertAll makes a new list, which matters because Redraw adds kinds to the list
                // it is given.
                Redraw(player, owned.ConvertAll(KindOf), static card => !IsTaught(card), isEachKindOnce: true);
                break;
            case RuleType.AddExitTwoCard when !GuideMatch.CanHandStarUp:
                OfferTwoCopies(player, owned);
                break;
            case RuleType.FreshSingeBuffCard when UIBattleGroupBuffPanel.Instance.ActiveBuffs.Count == 0:
                Redraw(player, [], IsTaught, isEachKindOnce: false);
                break;
            case RuleType.FreshExitOneCard:
                OfferOneCopy(player, owned);
                break;
        }
    }

    private static uint KindOf(ChessmanCardRes card) => card.CardResId;

    private static bool IsTaught(ChessmanCardRes card) => LessonIdentities.Any(card.CheckIdentityTypeByValue);

    // Cards that don't fit go back to the pool. Where too few fit, ordinary cards fill the shop.
    private static void Redraw(BattlePlayer player, List<uint> ignore, Func<ChessmanCardRes, bool> fits, bool isEachKindOnce)
    {
        ChessmanCardPool pool = GuideMatch.Context.CardPool;
        int size = player.Context.ModeCfgBase.ShopCardCount;
        List<ChessmanCardRes> chosen = [];
        for (int draw = 0; draw < MostDraws && chosen.Count < size; draw++)
        {
            foreach (ChessmanCardRes card in pool.GenerateCardsForPlayer(player, size, ignore).OfType<ChessmanCardRes>())
            {
                // The ignore list is checked again here because one batch may hold the same kind
                // twice, and the first copy has only just been added to it.
                if (chosen.Count < size && fits(card) && !ignore.Contains(KindOf(card)))
                {
                    chosen.Add(card);
                }
                else
                {
                    pool.RecycleCards(card, 1);
                }

                // Kinds that don't fit are left out of later draws. Fitting kinds are left out
                // only when each may appear once, so otherwise duplicates are allowed.
                if (isEachKindOnce || !fits(card))
                {
                    ignore.Add(KindOf(card));
                }
            }
        }

        // With a size of 5 and 3 chosen after the last draw, this asks for 2 more. The empty
        // ignore list lets owned or refused kinds in.
        chosen.AddRange(pool.GenerateCardsForPlayer(player, size - chosen.Count, []).OfType<ChessmanCardRes>());
        // Old offers go back once, here. Emptying the list before Offer runs leaves it nothing to
        // recycle again.
        player.ShopCards.ForEach(pool.RecycleCards);
        player.ShopCards.Clear();
        foreach ((int place, ChessmanCardRes card) in chosen.Index())
        {
            Offer(player, card, place);
        }
    }

    private static void OfferTwoCopies(BattlePlayer player, List<ChessmanCardRes> owned)
    {
        // Sorting by level within a price finds a level 1 card if the lowest price has one.
        // Otherwise, or with nothing owned, the shop is unchanged.
        if (owned.OrderBy(card => card.BuyPrice).ThenBy(card => card.CardLvl).FirstOrDefault() is { CardLvl: 1 } cheapest)
        {
            int first = EngineRandom.Range(0, Places);
            Offer(player, cheapest, first);
            // The step of 1 to 4 never leads back to the first place: from 3, a step of 4 gives 7
            // % 5 = 2.
            Offer(player, cheapest, (first + EngineRandom.Range(1, Places)) % Places);
        }
    }

    private static void OfferOneCopy(BattlePlayer player, List<ChessmanCardRes> owned)
    {
        List<ChessmanCardRes> candidates = owned.FindAll(card => card.CardLvl < 2);
        // Nothing is added when the shop already offers any owned kind, whatever its level.
        if (candidates.Count > 0 && !player.ShopCards.Exists(offered => owned.Exists(card => KindOf(card) == KindOf(offered.Res))))
        {
            uint kind = KindOf(candidates[EngineRandom.Range(0, candidates.Count)]);
            Offer(player, ChessmanCardResManager.Instance.GetResByCardId(kind, 1)!, EngineRandom.Range(0, Places));
        }
    }

    private static void Offer(BattlePlayer player, ChessmanCardRes res, int place)
    {
        if (player.GetShopCardByPos(place) is { } replaced)
        {
            GuideMatch.Context.CardPool.RecycleCards(replaced);
            player.RemoveShopCardByPos(place);
        }

        var card = new ChessmanCardData { Res = res, State = ChessmanCardState.InShop, OwnerId = player.ID, PosX = place };
        card.AddAssembleSrcs(ChessmanCardData.GetAssembleSrcs(res, 1));
        player.ShopCards.Add(card);
    }
}
