using System.Collections;

namespace Vexmoor.Client;

/// <summary>Tells that a match has been found, and keeps the hall from being used meanwhile.</summary>
[ResourceConfig("UI/Prefabs/Hall/UIHallMatching")]
public sealed class UIHallMatching : UIMenu<UIHallMatching>
{
    public Image ModeIcon = null!;
    public Text ModeName = null!;

    /// <summary>For how long it is shown.</summary>
    public float Seconds = 1.4f;

    /// <summary>Shows the window and ends when it has closed.</summary>
    public static IEnumerator PlayMatchingAnim()
    {
        IsVisable = true;
        for (double end = Time.Real + (Existing?.Seconds ?? 0); Time.Real <= end;)
        {
            yield return null;
        }

        DestroyInstance();
    }

    protected override void OnInitialize()
    {
        PVPMODE mode = TeamManager.Instance.CurrentMode;
        ModeIcon.Sprite = CityModeSelector.IconOf(mode);
        ModeName.Value = TeamManager.ModeName(mode);
    }
}
