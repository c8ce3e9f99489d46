namespace Vexmoor.Simulation;

/// <summary>One card in play, with the values that its equipment gives it.</summary>
public sealed class ChessmanCardData
{
    /// <summary>The one-star cards that it is made of; exactly these go back to the pool when it leaves play.</summary>
    public readonly List<ChessmanCardResCountData> AssembleSrcs = new(1);

    public ChessmanCardRes Res;
    public ChessmanCardState State;
    public ChessmanCardTag Tag;
    public uint OwnerId;

    /// <summary>The slot in shop or hand, or the column on the board.</summary>
    public int PosX;

    public int PosY;

    /// <summary>A card lent to the teammate and its mirror hold their source's list.</summary>
    public List<EquipmentData> EquipmentList { get; init; } = [];

    /// <summary>How the statistics last saw the card. Immutable, so their lists share it until the card changes.</summary>
    internal Contest? LastSnapshot { get; set; }

    public long MaxHp => CalcAttrValueNormal(AttrType.MaxHp, Unit.MaxHp);

    public long MaxMp => CalcAttrValueNormal(AttrType.MaxMp, Unit.MaxMp);

    public long AtkPoint => CalcAttrValueNormal(AttrType.AttackPoint, Unit.AttackPoint);

    public long AtkSpeed => CalcAttrValueNormal(AttrType.AttackSpeed, FixedMath.FixInv(Unit.AttackItvlSec));

    public long AtkDistance => CalcAttrValueNormal(AttrType.AttackDistance, Unit.AttackDistance);

    public long Armor => CalcAttrValueNormal(AttrType.Armor, Unit.Armor);

    public long HpRecove => CalcAttrValueNormal(AttrType.HpRecoverSpeed, Unit.HpRecover);

    public long MagicResistance => CalcAttrValueInvNormal(AttrType.MagicResistance, Unit.MagicResistance);

    public long PhysicalResistance => ArmorRule.Resistance(Armor);

    private ResMetaChessmanUnit Unit => Res.ChessmanUnitRes;

    public static ChessmanCardResCountData GetAssembleSrcs(ChessmanCardRes res, int count) => new(res, count);

    public void AddAssembleSrcs(ChessmanCardResCountData source)
    {
        for (int i = 0; i < AssembleSrcs.Count; i++)
        {
            if (AssembleSrcs[i].Res == source.Res)
            {
                AssembleSrcs[i] = source with { Count = AssembleSrcs[i].Count + source.Count };
                return;
            }
        }

        AssembleSrcs.Add(source);
    }

    public void AddAssembleSrcs(List<ChessmanCardResCountData> sources)
    {
        foreach (ChessmanCardResCountData source in sources)
        {
            AddAssembleSrcs(source);
        }
    }

    public long CalcAttrValueNormal(AttrType attr, long baseVal)
    {
        (long sum, long product) = SumEquipment(attr, baseVal, 1);
        return FixedMath.FixMul(sum, product);
    }

    /// <summary>For resistances, whose factors take a share off what is missing to 1.</summary>
    public long CalcAttrValueInvNormal(AttrType attr, long baseVal)
    {
        (long sum, long product) = SumEquipment(attr, baseVal, -1);
        return FixedMath.One - FixedMath.FixMul(FixedMath.One - sum, product);
    }

    private (long Sum, long Product) SumEquipment(AttrType attr, long basis, int factorSign)
    {
        long ratio = FixedMath.One;
        long flat = 0;
        long product = FixedMath.One;
        foreach (EquipmentData equipment in EquipmentList)
        {
            foreach (EquipmentAttrItem item in equipment.Res.Attrs ?? [])
            {
                switch (item.Attr == attr ? item.ChgParam : (AttrParam?)null)
                {
                    case AttrParam.Base:
                        basis += item.ChgVal;
                        break;
                    case AttrParam.AddBaseRatio:
                        ratio += item.ChgVal;
                        break;
                    case AttrParam.Add1:
                        flat += item.ChgVal;
                        break;
                    case AttrParam.AddRatio1:
                        product = FixedMath.FixMul(product, FixedMath.One + factorSign * item.ChgVal);
                        break;
                }
            }
        }

        return (FixedMath.FixMul(basis, ratio) + flat, product);
    }
}

public enum ChessmanCardState
{
    InShop,
    OnHand,
    InBattle,

    /// <summary>Consumed by a star-up.</summary>
    AssembleSource,

    InMailBox,
}

public enum ChessmanCardTag
{
    None,
    Share,
}

/// <summary>A number of cards of one kind.</summary>
public readonly record struct ChessmanCardResCountData(ChessmanCardRes Res, int Count);
