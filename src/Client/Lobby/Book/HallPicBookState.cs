namespace Vexmoor.Client;

/// <summary>The book's page of the hall. While it shows one piece, that piece's stand is in sight.</summary>
public sealed class HallPicBookState : CoveringHallState<HallPicBookState>
{
    protected override void Show(object? arg) => UIHallPicBook.ShowUI(arg);

    protected override void Hide()
    {
        UIHallPicBook.DestroyInstance();
        UIHallPicBookHeroInfo.DestroyInstance();
        CityModelCamera.ResetCamera();
    }
}
