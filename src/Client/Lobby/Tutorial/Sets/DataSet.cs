using System.Collections;

namespace Vexmoor.Client.Guide;

/// <summary>One change that a lesson makes to the match or its screens.</summary>
public interface IDateSet
{
    IEnumerator Action();
}

/// <summary>
/// Makes its change in its first step. Outside the tutorial it makes none: the other clients of a match would not follow.
/// </summary>
public abstract class DataSet : IDateSet
{
    protected virtual bool WaitsAFrame => true;

    public IEnumerator Action()
    {
        if (GuideManager.IsGuide)
        {
            Apply();
        }

        if (WaitsAFrame)
        {
            yield return null;
        }
    }

    protected static void SetOpen(Component panel, bool open)
    {
        if (open)
        {
            UISwitchViewControl.Instance.OpenView(panel.SceneObject);
        }
        else
        {
            UISwitchViewControl.Instance.CloseView(panel.SceneObject);
        }
    }

    protected abstract void Apply();
}
