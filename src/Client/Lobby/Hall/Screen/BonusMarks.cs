/*
 * Shows or hides the candy and experience marks by asking BagDataMgr at a short interval while the
 * component is enabled. Each check also stores the end times, from which a tap works out the time
 * that is left.
 */
namespace Vexmoor.Client;

/// <summary>A mark for each bonus card that is running. A tap tells how long it lasts.</summary>
[NeedsRect]
public sealed class BonusMarks : Component
{
    private const float CheckSeconds = 0.25f;

    public SceneObject GoCandyUpBG = null!;
    public SceneObject GoExpUpBG = null!;

    private long _candyEndTime, _expEndTime;

    public void OnShowExpBuffTips() =>
        ShowBuffTips(GoExpUpBG, Localization.GetText("Bag_Name_3001"), Localization.GetText("Bag_Buff_Des_3001", TimeUntil(_expEndTime)));

    public void OnShowCandyBuffTips() =>
        ShowBuffTips(GoCandyUpBG, Localization.GetText("Bag_Name_3051"),
            Localization.GetText("Bag_Buff_Des_3051", TimeUntil(_candyEndTime)));

    protected override void OnEnable()
    {
        // The repeated call first comes after CheckSeconds, so without this the marks would be out
        // of date until then.
        Refresh();
        InvokeRepeating(Refresh, CheckSeconds, CheckSeconds);
    }

    protected override void OnDisable() => CancelInvoke();

    /// <summary>
    /// Clamped before the cast: a card that ended 3 seconds ago gives 0, where casting -3 to uint
    /// would give 4294967293.
    /// </summary>
    private static string TimeUntil(long endTime) => Util.TimeToString((uint)Math.Max(0, endTime - Util.GetSvrUtcTime()));

    private static void ShowBuffTips(SceneObject mark, string? title, string text) =>
        UIPopupTipsExt.ShowItem(mark, title, text, eTipsPos.Below, isNeedShade: true);

    private void Refresh()
    {
        GoCandyUpBG.SetActive(BagDataMgr.Instance.GetHasCandyBuffStart(out _candyEndTime));
        GoExpUpBG.SetActive(BagDataMgr.Instance.GetHasEXPBuffStart(out _expEndTime));
    }
}
