/*
 * Tests the components that recolour or switch objects according to the camp they belong to.
 * CampColorizer turns its CampId, and InvertCamp if set, into a choice that it passes to its
 * Impls. The second test skips it and calls SetCamp on each implementation directly, to see which
 * existing values survive the recolouring.
 */
namespace Vexmoor.Client.Tests;

public class CampTests : ClientTest
{
    /// <summary>Without a match the local player's camp is 1.</summary>
    [Theory]
    [InlineData(1, false, 0, 0.1f)]
    [InlineData(2, false, 1, 0.2f)]
    [InlineData(1, true, 1, 0.2f)]
    [InlineData(2, true, 0, 0.1f)]
    [InlineData(0, true, 2, 0.2f)]
    public void ACampChoosesObjectsAndColours(uint camp, bool isInverted, int shown, float red)
    {
        var ring = new SceneObject("Ring");
        SceneObject[] nodes = [new("Own"), new("Other"), new("None")];
        (NodeCampColorizer switcher, SpriteCampColorizer tinter) =
            (ring.AddComponent<NodeCampColorizer>(), ring.AddComponent<SpriteCampColorizer>());
        switcher.NodeSelf = [nodes[0]];
        // The null entry must be passed over without an exception, as must the sprite entry below
        // that is left at its defaults.
        switcher.NodeEnemy = [nodes[1], null];
        switcher.NodeMid = [nodes[2]];
        SpriteRenderer sprite = ring.AddComponent<SpriteRenderer>();
        tinter.Sprites = [new(), new() { Spr = sprite, UseDefCol = false, Colors = [new(0.1f, 0, 0), new(0.2f, 0, 0)] }];
        CampColorizer colorizer = ring.AddComponent<CampColorizer>();
        colorizer.Impls = [switcher, tinter];
        colorizer.InvertCamp = isInverted;
        // Starting from 9 makes the next assignment a real change in each case, including camp 0.
        colorizer.CampId = 9;

        colorizer.CampId = camp;

        // Camp 1 picks the first node and colour, and inverted it picks the second. Camp 0 picks
        // the third node whether inverted or not in effect, with the second colour. Single also
        // fails if more than one node is left active.
        Assert.Equal((nodes[shown], red), (nodes.Single(node => node.ActiveSelf), sprite.Color.R));
    }

    [Fact]
    public void TheCampsColourKeepsTheAlphaOfGraphicsAndParticlesAndTheOtherValuesOfARenderer()
    {
        Color foe = BattleConfig.Instance.CampColor.EnemyCamp, faint = Color.White.WithAlpha(0.25f);
        var ring = SceneObject.CreateRect("Ring", null);
        Image image = ring.AddComponent<Image>();
        ParticleEmitter sparks = ring.AddComponent<ParticleEmitter>();
        MeshRenderer mesh = ring.AddComponent<MeshRenderer>();
        Gradient[] fades = [new(), new()];
        image.Color = faint;
        sparks.StartColor = faint;
        sparks.ColorOverLifetime = new Gradient();
        var block = new PropertyBlock();
        block.SetFloat("_Period", 2);
        mesh.SetPropertyBlock(block);
        ring.AddComponent<GraphicCampColorizer>().Graphics = [new() { Grp = image }];
        ring.AddComponent<PsCampColorizer>().Pss = [new() { Ps = sparks, UseGradient = true, Gradients1 = fades, Gradients2 = fades }];
        // With no colours of its own and UseDefCol off, the entry has to fall back to the
        // configured enemy colour.
        ring.AddComponent<RendererCampColorizer>().Rdrs = [new() { Rdr = mesh, UseDefCol = false, Colors = [] }];

        ring.GetComponentsInChildren<CampColorizerImpl>().ForEach(colorizer => colorizer.SetCamp(CampColorizer.OtherCamp));

        // The colour comes from the camp but the alpha of 0.25 from the old value.
        Assert.Equal((foe.WithAlpha(0.25f), foe.WithAlpha(0.25f)), (image.Color, sparks.StartColor));
        Assert.Same(fades[1], sparks.ColorOverLifetime);
        Assert.Null(sparks.OtherColorOverLifetime);
        mesh.GetPropertyBlock(block);
        // The renderer gets the colour under both property names, and the unrelated _Period is
        // kept.
        Assert.Equal((foe, foe, 2f), (block.GetColor("_Color"), block.GetColor("_TintColor"), block.GetFloat("_Period")));
    }
}
