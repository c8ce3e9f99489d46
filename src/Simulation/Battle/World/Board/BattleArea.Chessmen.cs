/*
 * Keeps, for each camp on the board, a record per placed card and the entity that stands for it.
 * Adding goes through Place, which stores the record and then creates the entity; removing
 * destroys the entity and then drops the record. Either way the identities are refreshed
 * afterwards, since they depend on the cards present. DestroySelf only begins a removal, so
 * methods that take pieces away finish with ProcessEntityDestroy. Equipment is put on separately,
 * when a fight begins.
 */
namespace Vexmoor.Simulation;

// The pieces on the board. A card keeps the cell of its owner's own view; a visiting camp is placed point-mirrored.
public sealed partial class BattleArea
{
    private const long FacingUp = 1_570_796;

    /// <summary>The camps on the board, in the order in which they came.</summary>
    public readonly List<CampChessmanBattleData> CampChessmanDatas = [];

    /// <summary>
    /// With autoCreate the result is never null: an unknown camp is appended to the list, which
    /// keeps the order of arrival.
    /// </summary>
    public CampChessmanBattleData? GetCampChessmanData(uint campId, bool autoCreate = false)
    {
        foreach (CampChessmanBattleData camp in CampChessmanDatas)
        {
            if (camp.CampId == campId)
            {
                return camp;
            }
        }

        if (!autoCreate)
        {
            return null;
        }

        CampChessmanDatas.Add(new CampChessmanBattleData { CampId = campId });
        return CampChessmanDatas[^1];
    }

    /// <summary>Looks by the card's cell, which for a visiting camp is not the cell that the piece stands on.</summary>
    public ChessmanBattleData? GetChessman(uint campId, int x, int y)
    {
        if (GetCampChessmanData(campId) is not { } camp)
        {
            return null;
        }

        foreach (ChessmanBattleData chessman in camp.Chessmans)
        {
            if (chessman.Data.PosX == x && chessman.Data.PosY == y)
            {
                return chessman;
            }
        }

        return null;
    }

    /// <summary>
    /// Null for a null entity and for one that no card of its camp stands behind.
    /// </summary>
    public ChessmanBattleData? GetBattleCardByEntity(Entity entity)
    {
        if (entity == null || GetCampChessmanData(entity.CampId) is not { } camp)
        {
            return null;
        }

        foreach (ChessmanBattleData chessman in camp.Chessmans)
        {
            if (chessman.Entity.Value == entity)
            {
                return chessman;
            }
        }

        return null;
    }

    public void AddChessmans(uint campId, IReadOnlyList<ChessmanCardData> cards)
    {
        CampChessmanBattleData camp = GetCampChessmanData(campId, true);
        for (int i = 0; i < cards.Count; i++)
        {
            Place(camp, cards[i]);
        }

        // Once for the whole batch, after the last card is placed.
        RefreshChessmanIdentities();
    }

    public void AddChessman(uint campId, ChessmanCardData card)
    {
        Place(GetCampChessmanData(campId, true), card);
        RefreshChessmanIdentities();
    }

    public void RemoveChessman(uint campId, ChessmanCardData card)
    {
        CampChessmanBattleData camp = GetCampChessmanData(campId);
        // A camp or card that is not on the board leaves everything as it is.
        if (camp?.Find(card) is not { } found)
        {
            return;
        }

        // The entity goes first, while the record still holds it.
        DestroyChessmanEntity(found);
        camp.Chessmans.Remove(found);
        RefreshChessmanIdentities();
        EntityMgr.ProcessEntityDestroy();
    }

    public void CreateChessmanEntity(uint campId, ChessmanBattleData chessman)
    {
        // A record that has its entity keeps it, so creating all entities again adds no doubles.
        if (chessman.Entity.HasValue)
        {
            return;
        }

        ChessmanCardData card = chessman.Data;
        // The home camp uses the card's cell as it is. For a visitor both axes are mirrored and
        // the angle is negated: on a board 8 wide and 8 high, card cell (1, 2) becomes (6, 5). The
        // card itself is not changed.
        bool isHome = campId == CampId;
        chessman.Entity = EntityMgr.CreateEntity(new EntityCreateInfo
        {
            ResId = card.Res.EntityResId,
            CampId = campId,
            OwnerPlayer = card.OwnerId == 0 ? null : Context.PlayerMgr.GetPlayer(card.OwnerId),
            Pos = isHome
                ? BattleGridMgr.CenterOf(card.PosX, card.PosY)
                : BattleGridMgr.CenterOf(AreaWidth - 1 - card.PosX, AreaHeight - 1 - card.PosY),
            Angle = isHome ? FacingUp : -FacingUp,
        });
    }

    public void DestroyChessmanEntity(ChessmanBattleData chessman)
    {
        chessman.Entity.Value?.DestroySelf();
        // Clearing the reference lets CreateChessmanEntity build a new entity for the same record
        // later.
        chessman.Entity = default;
    }

    public void CreateAllChessmanEntity(uint campId)
    {
        foreach (ChessmanBattleData chessman in GetCampChessmanData(campId)?.Chessmans ?? [])
        {
            CreateChessmanEntity(campId, chessman);
        }
    }

    public void CreateAllChessmanEntity() => CampChessmanDatas.ForEach(camp => CreateAllChessmanEntity(camp.CampId));

