/*
 * Shows awards in a single slot that is filled anew for each one. InitUI starts ShowEach, which
 * shows, holds and fades every item in order and then calls the callback; an empty list calls it
 * at once. Each award takes 0.8 + 0.26 = 1.06 seconds.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>Lets awards pop up one after another, without a touch.</summary>
[NeedsRect]
public sealed class AwardQueueShowPanel : Component
{
    private const float ShineSeconds = 0.8f, FadeSeconds = 0.26f;

    public CanvasGroup Holder = null!;
    public UIAwardItem awardItem = null!;

    private Routine? _showing;

    public void InitUI(IReadOnlyList<GoodsData> datas, Action finishCallback)
    {
        HideAll();
        if (datas.Count == 0)
        {
            finishCallback();
            return;
        }

        SceneObject.SetActive(true);
        StartRoutine(ref _showing, ShowEach(datas, finishCallback));
    }

    public void HideAll() => SceneObject.SetActive(false);

    private IEnumerator ShowEach(IReadOnlyList<GoodsData> datas, Action finished)
    {
        foreach (GoodsData goods in datas)
        {
            awardItem.InitUI(goods);
            // The previous fade left the holder transparent.
            Holder.Alpha = 1;
            Holder.SceneObject.SetActive(true);
            yield return Wait.Seconds(ShineSeconds);

            awardItem.HideQusPS();
            Tween fade = Tween.To(Holder, () => Holder.Alpha, alpha => Holder.Alpha = alpha, 0f, FadeSeconds);
            yield return Wait.Seconds(FadeSeconds);

            // Stopped before the next round, where a fade still running would pull the fresh alpha
            // of 1 down again.
            fade.Kill();
            Holder.SceneObject.SetActive(false);
        }

        finished();
    }
}
