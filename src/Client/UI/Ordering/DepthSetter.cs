namespace Vexmoor.Client;

/// <summary>When a <see cref="DepthSetter"/> refreshes by itself.</summary>
[Flags]
public enum ApplyMode
{
    Manual = 0,
    OnAwake = 1,
    OnStart = 2,
    OnEnable = 4,

    /// <summary>After the updates of every frame; only for <see cref="RenderDepthOffset"/>.</summary>
    OnUpdate = 8,
}

/// <summary>Decides the place of its object in the order of drawing.</summary>
public abstract class DepthSetter : Component
{
    public ApplyMode Mode = ApplyMode.OnAwake;

    /// <summary>The object gets a canvas of its own in place of an order for its renderers.</summary>
    public bool IsUI;

    public abstract void Refresh();

    protected virtual void RefreshByItself() => Refresh();

    protected void Place(string layerName, int order)
    {
        if (IsUI)
        {
            SceneObject.SetUiRenderDepth(layerName, order);
        }
        else
        {
            SceneObject.SetRenderDepth(layerName, order);
        }
    }

    protected override void OnCreate() => Reach(ApplyMode.OnAwake);

    protected override void OnStart() => Reach(ApplyMode.OnStart);

    protected override void OnEnable() => Reach(ApplyMode.OnEnable);

    private void Reach(ApplyMode step)
    {
        if ((Mode & step) != 0)
        {
            RefreshByItself();
        }
    }
}
