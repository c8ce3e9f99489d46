/*
 * Shows one season task with its progress, which is capped at the target.
 */
namespace Vexmoor.Client;

public sealed class UISeasonTaskItem : Component
{
    public Text textDesTitle = null!;
    public Text textDes = null!;
    public Image Fill = null!;
    public SceneObject goOk1 = null!;

    public void InitUI(SeasonTaskData task)
    {
        textDesTitle.Value = task.Title;
        textDes.SetKey("SeasonPlay_38", Math.Min(task.Value, task.Target), task.Target);
        // A finished task fills the bar without dividing; 3 of 5 gives 0.6, where whole numbers
        // without the cast would give 0.
        Fill.FillAmount = task.IsDone ? 1 : task.Value / (float)task.Target;
        goOk1.SetActive(task.IsDone);
    }
}
