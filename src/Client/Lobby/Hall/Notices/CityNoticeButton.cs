/*
 * Gives the base button its news check, its window and its subscription; Listen and StopListening
 * must name the same handler to cancel out.
 */
namespace Vexmoor.Client;

/// <summary>The hall's way to the notice board.</summary>
public sealed class CityNoticeButton : CityCenterButton
{
    protected override bool HasNews => NoticeManager.Instance.GetNoticeRedCount > 0;

    protected override void Open() => UIHallActNotice.OpenUI();

    protected override void Listen() => NoticeManager.Instance.DataChgDlg += Refresh;

    protected override void StopListening() => NoticeManager.Instance.DataChgDlg -= Refresh;
}
