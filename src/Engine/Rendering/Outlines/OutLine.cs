namespace Vexmoor.Engine;

/// <summary>Draws the picture of its camera through a material, such as one that turns it into a white mask.</summary>
public sealed class OutLine : CameraEffect
{
    /// <summary>Without one, all that the camera has drawn solid becomes white.</summary>
    public Material? WhiteMaker;

    private static Material White => field.IfAlive() ?? (field = new Material("OutLine/OutLinePrePass") { State = RenderState.Solid });

    public override void AfterDraw(RenderQueue queue, RenderTexture target)
    {
        RenderTexture picture = RenderTexturePool.Take(target.Width, target.Height, RenderTextureKind.Color);
        Graphics.Blit(target, picture);
        Graphics.Blit(picture, target, WhiteMaker.IfAlive() ?? White);
        RenderTexturePool.Give(picture);
    }
}
