namespace Vexmoor.Client;

/// <summary>
/// The book's page of the hall. When it has faded in over the town, that is hidden, and the camera waits in the pose from which a
/// piece's stand is seen.
/// </summary>
public sealed class HallPicBookState : THallState<HallPicBookState>
{
    public override void OnEnterState(object? arg)
    {
        UIHallPicBook.ShowUI(arg);
        Scheduler.Instance.AddSingleTask(LeaveTown, Theme.Motion("screenIn").Seconds);
    }

    public override void OnLeaveState()
    {
        Scheduler.Instance.RemoveTask(LeaveTown);
        CityMain.IsVisable = true;
        UIHallPicBook.DestroyInstance();
        UIHallPicBookHeroInfo.DestroyInstance();
        CityModelCamera.IsrHighBloom = false;
        CityModelCamera.ResetCamera();
    }

    private static void LeaveTown()
    {
        CityMain.IsVisable = false;
        CityModelCamera.IsrHighBloom = true;
        CityModelCamera.SetPicCamera();
    }
}
