namespace Vexmoor.Engine;

/// <summary>The drawing phase of a frame: every camera gathers the drawables that it sees and draws them.</summary>
internal static class SceneRenderer
{
    private static readonly int TimeId = ShaderIds.Of("_Time");
    private static readonly RenderQueue Queue = new();
    private static readonly List<Camera> Cameras = [];
    private static readonly List<Drawable> Drawables = [];

    public static void DrawAlone(Camera camera, RenderTexture target)
    {
        Drawable.CopyEnabled(Drawables);
        Draw(camera, target, camera.ClearColor);
    }

    public static void DrawFrame()
    {
        Graphics.Statistics.Reset();
        Shader.Globals.SetFloat(TimeId, (float)Time.Now);
        Drawable.CopyEnabled(Drawables);
        SortCameras();
        var screenCleared = false;
        foreach (var camera in Cameras)
        {
            if (!camera.IsActiveAndEnabled)
            {
                continue;
            }

            var toScreen = camera.TargetTexture is not { IsAlive: true };
            var clear = camera.ClearColor;
            Draw(camera, toScreen ? Screen.Target : camera.TargetTexture!, toScreen && !screenCleared ? clear ?? Color.Black : clear);
            screenCleared |= toScreen;
        }

        if (!screenCleared)
        {
            Screen.Target.Clear(Color.Black);
        }

        foreach (var drawable in Drawables)
        {
            drawable.EndFrame();
        }

        RenderTexturePool.EndFrame();
    }

    private static void SortCameras()
    {
        Cameras.Clear();
        for (var i = 0; i < Camera.All.Count; i++)
        {
            var camera = Camera.All[i];
            var place = Cameras.Count;
            while (place > 0 && Rank(Cameras[place - 1]).CompareTo(Rank(camera)) > 0)
            {
                place--;
            }

            Cameras.Insert(place, camera);
        }

        static (bool ToScreen, float Depth) Rank(Camera camera) => (camera.TargetTexture is not { IsAlive: true }, camera.Depth);
    }

    private static void Draw(Camera camera, RenderTexture destination, Color? clear)
    {
        Queue.Begin(camera.ShakenView);
        (Queue.Camera, Queue.FlatDrawsResetDepth) = (camera, camera.FlatDrawsResetDepth);
        foreach (var drawable in Drawables)
        {
            drawable.OfferTo(Queue, camera);
        }

        if (!Graphics.IsAvailable)
        {
            return;
        }

        RunPasses(camera, null);
        var target = ScaledTarget(camera, destination) ?? destination;
        if (!DrawBackground(camera, target))
        {
            target.Clear(clear);
        }

        Queue.Draw(target);
        RunPasses(camera, target);
        if (target != destination)
        {
            Graphics.Blit(target, destination);
            RenderTexturePool.Give(target);
        }
    }

    private static RenderTexture? ScaledTarget(Camera camera, RenderTexture destination)
    {
        var (width, height) = camera.DrawnSize;
        return (width, height) == (destination.Width, destination.Height)
            ? null
            : RenderTexturePool.Take(width, height, samples: destination.Samples);
    }

    private static bool DrawBackground(Camera camera, RenderTexture target)
    {
        try
        {
            foreach (var pass in camera.Passes)
            {
                if (pass.DrawBackground(Queue, target))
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

    private static void RunPasses(Camera camera, RenderTexture? drawn)
    {
        for (var i = 0; i < camera.Passes.Count; i++)
        {
            try
            {
                if (drawn is null)
                {
                    Queue.Place(SortingLayers.Default, 0, Queue.View.Eye);
                    camera.Passes[i].BeforeDraw(Queue);
                }
                else
                {
                    camera.Passes[i].AfterDraw(Queue, drawn);
                }
            }
            catch (Exception exception)
            {
                Log.Exception(exception);
            }
        }
    }
}
