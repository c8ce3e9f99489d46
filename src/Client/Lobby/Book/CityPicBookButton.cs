namespace Vexmoor.Client;

/// <summary>The hall's way to the book. It has a red point until the account has opened the book once.</summary>
public sealed class CityPicBookButton : CityCenterButton
{
    protected override bool HasNews => !UIHallPicBook.WasVisited;

    protected override void Open() => UIHallPicBook.OpenUI(null);

    protected override void Listen() => NoticeManager.Instance.DataChgDlg += Refresh;

    protected override void StopListening() => NoticeManager.Instance.DataChgDlg -= Refresh;
}
