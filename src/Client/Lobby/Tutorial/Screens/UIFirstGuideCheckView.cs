/*
 * Shows one of two pages in a single window: the offer of the tutorial or the greeting in the
 * hall. FreshView picks the page and records that it was shown. The offer's two buttons go through
 * Answer, which stores the progress and moves the hall on, while the greeting ends through
 * CloseView.
 */
namespace Vexmoor.Client;

/// <summary>Offers the tutorial to a new player, and greets them at their first visit to the town.</summary>
[ResourceConfig("UI/Prefabs/Guide/UIFirstGuideCheckView", true)]
public sealed class UIFirstGuideCheckView : UIMenu<UIFirstGuideCheckView>
{
    public SceneObject Rect_EnterGuide = null!;
    public SceneObject Rect_FirstEnterHall = null!;

    public enum ViewType
    {
        None,
        EnterGuide,
        HallTip,
    }

    public ViewType CurType { get; private set; }

    public static void FreshView(ViewType tp) => ShowWith(window =>
    {
        window.CurType = tp;
        window.Rect_EnterGuide.SetActive(tp == ViewType.EnterGuide);
        window.Rect_FirstEnterHall.SetActive(tp == ViewType.HallTip);
        if (tp != ViewType.None)
        {
            Record(tp == ViewType.HallTip ? GuideRecords.InHall : GuideRecords.Offered);
        }
    });

    /// <summary>The main page waits for the greeting to close, and then goes on by itself.</summary>
    public static void CloseView()
    {
        // Only the greeting clears the novice tag. Closing the offer, or closing when no window
        // exists, leaves the tag alone.
        if (Existing?.CurType == ViewType.HallTip)
        {
            GuideManager.ClearNoviceTag();
        }

        DestroyInstance();
    }

    public void OnEnterGuide() => Answer(GuideRecords.Accepted, GuideManager.GuideProgressState.Guiding);

    /// <summary>
    /// Declining stores the same Over progress that makes GuidePanel show its leave button from the
    /// start.
    /// </summary>
    public void OnLeave() => Answer(GuideRecords.Declined, GuideManager.GuideProgressState.Over);

    public void OnCloseHallTip() => CloseView();

    private static void Record(string name) => GuideMgr.Instance.SendGuideRecord(name, GuideMgr.GuideState.Over);

    private static void Answer(string record, GuideManager.GuideProgressState progress)
    {
        Record(record);
        // The progress is stored before the hall enters its default state.
        GuideManager.SetGuideProgress(progress);
        DestroyInstance();
        HallState.Instance.EnterDefaultState();
    }
}
