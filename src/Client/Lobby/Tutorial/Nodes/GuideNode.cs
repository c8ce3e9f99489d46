using System.Collections;
using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

public abstract class GuideNode : IGuideNode
{
    /// <summary>Also the name of the step's record.</summary>
    public string Key = "";
    public bool IsMustStep;

    public event Action<IGuideNode>? OverCallback;

    public abstract IEnumerator Enter();

    public virtual IEnumerator Run()
    {
        yield return null;
    }

    public virtual IEnumerator Leave()
    {
        yield return null;
        ReportOver();
    }

    public string GetNodeKey() => Key;

    public bool CheckIsMustStep() => IsMustStep;

    protected static IEnumerator Apply(IEnumerable<IDateSet?> sets)
    {
        foreach (IDateSet set in sets.OfType<IDateSet>())
        {
            yield return set.Action();
        }
    }

    protected void ReportOver() => OverCallback?.Invoke(this);
}

/// <summary>A node that begins and ends by checks. Only these report over.</summary>
public abstract class CheckedNode : GuideNode
{
    public List<IGuideCheck> StartUpChecks = [];
    public List<IGuideCheck> OverChecks = [];
}

/// <summary>Switches views when the match's screen is set up.</summary>
public sealed class GuideNode_Active : GuideNode
{
    public List<IActiveView?> ControlViews = [];

    public override IEnumerator Enter() => Apply(ControlViews);
}

/// <summary>Applies sets when the match's screen is set up.</summary>
public sealed class GuideNode_DataSet : GuideNode
{
    public List<IDateSet> Sets = [];

    public override IEnumerator Enter() => Apply(Sets);
}
