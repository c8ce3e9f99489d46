namespace Vexmoor.Client;

/// <summary>Shows the group of decorations that fits the render level, whenever it is enabled.</summary>
public sealed class RenderLevelController : Component
{
    /// <summary>The level that the groups are set for.</summary>
    public RenderLevel RenderLevel = RenderLevel.Unknown;
    public bool MiddleAsHighLevel;
    public List<SceneObject> HighObjs = [];
    public List<SceneObject> MiddleObjs = [];
    public List<SceneObject> LowObjs = [];

    protected override void OnEnable()
    {
        RenderLevel level = RenderLevelManager.Instance.CurLevel;
        if (level == RenderLevel)
        {
            return;
        }

        RenderLevel = level;
        if (level > RenderLevel.High)
        {
            return;
        }

        bool showsBoth = MiddleAsHighLevel && level != RenderLevel.Low;
        HighObjs.ForEach(decoration => decoration.SetActive(showsBoth || level == RenderLevel.High));
        MiddleObjs.ForEach(decoration => decoration.SetActive(showsBoth || level == RenderLevel.Middle));
        LowObjs.ForEach(decoration => decoration.SetActive(level == RenderLevel.Low));
    }
}