    /// <summary>The first free cell of the wanted row, else of the rows around it in the own half.</summary>
    public bool GetProperPosInArea(BattleArea area, int wantRow, out int x, out int y)
    {
        // Searches the area passed in, not this one. Without a free cell x and y are 0, which
        // looks like a real cell, so callers must check the return value.
        ComGrid cell = area.GridMgr.FindEmptyGridAroundRow(wantRow);
        (x, y) = (cell?.X ?? 0, cell?.Y ?? 0);
        return cell != null;
    }

    public void DestroyCampEntities(uint campId)
    {
        // Goes by index and reads the count anew each time, so the list may grow while an entity
        // is being destroyed; a foreach would throw.
        for (int i = 0; i < EntityMgr.EntityList.Count; i++)
        {
            if (EntityMgr.EntityList[i] is { Destroyed: false } entity && entity.CampId == campId)
            {
                entity.DestroySelf();
            }
        }

        EntityMgr.ProcessEntityDestroy();
    }

    /// <summary>Empties the board of every camp's entities; the cells stay.</summary>
    public void DestroyAllEntities()
    {
        // Stops the running sequences first, so that they don't act on entities that are about to
        // go.
        FuncSeqMgr.ClearAll();
        foreach (CampChessmanBattleData camp in CampChessmanDatas)
        {
            DestroyCampEntities(camp.CampId);
        }

        FuncSeqMgr.ClearAll(); // Destruction may have started new ones.
        EntityMgr.ProcessEntityDestroy();
        CollisionMgr.UpdateFrame();
        // Runs one pass of the board's frame steps without advancing CurrentFrame. The pools
        // release what has retired only after it.
        UpdateLogicObjects();
        SkillPool.ReleaseRetired();
        WeaponPool.ReleaseRetired();
    }

    public void RemoveCampChessmanData(uint campId)
    {
        if (GetCampChessmanData(campId) is not { } camp)
        {
            return;
        }

        // Changes the records but not the list, so walking the list here is allowed.
        camp.Chessmans.ForEach(DestroyChessmanEntity);
        // The camp must leave the list before the refresh, or its cards would still be found
        // there. Its identities go back to the pool.
        CampChessmanDatas.Remove(camp);
        ObjectPool<IdentityBattleData>.DefaultRecycleList(camp.Identities);
        RefreshChessmanIdentities();
        EntityMgr.ProcessEntityDestroy();
    }

    /// <summary>Gives a new unit the buffs of its camp and of the mode.</summary>
    internal void AddBattleModelBuff(Entity entity)
    {
        List<uint> campBuffs = GetCampChessmanData(entity.CampId)?.CampBuffs;
        // For a camp without data the count is null, the comparison is false and the loop is
        // skipped.
        for (int i = 0; i < campBuffs?.Count; i++)
        {
            entity.Buff.AddBuff(campBuffs[i], 0, entity, 1, 0);
        }

        foreach (BattleModelBuffInfo info in Context.ModeCfgBase.ChessmanInitBuffs)
        {
            // Own and enemy are meant from the board's side, not the entity's. An unlisted trigger
            // fits no unit.
            bool campFits = info.CampTrigger switch
            {
                TriggerCampType.AllChessman => true,
                TriggerCampType.EnemyChessman => entity.CampId == EnemyCampId,
                TriggerCampType.OwnChessman => entity.CampId == CampId,
                _ => false,
            };
            // The camp and the unit's kind must both fit.
            if (campFits && BattleCommon.Check(info.EntityFlag, entity))
            {
                entity.Buff.AddBuff(info.BuffId, 0, entity, 1, 0);
            }
        }
    }

    private static void Equip(ChessmanBattleData chessman)
    {
        // Cards whose entity is missing or has no unit are passed over.
        if (chessman.Entity.Value is not { Unit: not null } entity)
        {
            return;
        }

        entity.Unit.ClearEquip();
        foreach (EquipmentData equipment in chessman.Data.EquipmentList)
        {
            // The equipment list may hold empty slots.
            if (equipment != null)
            {
                Equip(entity, equipment.Res);
            }
        }
    }

    private static void Equip(Entity entity, EquipmentRes equipment)
    {
        entity.Unit.AddEquip(equipment.ResId);
        // Attributes and buff are applied for each item, so two equal items count twice here;
        // missing lists count as empty and buff id 0 as no buff.
        foreach (EquipmentAttrItem item in equipment.Attrs ?? [])
        {
            entity.Attr.ChangeAttr(item.Attr, item.ChgParam, item.ChgVal, entity);
        }

        if (equipment.BuffId != 0)
        {
            entity.Buff.AddBuff(equipment.BuffId, 0, entity, 1, 0);
        }

        foreach (uint skillId in equipment.SkillId ?? [])
        {
            // A skill that the unit already has is not added a second time.
            if (entity.Skill is { } skills && skills.GetSkillById(skillId) == null)
            {
                skills.AddExtSkill(skillId, true);
            }
        }
    }

    private ChessmanBattleData Place(CampChessmanBattleData camp, ChessmanCardData card)
    {
        var chessman = new ChessmanBattleData { Data = card };
        // The record joins the camp before its entity exists, so GetChessman finds the card during
        // creation, while GetBattleCardByEntity finds it only once the entity is assigned.
        camp.Chessmans.Add(chessman);
        CreateChessmanEntity(camp.CampId, chessman);
        return chessman;
    }

    private void ApplyChessmanEquipemnts() => CampChessmanDatas.ForEach(static camp => camp.Chessmans.ForEach(Equip));
}
