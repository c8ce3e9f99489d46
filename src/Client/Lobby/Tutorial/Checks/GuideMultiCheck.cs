using System.Collections;

namespace Vexmoor.Client.Guide;

/// <summary>Over when each check of a list has reported, in any order. Stopping it leaves the checks running.</summary>
public sealed class GuideMultiCheck
{
    private int _reports;

    public bool IsOver { get; private set; }

    public IEnumerator Run(List<IGuideCheck> checks)
    {
        IsOver = false;
        _reports = 0;
        foreach (IGuideCheck check in checks)
        {
            check.OverCallback += OnOver;
            GuideManager.Instance.StartRoutine(check.Check());
        }

        yield return Wait.Until(() => _reports == checks.Count);
        IsOver = true;
    }

    private void OnOver(IGuideCheck check)
    {
        check.OverCallback -= OnOver;
        _reports++;
    }
}
