/*
 * Checks that hit and star effects worn by others appear in a live match. DressEverybody adds both
 * to the outfit of new accounts, and the test ticks off the models that the object pool hands out,
 * the star while visiting a computer player.
 */
using Vexmoor.Server;

namespace Vexmoor.Client.Tests;

public sealed class WornInMatchTests() : LiveGameTest(new TestServerOptions { ChangeTables = DressEverybody })
{
    private const uint Hit = 11504, Star = 11751;

    [Fact]
    public void TheHitAndStarEffectsOfOtherPlayersAreSeen()
    {
        Game.LogIn();
        ItemData hit = CfgDataMgr.Instance.GetItemBaseData(Hit)!;
        // Holds what has not been seen yet: OnAlloc removes each key as the pool hands out a copy,
        // and an empty set ends the wait.
        HashSet<string> unseen = new(StringComparer.OrdinalIgnoreCase) { hit.ModelPath(), hit.HitEffectModelPath() };
        HallState.Instance.ReqPvpMatch(PVPMODE.VEXMOOR);
        Driver.WaitUntil(() => BattleRunState.IsInstanceActive, seconds: 120);
        GameObjectPool.AllocCallback += OnAlloc;
        try
        {
            Driver.WaitUntil(() => unseen.Count == 0, seconds: 400);

            unseen.Add(CfgDataMgr.Instance.GetItemBaseData(Star)!.ModelPath());
            Driver.WaitUntil(() =>
            {
                // Repeated with each poll, as the view may have returned to the player's own
                // board.
                VisitSomebody();
                return unseen.Count == 0;
            }, seconds: 600);
        }
        finally
        {
            // The callback is static and would otherwise go on into later tests.
            GameObjectPool.AllocCallback -= OnAlloc;
        }

        void OnAlloc(GameObjectPool pool, SceneObject copy) => unseen.Remove(pool.PoolKey);
    }

    private static void VisitSomebody()
    {
        if (BattleStuff.LockPlayer == BattleStuff.HostPlayer)
        {
            UIBattlePlayerPanel.Instance.Visit(BattleStuff.BattleContext!.PlayerMgr.PlayerList.First(player => player.IsComputer));
        }
    }

    private static void DressEverybody(Tables tables)
    {
        NewAccountInfo outfit = tables.Get<NewAccountInfo>().Clone();
        outfit.Worn.Insert(0, Hit);
        outfit.Worn.Insert(0, Star);
        tables.Replace(outfit);
    }
}
