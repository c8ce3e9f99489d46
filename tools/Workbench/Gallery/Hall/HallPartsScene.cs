/*
 * Clears the hall screen away and puts something else in its place: instantiated parts, a view of
 * the hall from above, or a board scene. Each method relies on the hall state that the base class
 * enters on Open.
 */
namespace Vexmoor.Workbench;

/// <summary>The small parts that a screen over the town can carry: a light, a slide, floating things, an effect, a count, a list.</summary>
public sealed class HallPartsScene : HallScene
{
    public void All()
    {
        UIHallMain.IsVisable = false;
        SceneObject parts = Assets.Load<Template>("Gallery/HallParts")!.Instantiate();
        UINumberRedPoint letters = parts.GetComponentInChildren<UINumberRedPoint>()!;
        // Refresh comes after the callback is set, so that the count it shows can be 150.
        letters.Callback = () => 150;
        letters.Refresh();
        CityGameCircle circle = parts.GetComponentInChildren<CityGameCircle>()!;
        circle.SetGameCircleList(
            [("Forum", "https://forum.example"), ("News", "https://news.example"), ("Home page", "https://fair.example")]);
        circle.OnGameCircleListFold();
    }

    public void FromAbove()
    {
        UIHallMain.IsVisable = false;
        CityModelCamera.IsVisable = false;
        HallSceneCamera.Instance.LookAt(new Vector3(0, -1, 14), Vector3.Normalize(new Vector3(0, -0.3f, 0.5f)), 26);
    }

    public void Board()
    {
        UIHallMain.IsVisable = false;
        CityModelCamera.IsVisable = false;
        // The town is unloaded before the board scene is set in its place.
        MainCityManager.Instance.UnloadSence();
        HallSceneObjShow.SetScene(BoardScenes.DefaultName);
        HallSceneObjShow.CreateCamera();
        // Frames of zero seconds let the load finish without moving time on.
        WatchedMatch.RunUntil(() => !HallSceneObjShow.IsLoadingScene, frameSeconds: 0);
    }
}
