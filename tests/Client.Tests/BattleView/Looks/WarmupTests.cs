/*
 * Checks that the pools needed in a match are requested before the moment that needs them. Two
 * tests play a bot match and record which pools appear too late, during a fight or with a card
 * just gained. The third empties the warm-up and one pool and follows a single request until its
 * objects lie ready.
 */
namespace Vexmoor.Client.Tests;

public class WarmupTests : ShownMatchTest
{
    [Fact]
    public void AFightShowsNothingThatWasNotAskedForBeforeIt()
    {
        List<string> late = [];
        Play(BotMatch.Create(4, 7));
        // The first ten rounds are only rushed through to reach a later stage; pools are noted
        // from round 11 on, at normal speed.
        BattleStuff.IsSpeedUpMode = true;
        PlayUntil(() => Match.CurRound == 11, frameSeconds: 0.5);
        BattleStuff.IsSpeedUpMode = false;

        GameObjectPoolMgr.OnAllocPool += Note;
        PlayUntil(() => Match.CurRound == 15);
        GameObjectPoolMgr.OnAllocPool -= Note;

        Assert.Empty(late);

        void Note(GameObjectPool pool)
        {
            // Pools created between fights are allowed, so only those made while the watched board
            // fights or has just fought count as late.
            if (BattleStuff.LockArea?.State is BattleAreaState.Fighting or BattleAreaState.FightOver)
            {
                late.Add(pool.PoolKey);
            }
        }
    }

    [Fact]
    public void WhatTheWatchedPlayerBuysOrCombinesWasAskedForBefore()
    {
        Play(BotMatch.Create(4, 7));
        BattlePlayer player = BattleStuff.LockPlayer!;
        HashSet<string> asked = [];
        List<ChessmanCardRes> gained = [], late = [];
        player.BuyCardCallback += (_, card) => Note(card.Res);
        player.AssemblyCardCallback += (_, card, _) => Note(card.Res);

        PlayUntil(() =>
        {
            // The condition runs before each frame, so the set holds the keys known before a
            // purchase. A pool created by the purchase itself therefore still counts as late.
            asked.UnionWith(GameObjectPoolMgr.PoolDict.Keys);
            return Match.CurRound == 10;
        });

        // Without a combined card among those gained, the check below would prove nothing about
        // combining.
        Assert.Contains(gained, card => card.CardLvl > 1);
        Assert.Empty(late.Select(card => card.ModelPath));

        void Note(ChessmanCardRes card)
        {
            gained.Add(card);
            if (!asked.Contains(card.ModelPath!))
            {
                late.Add(card);
            }
        }
    }

    [Fact]
    public void WhatIsWarmedDuringAMatchComesToLieInItsPoolWithWhatItNeeds()
    {
        const string Queen = "role/prefabs/h033:h033s3";
        Play(BotMatch.Create(2, 7));
        Warmupper.Clear();
        GameObjectPoolMgr.GetPool(UnitHud.Key).Clear();

        Warmupper.WarmupArtRes(Queen, 0);

        // The request only queues the work. Later frames fill the pool, and that of the HUD which
        // the piece needs as well.
        Assert.Equal(0, GameObjectPoolMgr.GetPool(Queen).FreeObjCount);
        FramesUntil(() => GameObjectPoolMgr.GetPool(Queen).FreeObjCount == 1 && GameObjectPoolMgr.GetPool(UnitHud.Key).FreeObjCount > 0);
    }
}
