namespace Vexmoor.Client.Tests;

public class WarmupTests : ShownMatchTest
{
    [Fact]
    public void AFightShowsNothingThatWasNotAskedForBeforeIt()
    {
        List<string> late = [];
        Play(BotMatch.Create(4, 7));
        BattleStuff.IsSpeedUpMode = true;
        PlayUntil(() => Match.CurRound == 11, frameSeconds: 0.5);
        BattleStuff.IsSpeedUpMode = false;

        GameObjectPoolMgr.OnAllocPool += Note;
        PlayUntil(() => Match.CurRound == 15);
        GameObjectPoolMgr.OnAllocPool -= Note;

        Assert.Empty(late);

        void Note(GameObjectPool pool)
        {
            if (BattleStuff.LockArea?.State is BattleAreaState.Fighting or BattleAreaState.FightOver)
            {
                late.Add(pool.PoolKey);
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

        Assert.Equal(0, GameObjectPoolMgr.GetPool(Queen).FreeObjCount);
        FramesUntil(() => GameObjectPoolMgr.GetPool(Queen).FreeObjCount == 1 && GameObjectPoolMgr.GetPool(UnitHud.Key).FreeObjCount > 0);
    }
}
