namespace Vexmoor.Client;

/// <summary>The book's page of the hall. The camera waits in the pose from which a piece's stand is seen.</summary>
public sealed class HallPicBookState : THallState<HallPicBookState>
{
    public override void OnEnterState(object? arg)
    {
        CityMain.IsVisable = false;
        UIHallPicBook.ShowUI(arg);
        CityModelCamera.IsrHighBloom = true;
        CityModelCamera.SetPicCamera();
    }

    public override void OnLeaveState()
    {
        CityMain.IsVisable = true;
        UIHallPicBook.DestroyInstance();
        UIHallPicBookHeroInfo.DestroyInstance();
        CityModelCamera.IsrHighBloom = false;
        CityModelCamera.ResetCamera();
    }
}
