/*
 * Builds a glow from the silhouettes of its targets, which join and leave through AddTarget and
 * RemoveTarget. After the camera has drawn, AddSilhouette draws each target alone and lays it in
 * its colour into one common texture, Spread blurs that texture in two directions, and the glow
 * material combines the sharp and the blurred one over the picture. The queue, the list of
 * renderers and the materials are static, so cameras with this effect use the same ones in turn.
 */
namespace Vexmoor.Engine;

/// <summary>Draws a glow round the objects that carry an <see cref="OutLineTargetComponent"/>, over the picture of its camera.</summary>
public sealed class OutLineCameraComponent : CameraEffect
{
    private const string EffectShader = "OutLine/OutLineEffect";

    private static readonly int OffsetsId = ShaderIds.Of("_offsets");
    private static readonly int BlurTextureId = ShaderIds.Of("_BlurTex");
    private static readonly int StrengthId = ShaderIds.Of("_OutlineStrength");
    private static readonly int ColorId = ShaderIds.Of("_OutLineColor");
    private static readonly RenderQueue Silhouettes = new();
    private static readonly List<Renderer> Found = [];

    /// <summary>Pixels between the samples of the blur.</summary>
    public float SamplerArea = 1.5f;

    /// <summary>Further rounds of blur, each of which widens the glow.</summary>
    public int Iteration = 1;

    public float OutLineStrength = 2;

    private readonly List<OutLineTargetComponent> _targets = [];

    private static Material Fill => field.IfAlive() ?? (field = new Material("OutLine/OutLinePrePass"));

    private static Material Blur => field.IfAlive() ?? (field = new Material(EffectShader).WithKeyword("BLUR"));

    private static Material Glow =>
        field.IfAlive() ?? (field = new Material(EffectShader) { State = RenderState.Solid with { Blend = BlendMode.Premultiplied } });

    public void AddTarget(OutLineTargetComponent target) => _targets.Add(target);

    public void RemoveTarget(OutLineTargetComponent target) => _targets.Remove(target);

    public override void AfterDraw(RenderQueue queue, RenderTexture target)
    {
        if (_targets.Count == 0)
        {
            return;
        }

        RenderTexture shapes = RenderTexturePool.Take(target.Width, target.Height);
        RenderTexture scratch = RenderTexturePool.Take(target.Width, target.Height);
        RenderTexture blurred = RenderTexturePool.Take(target.Width, target.Height);
        shapes.Clear(Color.Clear);
        foreach (OutLineTargetComponent marked in _targets)
        {
            AddSilhouette(marked, queue.View, scratch, shapes);
        }

        // Iteration counts the rounds after the first, so 1 gives two rounds and a negative number
        // still gives one. Only the first round reads the shapes, which stay sharp for the last
        // blit.
        for (int round = 0; round <= Math.Max(0, Iteration); round++)
        {
            Spread(round == 0 ? shapes : blurred, scratch, Vector2.UnitY);
            Spread(scratch, blurred, Vector2.UnitX);
        }

        Glow.Values.SetTexture(BlurTextureId, blurred);
        Glow.Values.SetFloat(StrengthId, OutLineStrength);
        Graphics.Blit(shapes, target, Glow);
        RenderTexturePool.Give(shapes);
        RenderTexturePool.Give(scratch);
        RenderTexturePool.Give(blurred);
    }

    private static void AddSilhouette(OutLineTargetComponent marked, in RenderView view, RenderTexture scratch, RenderTexture shapes)
    {
        Silhouettes.Begin(view);
        foreach (Renderer renderer in marked.SceneObject.GetComponentsInChildren(Found))
        {
            renderer.SubmitTo(Silhouettes);
        }

        // The list is static and would otherwise keep referring to these renderers after the draw.
        Found.Clear();

        // Without this, the shape of the target before would still be here and be laid down again
        // in this target's colour.
        scratch.Clear(Color.Clear);
        Silhouettes.Draw(scratch);
        Fill.Values.SetColor(ColorId, marked.Color);
        Graphics.Blit(scratch, shapes, Fill);
    }

    private void Spread(RenderTexture source, RenderTexture target, Vector2 direction)
    {
        // With a SamplerArea of 1.5 the offset is (0, 1.5) in the first pass of a round and (1.5,
        // 0) in the second.
        Blur.Values.SetVector(OffsetsId, direction * SamplerArea);
        Graphics.Blit(source, target, Blur);
    }
}
