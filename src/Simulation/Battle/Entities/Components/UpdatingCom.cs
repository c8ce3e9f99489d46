namespace Vexmoor.Simulation;

/// <summary>A component with a record that does its work in every frame while it is enabled.</summary>
public abstract class UpdatingCom<TMeta> : ComBase where TMeta : class, new()
{
    protected TMeta Meta { get; private set; }

    protected virtual FrameUpdatePriority Priority => FrameUpdatePriority.Common;

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo) => Meta = resMeta as TMeta ?? new TMeta();

    protected override void OnEnable() => StartFrameUpdate(Priority);

    protected override void OnDisable() => StopFrameUpdate();
}
