namespace Vexmoor.Simulation;

/// <summary>The entities that one skill, or all skills of a unit, keep. Only those that exist and are not dead count.</summary>
public sealed class SkillEntityGroup
{
    public readonly PoolObjectHandleList<Entity> ChildList = new();

    public int ValidEntityCount => GetCount(null);

    public void AddEntity(Entity ent)
    {
        if (ent != null)
        {
            ChildList.Add(ent);
        }
    }

    public Entity Create(BattleArea area, EntityCreateInfo createInfo)
    {
        Entity entity = area.EntityMgr.CreateEntity(createInfo);
        AddEntity(entity);
        return entity;
    }

    /// <summary>Without ids every record counts.</summary>
    public int GetCount(uint[] validIds)
    {
        int count = 0;
        for (int i = 0; i < ChildList.Count; i++)
        {
            if (ChildList[i].IsLiveEntity() && IsOneOf(ChildList[i], validIds))
            {
                count++;
            }
        }
        return count;
    }

    public Entity? GetFirstValidEntity(TargetFilterRes[] filter = null, Entity src = null)
    {
        GetNextValidEntity(0, filter, src, out Entity first);
        return first;
    }

    public Entity? GetFirstValidEntity(uint resId)
    {
        for (int i = 0; i < ChildList.Count; i++)
        {
            if (ChildList[i].IsLiveEntity() && ChildList[i].ResID == resId)
            {
                return ChildList[i];
            }
        }
        return null;
    }

    /// <summary>The index of the next member that passes the filters; past the end, with no entity, when there is none.</summary>
    public int GetNextValidEntity(int startIdx, TargetFilterRes[] filter, Entity src, out Entity? ent)
    {
        int index = startIdx;
        for (; index < ChildList.Count; index++)
        {
            ent = ChildList[index];
            if (ent.IsLiveEntity() && TargetFilter.Check(filter, ent.BattleArea, src, ent))
            {
                return index;
            }
        }
        ent = null;
        return index;
    }

    /// <summary>Destroys the oldest members of these records until the given number is left, and forgets the dead.</summary>
    public void EnsureMaxCount(int maxCnt, uint[] validIds)
    {
        int kept = 0;
        for (int i = ChildList.Count - 1; i >= 0; i--)
        {
            Entity member = ChildList[i];
            bool live = member.IsLiveEntity();
            if (live && (!IsOneOf(member, validIds) || ++kept <= maxCnt))
            {
                continue;
            }

            ChildList.RemoveAt(i);
            if (live)
            {
                member.DestroySelf();
            }
        }
    }

    public void DestroyAll()
    {
        for (int i = 0; i < ChildList.Count; i++)
        {
            ChildList[i]?.DestroySelf();
        }

        ChildList.Clear();
    }

    private static bool IsOneOf(Entity entity, uint[] ids) => ids == null || ids.Length == 0 || Array.IndexOf(ids, entity.ResID) >= 0;
}
