/*
 * Turns the cards of a camp into identity counts and the counts into effect calls. A refresh goes
 * through CountIdentities and CountCard, then RunEffectPasses, which calls RunEffects for one
 * order at a time, then DropUncounted and the camp's callback. ApplyChessmanIdentities does not
 * recount: it runs the passes on the counts that the last refresh left. RevertChessmanIdentities
 * empties the camp buffs when the fighting state is left, so that they end with the fight.
 */
using System.Runtime.InteropServices;

namespace Vexmoor.Simulation;

// Counting races and professions, and calling their effects in passes of rising order.
public sealed partial class BattleArea
{
    /// <summary>
    /// Pairs already counted for the camp at hand: two cards with the same CardResId raise an
    /// identity by 1, not by 2. CountIdentities empties it for each camp.
    /// </summary>
    private readonly HashSet<(uint CardId, uint IdentityId)> _counted = [];

    /// <summary>
    /// The span looks straight into the list's storage, so no camp may be added or removed until
    /// the refresh is over, callbacks included.
    /// </summary>
    public void RefreshChessmanIdentities() => RefreshIdentities(CollectionsMarshal.AsSpan(CampChessmanDatas));

    public void RefreshCampChessmanIdentities(uint campId)
    {
        if (GetCampChessmanData(campId) is { } camp)
        {
            RefreshIdentities([camp]);
        }
    }

    /// <summary>
    /// True only with an EftInstance, so callers can use it afterwards without a null check.
    /// </summary>
    private static bool Has(IdentityEffectRes effect, IdentityEffectMask mask) =>
        effect.EftInstance != null && (effect.EftInstance.EffectMask & mask) != 0;

    private static void DropUncounted(CampChessmanBattleData camp)
    {
        foreach (IdentityBattleData identity in camp.Identities)
        {
            if (identity.Count == 0)
            {
                ObjectPool<IdentityBattleData>.DefaultRecycle(identity);
            }
        }

        camp.Identities.RemoveAll(static identity => identity.Count == 0);
    }

    private void RefreshIdentities(ReadOnlySpan<CampChessmanBattleData> camps)
    {
        foreach (CampChessmanBattleData camp in camps)
        {
            CountIdentities(camp);
        }

        RunEffectPasses(camps, atFightStart: false);
        // An identity whose count fell to 0 has to stay listed through the passes, or RunEffects
        // could not call RemoveIdentityEffect for it.
        foreach (CampChessmanBattleData camp in camps)
        {
            DropUncounted(camp);
        }

        // In a loop of its own, so that a callback finds the lists of all refreshed camps already
        // trimmed.
        foreach (CampChessmanBattleData camp in camps)
        {
            camp.IdentityDataRefreshCallback.Invoke(camp);
        }
    }

    private void ApplyChessmanIdentities()
    {
        foreach (CampChessmanBattleData camp in CampChessmanDatas)
        {
            camp.ClearTempEffectNum();
        }

        RunEffectPasses(CollectionsMarshal.AsSpan(CampChessmanDatas), atFightStart: true);
    }

    private void RevertChessmanIdentities()
    {
        foreach (CampChessmanBattleData camp in CampChessmanDatas)
        {
            camp.CampBuffs.Clear();
        }
    }

    // The owner's hand counts for a visiting camp too; all clients agree on that.
    private void CountIdentities(CampChessmanBattleData camp)
    {
        _counted.Clear();
        foreach (IdentityBattleData identity in camp.Identities)
        {
            identity.Count = identity.ActiveCount = identity.EffectNum = 0;
        }

        if (Context.PlayerMgr.GetPlayer(Id) is { } owner)
        {
            foreach (ChessmanCardData card in owner.HandCards)
            {
                CountCard(camp, card);
            }

            // Without a teammate the bound is null, the comparison is false and the body is
            // skipped.
            for (int i = 0; i < owner.Teammate?.ShareCards.Count; i++)
            {
                CountCard(camp, owner.Teammate.ShareCards[i].Data);
            }
        }

        foreach (ChessmanBattleData chessman in camp.Chessmans)
        {
            CountCard(camp, chessman.Data);
        }
    }

    private void CountCard(CampChessmanBattleData camp, ChessmanCardData card)
    {
        foreach (uint identityId in card?.Res.ChessmanUnitRes?.Identities ?? [])
        {
            // The entry is made before the card's state is checked, so a card that does not count
            // can leave one at 0, which DropUncounted removes later.
            if (IdentityBattleData.FindOrAdd(camp.Identities, identityId) is not { } identity)
            {
                continue;
            }

            bool counts = card.State switch
            {
                ChessmanCardState.InBattle => (identity.Res.IdentityState & IdentityState.InBattle) != 0,
                ChessmanCardState.OnHand => (identity.Res.IdentityState & IdentityState.InHand) != 0,
                _ => false,
            };
            // The pair is stored only if the card counts. Otherwise a hand card whose identity
            // counts in battle only would block the same kind on the board.
            if (!counts || !_counted.Add((card.Res.CardResId, identityId)))
            {
                continue;
            }

            identity.Count++;
            identity.ActiveCount++;
        }
    }

    private void RunEffectPasses(ReadOnlySpan<CampChessmanBattleData> camps, bool atFightStart)
    {
        // The passes find their own bound: with orders 0 and 2, pass 0 raises it to 2, pass 1
        // calls nothing and pass 2 is the last. Orders above MaxOrder are not reached.
        uint highest = 0;
        for (uint order = 0; order <= Math.Min(highest, IdentityBattleHelper.MaxOrder); order++)
        {
            foreach (CampChessmanBattleData camp in camps)
            {
                for (int i = 0; i < camp.Identities.Count; i++)
                {
                    highest = Math.Max(highest, RunEffects(camp, camp.Identities[i], order, atFightStart));
                }
            }
        }
    }

    /// <summary>Calls the identity's effects of one order and answers the highest order it has.</summary>
    private uint RunEffects(CampChessmanBattleData camp, IdentityBattleData identity, uint order, bool atFightStart)
    {
        uint id = identity.Res.ResId;
        uint highest = 0;
        // Effects at an index below this are active. It is asked again in each pass, after the
        // lower orders have run.
        int activeCount = identity.CheckEffectNum(camp.Identities);
        for (int i = 0; i < identity.Res.Effects.Length; i++)
        {
            IdentityEffectRes effect = identity.Res.Effects[i];
            highest = Math.Max(highest, effect.Order);
            if (effect.Order != order || (atFightStart && i >= activeCount))
            {
                continue;
            }

            // Only a refresh gets here with an inactive effect, and it asks for the removal each
            // time, applied before or not. For an active effect the first matching branch wins: at
            // fight start, one with both Battle and ChessmanPlayer gets ApplyOnBattleStart alone.
            if (i >= activeCount)
            {
                effect.EftInstance?.RemoveIdentityEffect(id, effect, this, camp.CampId);
            }
            else if (atFightStart && Has(effect, IdentityEffectMask.Battle))
            {
                effect.EftInstance.ApplyOnBattleStart(id, effect, this, camp.CampId);
            }
            else if (!atFightStart && Has(effect, IdentityEffectMask.Counter))
            {
                effect.EftInstance.ApplyOnCalcIdentityCount(id, effect, this, camp.CampId);
            }
            else if (Has(effect, IdentityEffectMask.ChessmanPlayer))
            {
                effect.EftInstance.ApplyOnChessPlayer(id, effect, this, camp.CampId);
            }
        }

        return highest;
    }
}
