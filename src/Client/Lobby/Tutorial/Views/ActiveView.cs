using Vexmoor.Client.Guide;

namespace Vexmoor.Client;

/// <summary>A state of the match and the value that a lesson wants of it. Its action brings that value about, where it can.</summary>
public interface IActiveView : IDateSet
{
    bool GetSetValue();

    bool GetCurValue();
}

/// <summary>Marks the views that are meant for comparing.</summary>
public interface IEqualData : IActiveView;

public abstract class ActiveView : DataSet, IActiveView
{
    public static bool AllHold(List<IActiveView?> views) =>
        views.TrueForAll(static view => view == null || view.GetCurValue() == view.GetSetValue());

    public abstract bool GetSetValue();

    public abstract bool GetCurValue();
}

public abstract class SwitchView : ActiveView
{
    public bool IsActive;

    public override bool GetSetValue() => IsActive;
}

/// <summary>Shows or hides one object.</summary>
public abstract class ShownView : SwitchView
{
    protected abstract SceneObject Shown { get; }

    public override bool GetCurValue() => Shown.ActiveInHierarchy;

    protected override void Apply() => Shown.SetActive(IsActive);
}

/// <summary>A state that a lesson can only read.</summary>
public abstract class ConditionView : ActiveView, IEqualData
{
    protected override bool WaitsAFrame => false;

    protected override void Apply()
    {
    }
}
