namespace Vexmoor.Simulation;

// Composing, and what could be composed. The queries share one bag, so none may be started from inside another.
public sealed partial class EquipmentResManager
{
    private readonly EquipmentBag _bag = new();
    private readonly List<EquipmentData> _usedFromDepot = [];

    /// <summary>Composes one item from the list, which stays unchanged when that is impossible.</summary>
    public bool ComposeEquipments(List<EquipmentData> equipList, EquipmentData destEquip) => ComposeEquipments(equipList, null, destEquip);

    /// <summary>Composes one item into a piece's list with the help of the depot; the piece's own copies are used first.</summary>
    public bool ComposeEquipments(List<EquipmentData> equipList, List<EquipmentData> extraList, EquipmentData destEquip)
    {
        if (!ComposeInBag(equipList, extraList, destEquip))
        {
            return false;
        }

        foreach (EquipmentData item in _usedFromDepot)
        {
            extraList.Remove(item);
        }

        _bag.CopyTo(equipList);
        return true;
    }

    /// <summary>Whether the composition is possible and uses at least one of the piece's own items.</summary>
    public bool CheckCanComposeEquipment(List<EquipmentData> equipList, List<EquipmentData> extraList, EquipmentData destEquip)
    {
        if (!ComposeInBag(equipList, extraList, destEquip))
        {
            return false;
        }

        foreach (EquipmentData item in equipList)
        {
            if (!_bag.Remove(item, 1))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Adds what the items can become: the ends of the chains, or with <paramref name="includeMidCompose"/> all on the way.
    /// </summary>
    public bool GetCanComposeEquipmentsList(List<EquipmentData> equipList, List<EquipmentData> resultList, bool includeMidCompose)
    {
        FillBag(equipList, null);
        return CollectReachable(_bag.KindCount, resultList, includeMidCompose);
    }

    public bool GetCanComposeEquipmentsList(
        List<EquipmentData> equipList, EquipmentData newEquip, List<EquipmentData> resultList, bool includeMidCompose)
    {
        FillBag(equipList, null);
        _bag.Add(newEquip, 1);
        return CollectReachable(_bag.KindCount, resultList, includeMidCompose);
    }

    /// <summary>Adds everything that starts from an item of the first list and may use both.</summary>
    public bool GetCanComposeEquipmentsList(List<EquipmentData> equipList, List<EquipmentData> extraList2, List<EquipmentData> resultList)
    {
        FillBag(equipList, null);
        int ownKinds = _bag.KindCount;
        _bag.Add(extraList2);
        return CollectReachable(ownKinds, resultList, includeMid: true);
    }

    /// <summary>The most valuable item that can be composed, or null. Of equals the first found wins.</summary>
    public EquipmentData? GetBestComposeEquipment(List<EquipmentData> equipList, List<EquipmentData> extraList = null)
    {
        FillBag(equipList, extraList);
        EquipmentData best = null;
        for (int i = 0, kinds = _bag.KindCount; i < kinds; i++)
        {
            FindBest(_bag[i].Data, ref best);
        }

        return best;
    }

    /// <summary>A new list of the base parts that the items are made of.</summary>
    public List<EquipmentData> GetOrginEquipSrcList(List<EquipmentData> equipList)
    {
        _bag.Clear();
        foreach (EquipmentData item in equipList)
        {
            foreach ((EquipmentData part, int count) in item.OrgSrcEquipemnts.DefaultIfEmpty(new(item, 1)))
            {
                _bag.Add(part, count);
            }
        }

        List<EquipmentData> parts = [];
        _bag.CopyTo(parts);
        return parts;
    }

    private void FillBag(List<EquipmentData> items, List<EquipmentData> moreItems)
    {
        _bag.Clear();
        _bag.Add(items);
        _bag.Add(moreItems);
    }

    /// <summary>Leaves the piece's new items in the bag, and what the depot loses in <see cref="_usedFromDepot"/>.</summary>
    private bool ComposeInBag(List<EquipmentData> worn, List<EquipmentData> depot, EquipmentData dest)
    {
        FillBag(worn, depot);
        _usedFromDepot.Clear();
        if (!_bag.Compose(dest))
        {
            return false;
        }

        for (int i = (depot?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (!_bag.Remove(depot[i], 1))
            {
                _usedFromDepot.Add(depot[i]);
            }
        }

        // The depot gets back what can be rebuilt from the piece's leftovers.
        for (int i = _usedFromDepot.Count - 1; i >= 0; i--)
        {
            if (_bag.Compose(_usedFromDepot[i]))
            {
                _bag.Remove(_usedFromDepot[i], 1);
                _usedFromDepot.RemoveAt(i);
            }
        }

        return true;
    }

    private bool CollectReachable(int startKinds, List<EquipmentData> result, bool includeMid)
    {
        bool found = false;
        for (int i = 0; i < startKinds; i++)
        {
            found |= CollectReachable(_bag[i].Data, result, includeMid, 0);
        }

        return found;
    }

    private bool CollectReachable(EquipmentData from, List<EquipmentData> result, bool includeMid, int depth)
    {
        if (depth >= EquipmentBag.MaxCallDepth)
        {
            Log.Error("Error Call Depth: GetCanComposeEquipmentsImplWithBaseEquipImpl");
            return false;
        }

        bool found = false;
        int mark = _bag.Mark;
        foreach (EquipmentData dest in from.DestEquipments)
        {
            if (!_bag.ComposeDirectly(dest))
            {
                continue;
            }

            if ((!CollectReachable(dest, result, includeMid, depth + 1) || includeMid) && !result.Contains(dest))
            {
                result.Add(dest);
            }

            _bag.RevertTo(mark);
            found = true;
        }

        return found;
    }

    private void FindBest(EquipmentData from, ref EquipmentData best)
    {
        int mark = _bag.Mark;
        foreach (EquipmentData dest in from.DestEquipments)
        {
            if (_bag.ComposeDirectly(dest))
            {
                best = best == null || best.Res.Value < dest.Res.Value ? dest : best;
                FindBest(dest, ref best);
                _bag.RevertTo(mark);
            }
        }
    }
}
