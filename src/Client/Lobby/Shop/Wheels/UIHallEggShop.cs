namespace Vexmoor.Client;

/// <summary>The window in which a turn of the wheel plays, before its prizes are shown.</summary>
[ResourceConfig("UI/Prefabs/Hall/Shop/UIHallEggShop")]
public sealed class UIHallEggShop : UIMenu<UIHallEggShop>
{
    public UIEggStore UIEggStore = null!;

    private Routine? _playing;
    private List<AppendAward> _prizes = [];

    /// <summary>What the turn that still plays has brought.</summary>
    public static IEnumerable<AwardItem> Unseen => Existing is { } window ? [new AwardItem(window._prizes)] : [];

    /// <param name="action">Called with false at the end; it has to close the window.</param>
    public static void OpenUI(List<AppendAward> awards, uint eggId, Action<bool>? action)
    {
        if (!HasInstance)
        {
            ShowWith(window =>
            {
                window._prizes = awards;
                window.StartRoutine(ref window._playing, window.UIEggStore.ShowEggTigerMachine(awards, eggId, action));
            });
        }
    }
}
