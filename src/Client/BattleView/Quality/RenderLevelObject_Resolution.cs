namespace Vexmoor.Client;

/// <summary>Limits the rows of pixels that scenes are drawn with. Cameras ask in every frame, as the window may be resized.</summary>
public sealed class RenderLevelObject_Resolution : RenderLevelObject
{
    /// <summary>Fraction of the window's height.</summary>
    public float RenderScale => RenderScaleOf(CurLevel);

    /// <summary>The rows of pixels that a level draws at most.</summary>
    public static float HeightOf(RenderLevel level) => level switch { RenderLevel.Low => 640f, RenderLevel.Middle => 720f, _ => 1080f };

    public static float RenderScaleOf(RenderLevel level)
    {
        // For the software renderer, stretching a picture that is only a little smaller costs more than it saves.
        float scale = HeightOf(level) / Screen.Height;
        return scale < (Graphics.IsSoftware ? 0.8f : 1) ? scale : 1;
    }
}
