namespace Vexmoor.Client;

/// <summary>The window of a match. It holds the screen of the match's mode, and the way out of a long catching up.</summary>
[AutoCreateSingleton]
[ResourceConfig("UI/Prefabs/Battle/UIBattle", true)]
public sealed class UIBattle : UIMenu<UIBattle>
{
    private const float QuitOfferSeconds = 10;

    public RectTransform ModeRoot = null!;
    public SceneObject Quit = null!;

    [Runtime]
    public SceneObject? ModeUIObj { get; set; }

    public void InitializeBattle()
    {
        if (BattleStuff.BattleContext is not { } context)
        {
            return;
        }

        Type? screen = TypeFactory.GetTypes(typeof(BattleModeUIAttribute))
            .FirstOrDefault(type => BattleModeAttribute.Get(type) == context.Mode);
        if (screen != null)
        {
            ModeUIObj = UIBattleHelper.CreateView(screen, ModeRoot)?.SceneObject;
        }

        if (GuideManager.IsGuide)
        {
            GuideManager.LoadGuide();
        }
    }

    public void UninitializeBattle()
    {
        ModeUIObj?.DestroyNow();
        ModeUIObj = null;
    }

    /// <summary>A cover that stays long offers a way out.</summary>
    public void ShowCover(bool shown)
    {
        UIBackBattleLoading.Show(shown);
        Quit.SetActive(false);
        CancelInvoke();
        if (shown)
        {
            Invoke(() => Quit.SetActive(true), QuitOfferSeconds);
        }
    }

    public void OnClickQuit() => BattleState.Instance.ProcessLeaveBattle();

    protected override void OnUninitialize() => UIBackBattleLoading.Show(false);
}
