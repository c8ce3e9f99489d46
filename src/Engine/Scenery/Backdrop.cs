namespace Vexmoor.Engine;

/// <summary>
/// Draws what stands still in a place, and keeps its colour and depth for as long as nothing about it changes.
/// Copying them costs the software renderer a twentieth of drawing them.
/// </summary>
internal sealed class Backdrop
{
    private Setting _last;
    private RenderTexture? _kept;

    /// <summary>The queue in which the layers of a backdrop are drawn.</summary>
    public static RenderQueue Queue { get; } = new();

    /// <summary>Replaces all that the target holds. <paramref name="seen"/> is the camera's queue, with the place's air set.</summary>
    public void Draw(RenderQueue seen, RenderTexture target, Scenery scenery, ReadOnlySpan<ModelRenderer> layers, in Atmosphere air)
    {
        Camera camera = seen.Camera!;
        var setting = new Setting(
            camera.View.ViewProjection, air, StageQuality.Current, (target.Width, target.Height, target.Kind), DigestOf(layers, camera));
        if (setting != _last || target.Samples > 1)
        {
            // While the camera moves, a kept picture would never be used.
            Release();
            _last = setting;
            Paint(seen.View, target, layers);
            return;
        }

        if (_kept is not { IsAlive: true })
        {
            _kept = RenderTexturePool.Take(target.Width, target.Height, target.Kind);
            Paint(camera.View, _kept, layers);
        }

        (int x, int y) = camera.ShakePixels;
        target.CopyFrom(_kept, x, y);

        void Paint(in RenderView view, RenderTexture picture, ReadOnlySpan<ModelRenderer> shown)
        {
            Queue.Begin(view);
            Queue.Camera = camera;
            Queue.Values.CopyFrom(seen.Values);
            scenery.SetLamps(Queue);
            scenery.SubmitSky(Queue);
            foreach (ModelRenderer layer in shown)
            {
                if (Shows(layer, camera))
                {
                    layer.SubmitTo(Queue);
                }
            }

            picture.Clear(Color.Black);
            Queue.Draw(picture);
        }
    }

    public void Release()
    {
        RenderTexturePool.Give(_kept);
        (_kept, _last) = (null, default);
    }

    private static bool Shows(ModelRenderer layer, Camera camera) =>
        layer is { IsAlive: true, IsActiveAndEnabled: true } && camera.Draws(layer.SceneObject.Layer);

    private static int DigestOf(ReadOnlySpan<ModelRenderer> layers, Camera camera)
    {
        int digest = HashCode.Combine(Graphics.Generation, Quality.MaximumShaderDetail);
        foreach (ModelRenderer layer in layers)
        {
            if (Shows(layer, camera))
            {
                digest = HashCode.Combine(digest, layer.Id, layer.Transform.LocalToWorld, layer.Fade, layer.Flash);
            }
        }

        return digest;
    }

    private readonly record struct Setting(
        Matrix4x4 View, Atmosphere Air, StageQuality? Quality, (int, int, RenderTextureKind) Target, int Layers);
}
