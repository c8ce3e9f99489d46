namespace Vexmoor.Client;

/// <summary>A colorizer of a skeleton. It does its work again whenever the skeleton is built anew.</summary>
public abstract class SkeletonColorizer : CampColorizerImpl
{
    /// <summary>Without one, that of its own object.</summary>
    public SkeletonRenderer? Sr;

    public sealed override void Refresh()
    {
        if (Sr?.skeleton is not { } skeleton)
        {
            return;
        }

        Apply(skeleton);
        Sr.StateDirty = true;
    }

    protected abstract void Apply(Skeleton skeleton);

    protected override void OnCreate() => (Sr ??= GetComponent<SkeletonRenderer>())?.OnReset += OnSkeletonReset;

    protected override void OnDestroy() => Sr?.OnReset -= OnSkeletonReset;

    private void OnSkeletonReset(SkeletonRenderer renderer) => Refresh();
}
