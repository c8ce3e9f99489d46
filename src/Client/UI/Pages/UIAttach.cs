namespace Vexmoor.Client;

/// <summary>One page of a tabbed window. A <see cref="PageHost"/> makes it once, then opens and closes it as the tabs change.</summary>
[NeedsRect]
public abstract class UIAttach : PrefabInstance<UIAttach>
{
    /// <summary>The page's <see cref="AttachTab"/>.</summary>
    public virtual uint param => AttachTab.None;

    public virtual void Open() => SceneObject.SetActive(true);

    public virtual void Close() => SceneObject.SetActive(false);

    public virtual void InitUI(object? arg)
    {
    }

    public bool IsShow() => SceneObject.ActiveInHierarchy;

    public bool Compare(int param) => this.param == param;
}
