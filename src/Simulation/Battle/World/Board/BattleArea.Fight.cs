/*
 * Prepares a fight, tells when it is over and works out its result. BeginFight resets the
 * counters, applies identities and equipment, and copies the owner's health and identity effects.
 * While the board is fighting, UpdateFrame asks CheckCanFinish after each frame's steps.
 * DecideFight then builds the result from the surviving units and those copies, announces it and
 * stops the units' AI.
 */
namespace Vexmoor.Simulation;

// Beginning and deciding a fight. A fight is ahead of the match by a different number of frames on each client, so its result
// may read nothing of the match but what was copied when it began.
public sealed partial class BattleArea
{
    private readonly List<(uint IdentityId, IdentityEffectRes Effect)> _ownerEffects = [];
    private int _ownerHp;
    private int _rewardedKills;
    private int _aloneMs;

    /// <summary>The last fight's result; null before the first is decided.</summary>
    public BattleAreaResultParam? ResultParam { get; private set; }

    internal void CountRewardedKill() => _rewardedKills++;

    private void BeginFight()
    {
        _aloneMs = _rewardedKills = FunctionCalls = 0;
        _limitReported = false;
        ApplyChessmanIdentities();
        ApplyChessmanEquipemnts();

        // The board's Id is also its owner's player id; without such a player the health counts as
        // 0.
        _ownerHp = Context.PlayerMgr.GetPlayer(Id)?[BattlePlayerAttrType.Hp].Value ?? 0;
        _ownerEffects.Clear();
        foreach (IdentityBattleData identity in GetCampChessmanData(CampId)?.Identities ?? [])
        {
            // EffectNum decides how many of the identity's effects count, from the first on.
            for (int i = 0; i < identity.EffectNum; i++)
            {
                _ownerEffects.Add((identity.Res.ResId, identity.Res.Effects[i]));
            }
        }
    }

    private bool CheckCanFinish()
    {
        // A limit below 1 means that time alone does not end the fight.
        if (RunParam.MaxRunTimeMs >= 1 && RunTimeMs >= RunParam.MaxRunTimeMs)
        {
            return true;
        }

        // One contested frame starts the wait over. At 50 ms a frame and a check time of 1000 ms,
        // the fight ends on the 20th uncontested frame in a row.
        _aloneMs = IsContested() ? 0 : _aloneMs + MsPerFrame;
        return _aloneMs >= Context.ModeCfgBase.BattleEndCheckTimeMs;
    }

    /// <summary>
    /// Contested means living units of two different camps; camp 0 takes no side. False also when
    /// nobody is left.
    /// </summary>
    private bool IsContested()
    {
        uint firstCamp = 0;
        foreach (ComUnit unit in UnitList)
        {
            if (!unit.IsAlive || unit.Entity.CampId == 0)
            {
                continue;
            }

            if (firstCamp != 0 && unit.Entity.CampId != firstCamp)
            {
                return true;
            }

            firstCamp = unit.Entity.CampId;
        }

        return false;
    }

    private void DecideFight()
    {
        // Collected before the callbacks below run, so nothing they do to the units can alter the
        // result.
        ResultParam = CollectResult();
        for (int i = 0; i < UnitList.Count; i++)
        {
            if (UnitList[i] is { IsAlive: true } unit && unit.Entity.CampId == EnemyCampId)
            {
                unit.DamageChessmanPlayerCallback.Invoke(unit, ArtBase.SelfChessPlayer);
            }
        }

        var evt = BattleAreaResultEvent.Alloc();
        evt.Param = ResultParam;
        RaiseEvent(evt);
        foreach (ComUnit unit in UnitList)
        {
            unit.AiRunning = false;
        }
    }

    private BattleAreaResultParam CollectResult()
    {
        var result = new BattleAreaResultParam { RunTimeMs = RunTimeMs, KillRewardNum = _rewardedKills };
        foreach (ComUnit unit in UnitList)
        {
            if (!unit.IsAlive)
            {
                continue;
            }

            bool isOwn = unit.Entity.CampId == CampId;
            (isOwn ? result.SelfLeftChess : result.EnemyLeftChess).Add(unit.Entity.ResID);
            if (!isOwn && unit is ComChessmanUnit piece)
            {
                AddPlayerDamage(result, piece);
            }
        }

        // A draw is both sides wiped out or, as when time runs out, both with survivors. It costs
        // the owner no health.
        bool isDraw = (result.SelfLeftCnt == 0) == (result.EnemyLeftCnt == 0);
        result.Result = isDraw ? WINTYPE.WINTYPE_DRAW : result.EnemyLeftCnt == 0 ? WINTYPE.WINTYPE_WIN : WINTYPE.WINTYPE_FAIL;
        if (isDraw)
        {
            result.DecHp = 0;
        }

        int unreduced = result.DecHp;
        if (unreduced > 0)
        {
            foreach ((uint identityId, IdentityEffectRes effect) in _ownerEffects)
            {
                // Each effect receives the damage as the one before left it, so their order
                // matters.
                effect.EftInstance?.ModifyPlayerDamage(identityId, effect, ref result.DecHp);
            }
        }

        // If effects turn 12 into -3, DecHp becomes 0 and ReduceHp 12. ReduceHp is negative when
        // effects raise the damage.
        result.DecHp = Math.Max(0, result.DecHp);
        result.ReduceHp = unreduced - result.DecHp;
        return result;
    }

    private void AddPlayerDamage(BattleAreaResultParam result, ComChessmanUnit survivor)
    {
        ResMetaChessmanUnit meta = survivor.ChessmanMeta;
        // A rounded share of the owner's health at the start of the fight plus a fixed part: 80
        // health, a share of one tenth and a fixed 2 give 10.
        int damage = FixedMath.FixRoundToInt(FixedMath.FixMul(_ownerHp * FixedMath.One, meta.PlayerDecHpRadio)) + meta.PlayerDecHp;
        result.DecHp += damage;
        // The total takes all damage, the breakdown below files it once at most: a summoned unit
        // is not also counted as wild or by card.
        if (BattleCommon.Check(UnitTypeFlag.SummonMonster, survivor.UnitFlag))
        {
            result.SummonDecHp += damage;
        }
        else if (BattleCommon.Check(UnitTypeFlag.WildMonster, survivor.UnitFlag))
        {
            result.WildMonsterDecHp += damage;
        }
        else if (ChessmanCardResManager.Instance.GetResByEntityId(survivor.Entity.ResID) is { } card)
        {
            // Survivors of the same card add up in one entry.
            result.LeftEnemyDecHpDict[card] = result.LeftEnemyDecHpDict.GetValueOrDefault(card) + damage;
        }
    }
}
