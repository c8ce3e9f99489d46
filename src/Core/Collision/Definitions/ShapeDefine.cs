namespace Vexmoor.Core;

/// <summary>The kinds of shape; the numbers are stored in records. <c>Count</c> also stands for having no shape.</summary>
public enum ShapeType
{
    Rect,
    Circle,
    Annulus,
    Polygon,
    Sector,
    Point,
    Arc,

    /// <summary>No shape at all.</summary>
    Count,
}

/// <summary>A shape as records store it: its kind and that kind's parameters.</summary>
public sealed class ShapeDefine : SerializableEnumMeta<ShapeType>
{
    /// <summary>The shape sees only the centres of other shapes.</summary>
    public bool OnlyTestCenter;

    /// <summary>The parameters; the kind's defaults when none were given, and null for an unknown kind.</summary>
    public IShapeDefine? Define => (Meta ??= TypeFactory.CreateInstance(MetaType)) as IShapeDefine;

    public override Type? GetMetaType(ShapeType value) => value switch
    {
        ShapeType.Rect => typeof(ShapeRectDefine),
        ShapeType.Circle => typeof(ShapeCircleDefine),
        ShapeType.Annulus => typeof(ShapeAnnulusDefine),
        ShapeType.Polygon => typeof(ShapePolygonDefine),
        ShapeType.Sector => typeof(ShapeSectorDefine),
        ShapeType.Point => typeof(ShapePointDefine),
        ShapeType.Arc => typeof(ShapeArcDefine),
        _ => null,
    };
}
