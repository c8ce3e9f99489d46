/*
 * Turns the look settings of recipes into the objects that describe light, sky, bloom, cameras,
 * glows, lamps and drifting motes. ReadAtmosphere is the core: ReadViewpoint calls it with a
 * camera whose settings go before the scene's, and ReadStudio calls it without one and then tilts
 * the result. Missing fields fall back to defaults given at the place where they are read, while
 * the light, sky, card and motes entries also refuse names they do not know.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder;

/// <summary>Reads the light, sky, glows and cameras of recipes.</summary>
public static class LookReader
{
    /// <summary>
    /// Each name that ReadAtmosphere looks up in a light must stand here too, or Only rejects the
    /// recipe that uses it.
    /// </summary>
    private static readonly string[] LightFields =
    [
        "sunDir", "sun", "sunPower", "sky", "skyPower", "ground", "groundPower", "shade", "shadePower", "rimDir", "rim", "rimPower",
        "ink", "fog", "fogPower", "fogDist", "mist", "shadow",
    ];

    private static readonly string[] SkyFields =
        ["low", "mid", "top", "set", "wide", "stars", "clouds", "moon", "moonDir", "moonColor"];

    /// <summary>The "light" and the "vignette" of a scene, with those of the camera laid over them.</summary>
    public static Atmosphere ReadAtmosphere(JsonElement scene, JsonElement camera = default)
    {
        JsonElement own = camera.Field("light").Only(LightFields), shared = scene.Field("light").Only(LightFields);
        // The choice is made field by field, so a camera that sets only "sun" keeps the scene's
        // "sunPower". The vignette below is taken whole from one of the two.
        JsonElement Field(string name) => own.Field(name).Or(shared.Field(name));
        JsonElement vignette = camera.Field("vignette").Or(scene.Field("vignette"));
        // Colours are made linear before the power multiplies them. A missing power is 1, and a
        // missing colour is black, whatever its power.
        Vector3 Linear(string name) => Atmosphere.ToLinear(Field(name).Rgb()) * Field(name + "Power").Number(1);
        // Without "fogDist" the pair is 0 and 1, and without "mist" it is 0 and 0; together they
        // fill the four numbers of FogShape.
        Vector2 fog = Field("fogDist").Pair(Vector2.UnitY), mist = Field("mist").Pair();
        return new Atmosphere
        {
            SunDirection = Field("sunDir").Triple().Normalized,
            Sun = Linear("sun"),
            Sky = Linear("sky"),
            Ground = Linear("ground"),
            Shade = Linear("shade"),
            RimDirection = Field("rimDir").Triple().Normalized,
            Rim = Linear("rim"),
            Ink = Field("ink").Rgb("#1a1220"),
            InkWidth = 1.1f,
            Fog = Linear("fog"),
            FogShape = new Vector4(fog, mist.X, mist.Y),
            ShadowArea = Field("shadow").Quad(),
            Vignette = Tint(vignette.Item(0), vignette.Item(1).Number()),
            VignetteRange = new Vector2(vignette.Item(2).Number(), vignette.Item(3).Number(1)),
        };
    }

    /// <summary>
    /// The light of cards. Their camera looks down on the figure; in a panel the figure is tilted, and the light with it.
    /// </summary>
    public static Atmosphere ReadStudio(RecipeBook figures)
    {
        Atmosphere air = ReadAtmosphere(figures.Root);
        // Both directions turn by the negative pitch about the x axis, while colours and powers
        // stay as read. Without a pitch nothing is tilted.
        var tilt = Quaternion.Euler(-figures["card"].Only("pitch").Field("pitch").Number(), 0, 0);
        return air with { SunDirection = tilt.Rotate(air.SunDirection), RimDirection = tilt.Rotate(air.RimDirection) };
    }

    /// <summary>
    /// The names are checked first; a missing or null sky then gives null rather than a black one.
    /// </summary>
    public static Sky? ReadSky(JsonElement sky) => !sky.Only(SkyFields).IsSet() ? null : new Sky(
        sky.Field("low").Rgb(), sky.Field("mid").Rgb(), sky.Field("top").Rgb(), sky.Field("set").Rgb(), sky.Field("wide").Number(0.8f),
        sky.Field("stars").Number(), sky.Field("clouds").Number(),
        Geometry.Unit(sky.Field("moonDir").Triple()), sky.Field("moonColor").Rgb("#fff0d2"), sky.Field("moon").Number());

    public static Bloom ReadBloom(JsonElement bloom) => new(bloom.Item(0).Number(), bloom.Item(1).Number(), bloom.Item(2).Number());

    public static Viewpoint ReadViewpoint(JsonElement camera, JsonElement scene)
    {
        Vector3 target = camera.Field("at").Triple();
        Vector3 back = Quaternion.Euler(camera.Field("pitch").Number(), camera.Field("yaw").Number(), 0).Rotate(-Vector3.UnitZ);
        // An "eye" overrides "pitch", "yaw" and "dist". Otherwise the eye backs away from the
        // target: with both angles 0, "at" [0, 1, 0] and "dist" 10 put it at (0, 1, -10).
        Vector3 eye = camera.Field("eye").IsSet() ? camera.Field("eye").Triple() : target + back * camera.Field("dist").Number();
        return new Viewpoint(eye, target, camera.Field("fov").Number(), ReadAtmosphere(scene, camera));
    }

    /// <summary>[x, y, z, radius, colour, strength, mode, height], carried along by what it belongs to.</summary>
    public static Glow ReadGlow(JsonElement glow, Matrix4x4 transform, float size) =>
        new(Vector3.Transform(glow.Triple(), transform), glow.Item(3).Number() * size, Tint(glow.Item(4), glow.Item(5).Number(1)),
            (GlowShape)glow.Item(6).Whole(1))
        {
            // Unlike the radius, this is not multiplied by the size of the prop.
            Stretch = glow.Item(7).Number(1),
        };

    /// <summary>[x, y, z, reach, colour, strength], carried along by what it belongs to.</summary>
    public static Lamp ReadLamp(JsonElement lamp, Matrix4x4 transform, float size) => new(
        Vector3.Transform(lamp.Triple(), transform), lamp.Item(3).Number() * size, Tint(lamp.Item(4), 1), lamp.Item(5).Number(1));

    /// <summary>Sparks wander and twinkle; flakes of mist fall.</summary>
    public static IEnumerable<Glow> ReadMotes(JsonElement motes, SceneLayout layout)
    {
        // Called only for its check of the names. As this is an iterator, the check runs when the
        // first mote is asked for, not at the call.
        motes.Only("from", "to", "n", "r", "c", "a", "mode", "inner", "over");
        Vector3 from = motes.Field("from").Triple(), to = motes.Field("to").Triple();
        var shape = (GlowShape)motes.Field("mode").Whole((int)GlowShape.Spark);
        for (int i = 0; i < motes.Field("n").Whole(); i++)
        {
            Vector3 position = from + (to - from) * new Vector3(Dice.Hash(i, 1, 77), Dice.Hash(i, 2, 77), Dice.Hash(i, 3, 77));
            // A mote in a kept area is dropped without a substitute, so fewer than "n" may come
            // out. The test uses the position before Spread moves the right half, since the kept
            // areas are written for the undivided scene.
            if (!motes.Field("over").Flag() && layout.IsKeptClear(position.X, position.Z))
            {
                continue;
            }

            float radius = motes.Field("r").Number() * (0.6f + 0.8f * Dice.Hash(i, 4, 77));
            yield return new Glow(layout.Spread(position), radius, Tint(motes.Field("c"), motes.Field("a").Number(1)), shape)
            {
                // The upward drift is a quarter of the box's height but at most 0.25: a box 0.4
                // high gives 0.1, one 2 high gives 0.25. Fall holds the floor and the height of
                // the box, and stays zero for all shapes but mist.
                Solid = motes.Field("inner").Number(0.3f),
                Drift = new Vector3(0.45f, Math.Min(0.25f, (to.Y - from.Y) / 4), 0.45f),
                Fall = shape == GlowShape.Mist ? new Vector2(from.Y, to.Y - from.Y) : default,
            };
        }
    }

    /// <summary>
    /// The colour stays as written, without the step to linear that ReadAtmosphere takes for its
    /// lights.
    /// </summary>
    private static Color Tint(JsonElement color, float alpha) => Color.FromVector(new Vector4(color.Rgb(), alpha));
}
