namespace Vexmoor.Client;

/// <summary>One button for each platform that the host can share to.</summary>
public sealed class UISharePlatformOpt : Component
{
    public ButtonView Platform = null!;

    private readonly List<ButtonView> _buttons = [];

    public void InitUI(eShareType type, Action<SharePlatform> clickCb) =>
        _buttons.ShowCopies(Platform, ShareMgr.Instance.GetSharePlatforms(type), (button, platform) =>
        {
            button.SceneObject.Name = $"btn{platform}";
            button.Label.Key = $"Share_To_{platform}";
            button.Button.OnClick.RemoveAll();
            button.Button.OnClick.Add(() => clickCb(platform));
        });
}
