using System.Collections;

namespace Vexmoor.Client;

/// <summary>A chest shakes and springs open; then the window closes by itself.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIPopupRandomBox", true)]
public sealed class UIPopupRandomBox : UIMenu<UIPopupRandomBox>
{
    private const float ClosedSeconds = 1.5f, OpenSeconds = 2;
    private const float MostShakeDegrees = 7, ShakesPerSecond = 5;

    public Image boxClose = null!;
    public Image boxOpen = null!;
    public ModelView Burst = null!;

    private Routine? _opening;

    public static void OpneUI(GoodsData item) => ShowWith(window => window.StartRoutine(ref window._opening, window.Open(item)));

    private IEnumerator Open(GoodsData chest)
    {
        boxClose.Sprite = UIAtlasManager.Instance.LoadSprite(chest.ModelRes + "_01");
        boxOpen.Sprite = UIAtlasManager.Instance.LoadSprite(chest.ModelRes + "_02");
        boxClose.SceneObject.SetActive(true);
        boxOpen.SceneObject.SetActive(false);
        Burst.Show(null);
        for (float time = 0; time < ClosedSeconds; time += Time.Delta)
        {
            float strength = Motion.IsReduced ? 0 : MostShakeDegrees * time / ClosedSeconds;
            boxClose.Transform.LocalRotation = Quaternion.Euler(0, 0, strength * MathF.Sin(time * ShakesPerSecond * MathF.Tau));
            yield return null;
        }

        boxClose.SceneObject.SetActive(false);
        boxOpen.SceneObject.SetActive(true);
        Burst.ShowEffect("Effect/chest-open", chest);
        UISounds.Play("Sound/UI/eggmachine_end");
        yield return Wait.Seconds(OpenSeconds);
        Close();
    }
}
