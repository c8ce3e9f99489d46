namespace Vexmoor.Client;

/// <summary>One thing that the render level decides for the whole game.</summary>
public abstract class RenderLevelObject : IRenderLevelObject
{
    public RenderLevel CurLevel { get; private set; } = RenderLevel.Unknown;

    public void SetRenderLevel(RenderLevel level)
    {
        CurLevel = level;
        OnRenderLevelChanged();
    }

    protected virtual void OnRenderLevelChanged()
    {
    }
}
