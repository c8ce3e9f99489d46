namespace Vexmoor.Client;

/// <summary>A daily task in small, beside the button that claims them all.</summary>
public sealed class BPDailyTask : Component
{
    public Text Des = null!;
    public Text Progress = null!;
    public Image Fill = null!;
    public SceneObject Done = null!;

    public void Show(BPTaskData task)
    {
        Des.Value = task.Des;
        Progress.Value = task.ProcessText;
        Fill.FillAmount = task.Process;
        Done.SetActive(task.IsGot);
    }
}
