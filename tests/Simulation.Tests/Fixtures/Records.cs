namespace Vexmoor.Simulation.Tests;

/// <summary>Short ways to write battle records in code.</summary>
public static class Records
{
    public static long Fix(double value) => (long)Math.Round(value * FixedMath.One);

    public static Vector2d Vec(double x, double y) => new(Fix(x), Fix(y));

    /// <summary>A typed record for the class whose parameters these are; a class itself stands for its default parameters.</summary>
    public static TRes Typed<TRes>(object meta)
        where TRes : SerializableMeta, new()
    {
        var res = new TRes();
        res.SetType(meta as Type ?? TypeFactory.GetTypes(res.TypeKey).Single(type => MetaHelper.GetResMetaType(type) == meta.GetType()));
        if (meta is not Type)
        {
            res.Meta = meta;
        }

        return res;
    }

    public static FunctionRes[] Functions(params object[] metas) => [.. metas.Select(Typed<FunctionRes>)];

    public static TargetFilterRes[] Filters(params object[] metas) => [.. metas.Select(Typed<TargetFilterRes>)];

    public static ComResData[] Components(params object[] metas) => [.. metas.Select(Typed<ComResData>)];

    public static BuffLevelInfo Level(int lifeTimeMs, params object[] actions) =>
        new() { LifeTimeMs = lifeTimeMs, Res = [.. actions.Select(Typed<BuffActionRes>)] };

    public static FunctionClipRes Clip(object meta, int startMs = 0, int durationMs = 0, int group = 0)
    {
        FunctionClipRes res = Typed<FunctionClipRes>(meta);
        res.StartTimeMs = startMs;
        res.DurationMs = durationMs;
        res.Group = group;
        return res;
    }

    /// <summary>A straight line from time 0 to time 1.</summary>
    public static CurveLine Ramp(double from, double to) => new()
    {
        Frames = [new CurveFrame(0, Fix(from), 0, Fix(to - from)), new CurveFrame(Fix(1), Fix(to), Fix(to - from))],
    };
}
