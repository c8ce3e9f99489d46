namespace Vexmoor.Client;

/// <summary>Owns the render level and the frame rate, keeps both in the preferences, and chooses the level on the first start.</summary>
[AutoCreateSingleton]
public sealed class RenderLevelManager : Singleton<RenderLevelManager>
{
    public const string LevelKey = "__CURRENT_RENDER_LEVEL__";
    public const string RateKey = "__CURRENT_TARGET_FRAME_RATE_LEVEL__";

    private readonly RenderLevelObject_Resolution _resolution = new();
    private readonly List<IRenderLevelObject> _observers;

    public RenderLevelManager() =>
        _observers = [_resolution, new RenderLevelObject_ShaderLOD(), new RenderLevelObject_QualitySetting(), UINotchAdjustMgr.Instance];

    public RenderLevel CurLevel { get; private set; } = RenderLevel.Unknown;

    public TargetFrameRateLevel CurRateLevel { get; private set; } = TargetFrameRateLevel.High;

    /// <summary>For the cameras of scenes, which draw as many rows as the level allows. Screens keep the window's size.</summary>
    public float RenderScale => _resolution.RenderScale;

    /// <summary>The level for a device that no table lists.</summary>
    public static RenderLevel LevelFor(int graphicsMegabytes, int memoryMegabytes, int megahertz, int processors) =>
        graphicsMegabytes > 512 && memoryMegabytes > 3000 && megahertz >= 1800 && processors >= 4 ? RenderLevel.High : RenderLevel.Middle;

    /// <summary>Never the lowest level, unless the processor has to do the drawing.</summary>
    public static RenderLevel AutoCheckRenderLevel()
    {
        if (Graphics.IsSoftware)
        {
            return RenderLevel.Low;
        }

        foreach ((string name, int level) in CfgDataMgr.Instance.PhoneRenderLevels)
        {
            if (name.Length == 0 || Device.Model.Length == 0
                || !(name.Contains(Device.Model, StringComparison.Ordinal) || Device.Model.Contains(name, StringComparison.Ordinal)))
            {
                continue;
            }

            Log.Info($"Find a device model: {name}");
            return (uint)level > (uint)RenderLevel.VeryHigh ? RenderLevel.High : (RenderLevel)Math.Max(level, (int)RenderLevel.Middle);
        }

        return LevelFor(Device.GraphicsMemoryMegabytes, Device.MemoryMegabytes, Device.ProcessorMegahertz, Device.ProcessorCount);
    }

    public override void Initialize()
    {
        // A run without graphics knows nothing of the device, and must not choose for later ones.
        if (Preferences.HasKey(LevelKey))
        {
            SetRenderLevel(Preferences.GetInt(LevelKey, -1) is >= 0 and <= (int)RenderLevel.VeryHigh and int stored
                ? (RenderLevel)stored
                : RenderLevel.High);
        }
        else if (Graphics.IsAvailable)
        {
            SetRenderLevel(AutoCheckRenderLevel());
        }
        else
        {
            Apply(RenderLevel.Middle);
        }

        SetTargetFrameRate(Preferences.GetInt(RateKey, 1) == 0 ? TargetFrameRateLevel.Low : TargetFrameRateLevel.High);
    }

    public void SetRenderLevel(RenderLevel level)
    {
        Preferences.SetInt(LevelKey, (int)level);
        Apply(level);
    }

    /// <summary>Uses the level in this run without storing it.</summary>
    public void Apply(RenderLevel level)
    {
        CurLevel = level;
        Log.Info($"Set Current Render Level: {level}");
        GameObjectPool.HighQuality = level != RenderLevel.Low;
        for (int i = 0; i < _observers.Count; i++)
        {
            _observers[i].SetRenderLevel(level);
        }
    }

    public void SetTargetFrameRate(TargetFrameRateLevel level)
    {
        CurRateLevel = level;
        Preferences.SetInt(RateKey, (int)level);
        Application.TargetFrameRate = level == TargetFrameRateLevel.Low ? 40 : 60;
    }

    public void AddRenderLevelObject(IRenderLevelObject observer) => _observers.Add(observer);

    public void RemoveRenderLevelObject(IRenderLevelObject observer) => _observers.Remove(observer);

    public T? GetRenderLevelObject<T>() => _observers.OfType<T>().FirstOrDefault();
}
