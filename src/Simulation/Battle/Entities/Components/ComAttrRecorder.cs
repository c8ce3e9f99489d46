namespace Vexmoor.Simulation;

/// <summary>
/// Records attributes. A value comes back as the base value, so active modifiers would count twice: list only health and mana.
/// </summary>
[ResMeta(typeof(ResAttrRecorder))]
public sealed class ComAttrRecorder : ComRecorder<ResAttrRecorder>
{
    protected override int ValuesPerFrame => Meta.AttrTypes.Length;

    protected override void Record(Entity watched, Span<long> values)
    {
        for (int i = 0; i < values.Length; i++)
        {
            values[i] = watched.Attr.GetAttrValue(Meta.AttrTypes[i]);
        }
    }

    protected override void Restore(Entity watched, ReadOnlySpan<long> values)
    {
        for (int i = 0; i < values.Length; i++)
        {
            watched.Attr.GetAttr(Meta.AttrTypes[i])?.SetBaseValue(values[i], Entity);
        }
    }
}

public sealed class ResAttrRecorder : ResRecorder
{
    /// <summary>The attributes that are recorded.</summary>
    public AttrType[] AttrTypes = [];
}
