/*
 * Makes bright parts of a picture glow, in four passes that run in a fixed order. The picture is
 * reduced to its bright parts, these are blurred a little, that result is blurred again, and the
 * last blur is blended over the picture itself. The copies in between are borrowed from the pool
 * and given back at the end.
 */
namespace Vexmoor.Engine;

/// <summary>Lays a narrow and a wide blur of the bright parts over a picture. The blurring is done on small copies.</summary>
internal static class BloomPainter
{
    private const string ShaderName = "Hidden/Bloom";
    private const float ReferenceHeight = 750, NarrowShare = 0.35f, StepsInDeviation = 1.5f;
    private const int BrightHeight = 188;

    private static readonly int StepId = ShaderIds.Of("_Step");
    private static readonly int AmountId = ShaderIds.Of("_Amount");

    private static Material Pick => field.IfAlive() ?? (field = new Material(ShaderName).WithKeyword("PICK"));

    private static Material Blur => field.IfAlive() ?? (field = new Material(ShaderName).WithKeyword("BLUR"));

    private static Material LayOver =>
        field.IfAlive() ?? (field = new Material(ShaderName) { State = RenderState.Solid with { Blend = BlendMode.Screen } });

    public static void Draw(Bloom bloom, RenderTexture picture)
    {
        if (bloom.Strength <= 0)
        {
            return;
        }

        float aspect = (float)picture.Width / picture.Height;
        RenderTexture bright = Take(BrightHeight), narrow = Take(BrightHeight / 2), wide = Take(BrightHeight / 2);
        // The step is a share of the picture's height, so the glow looks alike at any resolution.
        // A radius of 9 gives 9 / 1125 = 0.008; dividing x by the aspect keeps the blur round.
        Vector2 step = new Vector2(1 / aspect, 1) * bloom.Radius / (ReferenceHeight * StepsInDeviation);
        Pass(picture, bright, Pick, bright.TexelSize / 2, bloom.Threshold);
        Pass(bright, narrow, Blur, step * NarrowShare, 0);
        // Squared widths of successive blurs add up: 0.35² + 0.937² = 1, so both passes together
        // reach the full radius.
        Pass(narrow, wide, Blur, step * MathF.Sqrt(1 - NarrowShare * NarrowShare), 0.5f);
        Pass(wide, picture, LayOver, default, bloom.Strength);
        RenderTexturePool.Give(bright);
        RenderTexturePool.Give(narrow);
        RenderTexturePool.Give(wide);

        // A copy keeps the picture's aspect, so at 16:9 a height of 188 gives a width of 334. Very
        // narrow pictures still get one pixel.
        RenderTexture Take(int height) => RenderTexturePool.Take(Math.Max(1, (int)(height * aspect)), height, RenderTextureKind.Color);
    }

    private static void Pass(RenderTexture source, RenderTexture target, Material material, Vector2 step, float amount)
    {
        // Both blurs share one material, so its values are set anew before each pass.
        material.Values.SetVector(StepId, step);
        material.Values.SetFloat(AmountId, amount);
        Graphics.Blit(source, target, material);
    }
}
