/*
 * Plays effects from the game's recipes and compares their first particles with stored values,
 * then checks that faulty layers are refused with helpful advice. An effect goes through Read,
 * which turns the recipe into a ParticleEffect, through Stored, which writes and reads it back,
 * and through Play, which steps it in a scene. The scene is shared state, so Dispose clears it
 * after each case.
 */
using System.Text.Json;

namespace Vexmoor.ContentBuilder.Tests;

public sealed class EffectReaderTests : IDisposable
{
    private static readonly RecipeBook Book = Recipes.Read("effects/effects.json");
    private static readonly JsonElement Tokens = Recipes.Read("tokens.json").Root;

    /// <summary>Layer, number, place, size and alpha of the first twelve particles, as the designers' own player has them.</summary>
    private static readonly JsonElement[] Expected = Recipes.ReadExpected("Effects/particles.json")["effects"].Items();

    /// <summary>
    /// Each expected effect is played once in a single large step and once in 37 small ones. Both
    /// must give the same rows, so a result that depends on the frame rate fails.
    /// </summary>
    public static TheoryData<int, int> Cases
    {
        get
        {
            var cases = new TheoryData<int, int>();
            for (int index = 0; index < Expected.Length; index++)
            {
                cases.Add(index, 1);
                cases.Add(index, 37);
            }

            return cases;
        }
    }

    public void Dispose() => Scene.Clear();

    [Theory]
    [MemberData(nameof(Cases))]
    public void ParticlesAreWhereTheyWereDesignedAtAnyFrameRate(int index, int frames)
    {
        ParticleEffect effect = Stored(Read(Book, Expected[index].Field("id").Text()!));

        // A hair later, so that rounding does not decide about a particle that is born at this very moment.
        EffectRun run = Play(effect, Expected[index].Field("t").Number() + 1e-5f, frames);

        var found = new List<float[]>();
        // Index comes before Where, so a layer keeps its number in the whole effect: if layer 0 is
        // filtered out, the next one is still 1, as in the expected rows.
        foreach ((int number, EffectLayer? layer) in effect.Layers.Index().Where(layer => layer.Item.Kind <= LayerKind.Shell))
        {
            foreach (Particle particle in run.Living(number))
            {
                // Particles that face the viewer are placed along the world's axes, the others
                // along the axes of the run.
                Vector3 place = particle.Position(layer.Emission.FacesViewer ? EffectAxes.World : run.Axes);
                found.Add([number, particle.Number, place.X, place.Y, place.Z, particle.Size, particle.Color.A]);
            }
        }

        IEnumerable<float[]> expected = Expected[index].Field("particles").Items().Select(row => row.Numbers());
        // Each of the seven numbers may be off by just under 0.001. Order counts too, and too few
        // particles fail, because the sequences must be equally long.
        Assert.Equal(expected, found.Take(12), (left, right) => left.Zip(right).All(pair => MathF.Abs(pair.First - pair.Second) < 0.001f));
    }

    [Theory]
    [InlineData("""{"as":"sofft"}""", "Did you mean 'soft'?")]
    [InlineData("""{"as":"soft","c":"amberr"}""", "Did you mean 'amber'?")]
    [InlineData("""{"as":"soft","on":"b:e_spin"}""", "Did you mean 'e_spine'?")]
    [InlineData("""{"as":"soft","sped":1}""", "Did you mean 'speed'?")]
    [InlineData("""{"as":"soft","face":"grond"}""", "Did you mean 'ground'?")]
    [InlineData("""{"use":"again"}""", "uses itself")]
    public void AWrongLayerSaysWhatWasMeant(string layer, string advice)
    {
        // The book holds one good name of each kind, close to the misspelt one, so that there is
        // something to suggest. The kit 'again' uses itself for the last case.
        var book = RecipeBook.Parse($$"""
            {
              "colors": { "amber": "lantern.500" }, "shapes": { "soft": [] }, "kits": { "again": [{ "use": "again" }] },
              "effects": { "wrong": { "len": 1, "layers": [{{layer}}] } }
            }
            """);
        Assert.Contains(advice, Assert.Throws<RecipeException>(() => Read(book, "wrong")).Message);
    }

    private static ParticleEffect Read(RecipeBook book, string name) => new EffectReader(book, new EffectColors(book, Tokens)).Read(name);

    /// <summary>
    /// Goes through the binary form, so a value that is lost or changed in writing or reading shows
    /// up as a misplaced particle.
    /// </summary>
    private static ParticleEffect Stored(ParticleEffect effect) =>
        (ParticleEffect)ParticleEffect.Read(new BinaryReader(new MemoryStream(BuildContext.Bytes(effect.Write))));

    /// <summary>The figure stands at the origin and its target at (2, 0, 1); a shot is at (4t, 0.5, t).</summary>
    private static EffectRun Play(ParticleEffect effect, float seconds, int frames)
    {
        EffectPlayer player = new SceneObject("Effect").AddComponent<EffectPlayer>();
        // A fixed seed keeps the random choices the same from run to run; the expected values hold
        // for this one.
        player.Seed = 7;
        player.Source = new SceneObject("Figure").Transform;
        player.Target = new SceneObject("Target").Transform;
        player.Target.Position = new Vector3(2, 0, 1);
        player.Effect = effect;
        // Both ends are included: 37 frames make 38 steps of seconds / 37, at times from 0 to
        // exactly seconds. The place is set before each step, so the step sees the effect where it
        // is at that time.
        for (int frame = 0; frame <= frames; frame++)
        {
            float time = seconds * frame / frames;
            player.Transform.Position = effect.Anchor == EffectNode.Shot ? new Vector3(4 * time, 0.5f, time) : default;
            FrameLoop.Step(seconds / frames);
        }

        return player.State;
    }
}
