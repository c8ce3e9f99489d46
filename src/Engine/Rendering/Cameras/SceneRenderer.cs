/*
 * Fills a render queue with what a camera sees, then draws it between the camera's passes, through
 * a pooled texture when the picture is scaled. DrawFrame does this for the sorted cameras, and
 * DrawAlone for one camera and one texture. A UI camera has its own queue, gathered first, so that
 * its cover can spare the cameras beneath it some work. Queues and lists are static and reused, so
 * one drawing must end before another begins.
 */
namespace Vexmoor.Engine;

/// <summary>The drawing phase of a frame: every camera gathers the drawables that it sees and draws them.</summary>
internal static class SceneRenderer
{
    private static readonly int TimeId = ShaderIds.Of("_Time");
    /// <summary>
    /// Refilled for one camera after another, so each must be drawn before the next gathers.
    /// </summary>
    private static readonly RenderQueue SceneQueue = new();
    /// <summary>
    /// Separate because it is filled before the other cameras draw and must last until its own
    /// turn.
    /// </summary>
    private static readonly RenderQueue UIQueue = new() { Kept = new KeptPicture() };
    private static readonly List<Camera> Cameras = [];
    private static readonly List<Drawable> Drawables = [];

    /// <summary>
    /// Camera.RenderTo sets the target texture first, so the view already has its proportions. No
    /// UI lies over a texture, hence no cover.
    /// </summary>
    public static void DrawAlone(Camera camera, RenderTexture target)
    {
        Drawable.CopyEnabled(Drawables);
        Gather(SceneQueue, camera, coveredBy: null);
        Draw(SceneQueue, target, camera.ClearColor);
    }

    public static void DrawFrame()
    {
        Graphics.Statistics.Reset();
        Shader.Globals.SetFloat(TimeId, (float)Time.Now);
        Drawable.CopyEnabled(Drawables);
        // Must come before the search below, which takes the last, and so topmost, matching
        // camera.
        SortCameras();

        // The UI is gathered first, so that the cameras before it know what its windows will hide.
        Camera? uiCamera = Cameras.FindLast(static camera => camera.FlatDrawsResetDepth && DrawsToScreen(camera));
        Cover? cover = null;
        if (uiCamera is not null)
        {
            Gather(UIQueue, uiCamera, coveredBy: null);
            cover = UIQueue.OwnCover;
        }

        bool screenCleared = false;
        foreach (Camera camera in Cameras)
        {
            // Cameras after the UI draw on top of it, so its windows no longer hide anything of
            // theirs.
            cover = camera == uiCamera ? null : cover;
            // The list dates from before the drawing; a pass of an earlier camera may have
            // disabled this one since.
            if (!camera.IsActiveAndEnabled)
            {
                continue;
            }

            bool toScreen = DrawsToScreen(camera);
            RenderQueue queue = camera == uiCamera ? UIQueue : SceneQueue;
            // The UI queue is already full and is gathered again only if its glyphs have become
            // old since.
            if (camera != uiCamera || queue.HasOldGlyphs)
            {
                Gather(queue, camera, toScreen ? cover : null);
            }

            // The first camera on the screen must clear the colour: with DepthOnly it gets black,
            // while a second DepthOnly camera gets null and keeps the picture beneath.
            Color? clear = toScreen && !screenCleared ? camera.ClearColor ?? Color.Black : camera.ClearColor;
            Draw(queue, toScreen ? Screen.Target : camera.TargetTexture!, clear);
            screenCleared |= toScreen;
        }

        if (!screenCleared)
        {
            Screen.Target.Clear(Color.Black);
        }

        foreach (Drawable drawable in Drawables)
        {
            drawable.EndFrame();
        }

        RenderTexturePool.EndFrame();
    }

    /// <summary>
    /// A texture that is no longer alive counts as none, as in Camera.PixelWidth.
    /// </summary>
    private static bool DrawsToScreen(Camera camera) => camera.TargetTexture is not { IsAlive: true };

    /// <summary>
    /// An insertion sort that keeps the enabling order among equals. As false sorts before true,
    /// screen cameras of depth 5 and 0 and a texture camera of depth 9 end up as 9, 0, 5.
    /// </summary>
    private static void SortCameras()
    {
        Cameras.Clear();
        for (int i = 0; i < Camera.All.Count; i++)
        {
            Camera camera = Camera.All[i];
            int place = Cameras.Count;
            while (place > 0 && Rank(Cameras[place - 1]).CompareTo(Rank(camera)) > 0)
            {
                place--;
            }

            Cameras.Insert(place, camera);
        }

        static (bool ToScreen, float Depth) Rank(Camera camera) => (DrawsToScreen(camera), camera.Depth);
    }

    private static void Gather(RenderQueue queue, Camera camera, Cover? coveredBy)
    {
        GatherOnce(queue, camera, coveredBy);
        // Offering drawables can itself leave glyphs old. One repeat, not a loop, keeps the work
        // bounded.
        if (queue.HasOldGlyphs)
        {
            GatherOnce(queue, camera, coveredBy);
        }
    }

    private static void GatherOnce(RenderQueue queue, Camera camera, Cover? coveredBy)
    {
        queue.Begin(camera.ShakenView);
        queue.Camera = camera;
        queue.FlatDrawsResetDepth = camera.FlatDrawsResetDepth;
        // Set even when null, or the shared queue would keep the cover of the camera before.
        queue.CoveredBy = coveredBy;
        foreach (Drawable drawable in Drawables)
        {
            drawable.OfferTo(queue, camera);
        }
    }

    private static void Draw(RenderQueue queue, RenderTexture destination, Color? clear)
    {
        if (!Graphics.IsAvailable)
        {
            return;
        }

        EffectDirector.Count(queue.Effects);
        RunPasses(queue, null);
        RenderTexture target = ScaledTarget(queue.Camera!, destination) ?? destination;
        if (!DrawBackground(queue, target))
        {
            target.Clear(clear);
        }

        queue.Draw(target);
        RunPasses(queue, target);
        if (target != destination)
        {
            Graphics.Blit(target, destination);
            RenderTexturePool.Give(target);
        }
    }

    /// <summary>
    /// Null means that the camera draws straight into the destination. A RenderScale of 0.5 on 1920
    /// by 1080 takes a texture of 960 by 540.
    /// </summary>
    private static RenderTexture? ScaledTarget(Camera camera, RenderTexture destination)
    {
        (int width, int height) = camera.DrawnSize;
        return (width, height) == (destination.Width, destination.Height)
            ? null
            : RenderTexturePool.Take(width, height, samples: destination.Samples);
    }

    /// <summary>
    /// The first pass that answers true ends the search. An exception ends it too, and the caller
    /// then clears as usual.
    /// </summary>
    private static bool DrawBackground(RenderQueue queue, RenderTexture target)
    {
        try
        {
            foreach (ICameraPass pass in queue.Camera!.Passes)
            {
                if (pass.DrawBackground(queue, target))
                {
                    return true;
                }
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }

        return false;
    }

    private static void RunPasses(RenderQueue queue, RenderTexture? drawn)
    {
        Camera camera = queue.Camera!;
        // Counts by index because a pass may change the list while it runs, which would break a
        // foreach. The try sits inside, so one failing pass doesn't stop the rest.
        for (int i = 0; i < camera.Passes.Count; i++)
        {
            try
            {
                if (drawn is null)
                {
                    queue.Place(SortingLayers.Default, 0, queue.View.Eye);
                    camera.Passes[i].BeforeDraw(queue);
                }
                else
                {
                    camera.Passes[i].AfterDraw(queue, drawn);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
