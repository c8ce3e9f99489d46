/*
 * Shows the login screen with its buttons, region choice, language list and update progress. Open
 * creates the screen afresh, and the methods build on one another: RegionList calls
 * SeveralRegions, which calls Buttons.
 */
namespace Vexmoor.Workbench;

public sealed class UILoginScene : GalleryScene
{
    private static readonly GameRegion[] Regions =
    [
        .. new[] { "Region_Servername_1", "Region_Servername_2", "Region_Servername_3", "Region_Servername_5" }
            .Select(name => new GameRegion { region = name, flag = "Region_Servername_1" }),
    ];

    public void Buttons()
    {
        UILogin.Instance.ShowLoginButton(true);
        UILogin.Instance.ShowLoginPrompt("Login_42");
    }

    public void SeveralRegions()
    {
        LoginState.RegiosInfo = Regions;
        // The regions are set first, so that they are in place when the buttons are shown.
        Buttons();
    }

    public void RegionList()
    {
        SeveralRegions();
        LoginState.Instance.RecommendRegion = Regions[1].region;
        UILogin.Instance.OnClickRegion();
        RegionsView.Instance.ChosenRegion = Regions[2].region;
    }

    public void Languages()
    {
        Buttons();
        UILogin.Instance.OnClickLanguage();
    }

    /// <summary>
    /// The total is 3145728 and the current value 1572864, so the progress stands at one half.
    /// </summary>
    public void Updating() => UILogin.Instance.OnResourceUpdate(eResUpdateState.Downloading, total: 3 << 20, cur: 3 << 19);

    protected internal override void Open()
    {
        Boot.Launch();
        // The region list is static and would otherwise carry over from SeveralRegions into the
        // next scene.
        LoginState.RegiosInfo = null;
        UILogin.CreateInstance();
    }
}
