using System.Collections;

namespace Vexmoor.Client;

/// <summary>The bar of finished tasks, with the stage rewards at equal steps along it.</summary>
public sealed class NoviceStageBar : Component
{
    private const float HintDelaySeconds = 0.3f, HintSeconds = 3;

    public NoviceStageRewardItemView Marker = null!;
    public Image Fill = null!;

    private List<TaskInfo> _stages = [];
    private Routine? _hint;

    private ViewList<NoviceStageRewardItemView> Markers => field ??= new(Marker);

    /// <summary>How full the bar is, 0 to 1. The targets rise.</summary>
    public static float FillFor(int finished, IReadOnlyList<int> targets)
    {
        int below = 0;
        foreach ((int stage, int target) in targets.Index())
        {
            if (finished < target)
            {
                return (stage + (float)(finished - below) / (target - below)) / targets.Count;
            }

            below = target;
        }

        return targets.Count == 0 ? 0 : 1;
    }

    /// <summary>The stage whose target is nearest to a count of tasks; the first only while the count does not pass it.</summary>
    public static int NearestStage(int count, IReadOnlyList<int> targets)
    {
        int stage = 0;
        while (stage < targets.Count - 1 && targets[stage] < count)
        {
            stage++;
        }

        return stage > 1 && targets[stage] - count >= count - targets[stage - 1] ? stage - 1 : stage;
    }

    public void Show(List<TaskInfo> stages)
    {
        _stages = stages;
        SceneObject.SetActive(stages.Count > 0);
        Fill.FillAmount = FillFor(stages.LastOrDefault()?.CurProg ?? 0, Targets());
        Markers.Show(stages.Index(), (marker, stage) =>
        {
            marker.RectTransform.AnchorMin = marker.RectTransform.AnchorMax = new Vector2((stage.Index + 1f) / stages.Count, 0.5f);
            marker.SetContent(stage.Item);
        });
    }

    /// <summary>Shows for a moment what the stage holds that these many tasks lead to.</summary>
    public void HintAtNearestStage(int taskCount)
    {
        if (_stages.Count > 0)
        {
            int stage = NearestStage(taskCount, Targets());
            StartRoutine(ref _hint, Hint(Markers[_stages[stage].IsGot && stage < _stages.Count - 1 ? stage + 1 : stage]));
        }
    }

    protected override void OnDisable() => UIPopupGoodsTips.Hide();

    private static IEnumerator Hint(NoviceStageRewardItemView marker)
    {
        // The screen is still sliding in.
        yield return Wait.Seconds(HintDelaySeconds);
        marker.Explain();
        yield return Wait.Seconds(HintSeconds);
        UIPopupGoodsTips.Hide();
    }

    private List<int> Targets() => _stages.ConvertAll(stage => stage.TargetProg);
}
