namespace Vexmoor.Engine;

/// <summary>Extra work in the drawing of a camera: a shadow map before it, a bloom after it. See <see cref="Camera.Passes"/>.</summary>
public interface ICameraPass
{
    /// <summary>
    /// Everything is submitted and nothing drawn. The pass may submit more, set the queue's values, or draw a queue of its own.
    /// </summary>
    void BeforeDraw(RenderQueue queue)
    {
    }

    /// <summary>May fill the target's colour and depth in place of the camera's clearing; it answers true when it has.</summary>
    bool DrawBackground(RenderQueue queue, RenderTexture target) => false;

    /// <summary>The target holds the camera's picture; the pass may read it and draw over it.</summary>
    void AfterDraw(RenderQueue queue, RenderTexture target)
    {
    }
}
