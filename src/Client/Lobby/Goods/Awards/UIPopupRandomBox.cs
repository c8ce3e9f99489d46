/*
 * Plays the opening of a chest as one coroutine: the closed image with a growing shake, then the
 * open image with a burst, a pause and Close. Hurry cuts the shaking short through _isHurried and
 * the pause through _pause. Code that waits for HasInstance to turn false goes on after the close.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>A chest shakes and springs open; then the window closes by itself. A tap hurries each of the two.</summary>
[ResourceConfig("UI/Prefabs/Hall/Bag/UIPopupRandomBox", true)]
public sealed class UIPopupRandomBox : UIMenu<UIPopupRandomBox>
{
    private const float ClosedSeconds = 1.5f, OpenSeconds = 2;
    private const float MostShakeDegrees = 7, ShakesPerSecond = 5;

    public Image boxClose = null!;
    public Image boxOpen = null!;
    public ModelView Burst = null!;

    private readonly SkippablePause _pause = new();
    private Routine? _opening;
    private bool _isHurried;

    public static void OpneUI(GoodsData item) => ShowWith(window => window.StartRoutine(ref window._opening, window.Open(item)));

    public void Hurry()
    {
        _isHurried = true;
        _pause.Skip();
    }

    private IEnumerator Open(GoodsData chest)
    {
        // A tap on an earlier chest must not cut this one short.
        _isHurried = false;
        boxClose.Sprite = UIAtlasManager.Instance.LoadSprite(chest.ModelRes + "_01");
        boxOpen.Sprite = UIAtlasManager.Instance.LoadSprite(chest.ModelRes + "_02");
        boxClose.SceneObject.SetActive(true);
        boxOpen.SceneObject.SetActive(false);
        Burst.Show(null);
        for (float time = 0; time < ClosedSeconds && !_isHurried; time += Time.Delta)
        {
            // The swing widens with time, to 3.5 of the 7 degrees at 0.75 seconds. With reduced
            // motion the chest stays still but takes just as long.
            float strength = Motion.IsReduced ? 0 : MostShakeDegrees * time / ClosedSeconds;
            boxClose.Transform.LocalRotation = Quaternion.Euler(0, 0, strength * MathF.Sin(time * ShakesPerSecond * MathF.Tau));
            yield return null;
        }

        boxClose.SceneObject.SetActive(false);
        boxOpen.SceneObject.SetActive(true);
        Burst.ShowEffect("Effect/chest-open", chest);
        UISounds.Play("Sound/UI/eggmachine_end");
        yield return _pause.Seconds(OpenSeconds);
        Close();
    }
}
