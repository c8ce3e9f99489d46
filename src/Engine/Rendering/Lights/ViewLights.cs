/*
 * Collects the sun and the strongest lamps of a view and hands them to shaders as linear light,
 * together with the ambient light and fog of RenderSettings. Clear starts a collection, lights
 * then arrive through SetSun and AddLamp in any order, and Write puts the result into a property
 * block.
 */
namespace Vexmoor.Engine;

/// <summary>The lights that were submitted to a queue. Shaders read them, with the fog, through "Lights.glsl".</summary>
public sealed class ViewLights
{
    public const int MostLamps = 6;

    private static readonly int SunDirectionId = ShaderIds.Of("_LightDirection");
    private static readonly int SunColorId = ShaderIds.Of("_LightColor");
    private static readonly int AmbientId = ShaderIds.Of("_AmbientLight");
    private static readonly int FogColorId = ShaderIds.Of("_DistanceFogColor");
    private static readonly int FogRangeId = ShaderIds.Of("_DistanceFogRange");
    private static readonly int LampCountId = ShaderIds.Of("_PointLightCount");
    private static readonly int LampsId = ShaderIds.Of("_PointLights");

    private readonly Lamp[] _lamps = new Lamp[MostLamps];
    private int _lampCount;
    private Vector3 _toSun;
    private Vector3 _sun;

    /// <summary>The strongest of the lamps that were added.</summary>
    public ReadOnlySpan<Lamp> Lamps => _lamps.AsSpan(0, _lampCount);

    /// <summary>
    /// Approximates the sRGB curve by a power: 0.5 becomes about 0.22. Intensity is multiplied in
    /// afterwards, so doubling it doubles the light.
    /// </summary>
    public static Vector3 ToLinear(Color color) => new(MathF.Pow(color.R, 2.2f), MathF.Pow(color.G, 2.2f), MathF.Pow(color.B, 2.2f));

    /// <summary>Of several suns the brightest counts.</summary>
    public void SetSun(Vector3 toSun, Color color, float intensity)
    {
        Vector3 light = ToLinear(color) * intensity;
        // Colour and intensity count together. Of equally bright suns the first stays, and a black
        // one never replaces the cleared state.
        if (light.LengthSquared() > _sun.LengthSquared())
        {
            (_toSun, _sun) = (toSun, light);
        }
    }

    public void AddLamp(in Lamp lamp)
    {
        if (lamp.Strength <= 0 || lamp.Reach <= 0)
        {
            return;
        }

        if (_lampCount < MostLamps)
        {
            _lamps[_lampCount++] = lamp;
            return;
        }

        // The array is full, so the newcomer competes with the weakest, by strength alone and not
        // by colour or distance. With strengths 5, 3, 4, 3, 6, 7 the loop picks index 1; a lamp of
        // 4 takes its place, another of 3 is dropped.
        int weakest = 0;
        for (int i = 1; i < MostLamps; i++)
        {
            weakest = _lamps[i].Strength < _lamps[weakest].Strength ? i : weakest;
        }

        if (lamp.Strength > _lamps[weakest].Strength)
        {
            _lamps[weakest] = lamp;
        }
    }

    internal void Clear()
    {
        // Old lamps stay in the array, but the count hides them.
        _lampCount = 0;
        _toSun = Vector3.UnitY;
        _sun = Vector3.Zero;
    }

    internal void Write(PropertyBlock values)
    {
        // Two vectors a lamp: position with reach, then light. Lamp 1 fills entries 2 and 3.
        Span<Vector4> lamps = stackalloc Vector4[_lampCount * 2];
        for (int i = 0; i < _lampCount; i++)
        {
            lamps[i * 2] = new Vector4(_lamps[i].Position, _lamps[i].Reach);
            lamps[(i * 2) + 1] = new Vector4(ToLinear(_lamps[i].Color) * _lamps[i].Strength, 0);
        }

        values.SetVectors(LampsId, lamps);
        values.SetFloat(LampCountId, _lampCount);
        values.SetVector(SunDirectionId, _toSun);
        values.SetVector(SunColorId, _sun);
        values.SetVector(AmbientId, ToLinear(RenderSettings.AmbientLight));
        values.SetVector(FogColorId, new Vector4(ToLinear(RenderSettings.FogColor), RenderSettings.Fog ? 1 : 0));
        // The end is kept beyond the start: 20 and 10 are written as 20 and 20.01.
        values.SetVector(FogRangeId,
            new Vector2(RenderSettings.FogStart, Math.Max(RenderSettings.FogEnd, RenderSettings.FogStart + 0.01f)));
    }
}

/// <summary>A light that shines all round and has faded out at its reach.</summary>
public readonly record struct Lamp(Vector3 Position, float Reach, Color Color, float Strength);
