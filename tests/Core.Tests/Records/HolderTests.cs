/*
 * Checks holders, objects that store a kind or class together with a record whose type depends on
 * it. In JSON the record is a text of its own under _v, and SpellHolder puts the class name under
 * _t, so the class must be known before the record can be filled. Heal and Echo name their records
 * with ResMeta.
 */
namespace Vexmoor.Core.Tests;

public class HolderTests
{
    /// <summary>
    /// The second radius is 2^53 + 1, which a double cannot hold, so the value must not pass
    /// through one.
    /// </summary>
    [Theory]
    [InlineData(750_000)]
    [InlineData(9_007_199_254_740_993)]
    public void ShapesKeepTheirStoredForm(long radius)
    {
        var shape = new ShapeDefine { Type = ShapeType.Circle, Meta = new ShapeCircleDefine { Radius = radius }, OnlyTestCenter = true };
        string json = JsonMapper.ToJson(shape);
        ShapeDefine read = JsonMapper.FromJson<ShapeDefine>(json)!;

        Assert.Equal($$"""{"_v":"{\"Radius\":{{radius}}}","Type":1,"OnlyTestCenter":true}""", json);
        Assert.Equal((radius, true), (read.Define?.ShapeRadius, read.OnlyTestCenter));
    }

    [Fact]
    public void HoldersNestAndAreFilledInPlace()
    {
        var inner = new SpellHolder { Type = typeof(Heal), Meta = new HealMeta { Amount = 5 } };
        var outer = new SpellHolder { Type = typeof(Echo), Meta = new EchoMeta { Next = inner } };
        string json = JsonMapper.ToJson(outer);
        Assert.Equal("""{"_v":"{\"Amount\":0,\"Next\":{\"_v\":\"{\\\"Amount\\\":5}\",\"_t\":\"Heal\"}}","_t":"Echo"}""", json);

        var record = (HealMeta)inner.Meta;
        record.Amount = 9;
        JsonMapper.FromJsonOverwrite(json, outer);
        // The 9 set above is back to 5 in the same object, so both holders and their records were
        // filled and not replaced.
        Assert.Equal(5, record.Amount);
        Assert.Null(outer.TypeString);
    }

    /// <summary>
    /// Spell is valid but has no ResMeta, hence no record and no log line. DynMeta is not of the
    /// Spell family, so it is refused like the unknown name Hael.
    /// </summary>
    [Theory]
    [InlineData("Heal", "", typeof(Heal), 1, 0)]
    [InlineData("Heal", "{broken", typeof(Heal), 1, 1)]
    [InlineData("Spell", "{}", typeof(Spell), null, 0)]
    [InlineData("", "{}", null, null, 0)]
    [InlineData("Hael", "{}", null, null, 1)]
    [InlineData(nameof(DynMeta), "{}", null, null, 1)]
    public void DamagedHoldersGiveDefaultsAndOneLogLine(string name, string record, Type? type, int? amount, int logLines)
    {
        using var log = new LogCapture();
        SpellHolder holder = JsonMapper.FromJson<SpellHolder>($$"""{"_v":"{{record}}","_t":"{{name}}"}""")!;
        Assert.Equal((type, amount, logLines), (holder.Type, (holder.Meta as HealMeta)?.Amount, log.Entries.Count));
    }

    [Fact]
    public void ChangingTheClassCarriesSharedFieldsOver()
    {
        var holder = new SpellHolder();
        holder.SetType(typeof(Heal));
        holder.SetType(typeof(Echo));
        // EchoMeta starts with Amount 0, so the 1 must come from HealMeta.
        Assert.Equal(1, Assert.IsType<EchoMeta>(holder.Meta).Amount);
    }

    [Fact]
    public void DynamicRecordsAreListedOnce() => Assert.Equal([typeof(DynMeta)], MetaHelper.GetDynMetaTypes(typeof(Heal))!);

    [TypeRegister(typeof(Spell))]
    [DynMeta(typeof(DynMeta), typeof(string), typeof(DynMeta))]
    public class Spell;

    [ResMeta(typeof(HealMeta))]
    public class Heal : Spell;

    [ResMeta(typeof(EchoMeta))]
    public class Echo : Spell;

    [SerializableMeta(typeof(Spell))]
    public class SpellHolder : SerializableMeta;

    public class HealMeta
    {
        public int Amount = 1;
    }

    public class EchoMeta
    {
        public int Amount;
        public SpellHolder? Next;
    }
}
