/*
 * Collects the enabled drawables of the layer in a queue of its own, draws them with the camera's
 * view into a mask and blits that mask over the picture through the edge material.
 */
namespace Vexmoor.Engine;

/// <summary>Draws a line round everything on the layer "OutLine", over the picture of its camera.</summary>
public sealed class PostOutLine : CameraEffect
{
    private static readonly RenderQueue Marked = new();
    private static readonly List<Drawable> Drawables = [];

    private static Material Edge => field.IfAlive() ?? (field = new Material("OutLine/PostOutLine"));

    public override void AfterDraw(RenderQueue queue, RenderTexture target)
    {
        Marked.Begin(queue.View);
        Drawable.CopyEnabled(Drawables);
        foreach (Drawable drawable in Drawables)
        {
            if (drawable.SceneObject.Layer == Layers.OutLine)
            {
                drawable.SubmitTo(Marked);
            }
        }

        RenderTexture mask = RenderTexturePool.Take(target.Width, target.Height);
        // Pixels that no marked drawable covers have to be empty in the mask.
        mask.Clear(Color.Clear);
        Marked.Draw(mask);
        Graphics.Blit(mask, target, Edge);
        RenderTexturePool.Give(mask);
    }
}
