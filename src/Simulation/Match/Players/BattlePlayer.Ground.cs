/*
 * Brings equipment from the ground into the depot, and sends it to the ground of others as a gift
 * to the teammate or as an inheritance. Both ways end in ReceiveOnGround, called on the receiving
 * player, who still has to pick the item up. Ground items name their equipment by id, which is
 * looked up again on picking. DepotChanged follows once the lists are changed, so that it sorts
 * and reports the final depot.
 */
namespace Vexmoor.Simulation;

// Equipment on the ground: picking it up, and dropping it on other players' boards.
public sealed partial class BattlePlayer
{
    /// <summary>
    /// Three cells: the middle of cell 4 lies at 4,500,000, so one cell measures 1,000,000.
    /// </summary>
    private const long GiftLandingRadius = 3_000_000;

    // The middle of cell (4, 4).
    private static readonly Vector2d BoardCentre = new(4_500_000, 4_500_000);

    public bool PickEquipment(uint dropEquipmentId)
    {
        if (IsFinish)
        {
            return false;
        }

        foreach (BattleAreaEquipmentItem item in BattleArea.GroundEquipments)
        {
            if (item.DropId == dropEquipmentId)
            {
                // Removing inside the loop is possible because the method returns before the
                // enumerator moves on.
                BattleArea.GroundEquipments.Remove(item);
                AddToDepot(item.EquipmentId);
                BattleArea.PickEquipmentCallback.Invoke(item, false);
                DepotChanged();
                return true;
            }
        }

        return false;
    }

    /// <summary>Picks up what the fights dropped. What other players left stays until it is picked one by one.</summary>
    public bool PickAllEquipments()
    {
        if (IsFinish)
        {
            return false;
        }

        List<BattleAreaEquipmentItem> ground = BattleArea.GroundEquipments;
        int countBefore = ground.Count;
        // Runs backwards, so that a removal does not shift the items still to be visited.
        for (int i = countBefore - 1; i >= 0; i--)
        {
            BattleAreaEquipmentItem item = ground[i];
            if (item.SrcType != BattleEquipSrcType.Entity)
            {
                continue;
            }

            // An item of unknown id leaves the ground as well, so it is reported just once.
            ground.RemoveAt(i);
            if (AddToDepot(item.EquipmentId))
            {
                BattleArea.PickEquipmentCallback.Invoke(item, true);
            }
            else
            {
                Log.Error($"不存在装备id:{item.EquipmentId}");
            }
        }

        if (ground.Count != countBefore)
        {
            DepotChanged();
        }

        return true;
    }

    public CommandExecResult GiveEquip(uint equipId)
    {
        if (!Rules.TeamModelFuntion.IsGiveEquip)
        {
            return CommandExecResult.Fail;
        }

        if (IsFinish || FindInDepot(equipId) is not { } item)
        {
            return CommandExecResult.SelfInvalid;
        }

        if (Teammate == null)
        {
            return CommandExecResult.Fail;
        }

        // The difference of the scene offsets makes the item come from the giver's board: with 20
        // here and 5 there, it starts 15 from the centre of the teammate's.
        Teammate.ReceiveOnGround(item, BattleArea.ArtBase.SceneOffset - Teammate.BattleArea.ArtBase.SceneOffset, GiftLandingRadius);
        EquipmentList.Remove(item);
        DepotChanged();
        return CommandExecResult.Success;
    }

    /// <summary>Breaks everything the player had into base parts, passes some of them on, and returns how many.</summary>
    private int EquipInheritToOtherPlayer()
    {
        // Gathering empties the depot and the cards, whether or not a part finds an heir.
        List<EquipmentData> parts = Recipes.GetOrginEquipSrcList(GatherAllEquipment());
        List<BattlePlayer> heirs =
        [
            .. Context.PlayerMgr.TeamList.Where(team => team.CampId != CampId).SelectMany(team => team.PlayerList).Where(p => !p.IsFinish),
        ];
        if (heirs.Count < 2)
        {
            return 0;
        }

        int passed = 0;
        BattleConfig config = BattleConfig.Instance;
        foreach (EquipmentData part in parts)
        {
            // The probability is a share of FixedMath.One: half of that value passes on about one
            // part in two. The heir is drawn anew for each part, so one player may get several.
            if (Context.Random.NextLong(FixedMath.One) <= Rules.InheritEquipProb)
            {
                heirs[Context.Random.NextInt(0, heirs.Count)].ReceiveOnGround(part, config.InheritEquipSrcPos,
                    config.InheritEquipTargetRange);
                passed++;
            }
        }

        DepotChanged();
        return passed;
    }

    private List<EquipmentData> GatherAllEquipment()
    {
        List<EquipmentData> gathered = [];
        MoveItems(EquipmentList, gathered);
        foreach (ChessmanCardData card in HandCards.Concat(OwnPieces.Select(piece => piece.Data)))
        {
            MoveItems(card.EquipmentList, gathered);
        }

        // Ground items are only read here, and those with an unknown id drop out, as OfType skips
        // null.
        gathered.AddRange(
            BattleArea.GroundEquipments.Select(item => Recipes.GetEquipmentDataById(item.EquipmentId)).OfType<EquipmentData>());
        return gathered;
    }

    /// <summary>Where the item flies in from is only shown; no rule and no digest may read it.</summary>
    private void ReceiveOnGround(EquipmentData equipment, Vector2d flyInOffset, long landingRadius)
    {
        // DropId is new for each item, so PickEquipment can tell two of the same kind apart.
        var item = new BattleAreaEquipmentItem
        {
            DropTimeMs = Context.FrameSynchr.CurrentTimeMs,
            DropId = Context.NextFreeId(),
            EquipmentId = equipment.ResId,
            SrcType = BattleEquipSrcType.Player,
            SrcPos = BoardCentre + flyInOffset,
            Pos = BoardCentre + Context.Random.NextPosInRadius(landingRadius),
        };
        BattleArea.GroundEquipments.Add(item);
        CurRoundStat?.DropEquip.Add(item.EquipmentId);
        BattleArea.DropEquipmentCallback.Invoke(item);
    }
}
