/*
 * ShareMgr decides which platforms are offered for a share type, and each button reports its own
 * platform to the caller's callback.
 */
namespace Vexmoor.Client;

/// <summary>One button for each platform that the host can share to.</summary>
public sealed class UISharePlatformOpt : Component
{
    public ButtonView Platform = null!;

    private ViewList<ButtonView> Buttons => field ??= new(Platform);

    public void InitUI(eShareType type, Action<SharePlatform> clickCb) =>
        Buttons.Show(ShareMgr.Instance.GetSharePlatforms(type), (button, platform) =>
        {
            button.SceneObject.Name = $"btn{platform}";
            button.Label.Key = $"Share_To_{platform}";
            // InitUI can run again on the same buttons, and handlers left from before would make
            // one tap share more than once.
            button.Button.OnClick.RemoveAll();
            button.Button.OnClick.Add(() => clickCb(platform));
        });
}
