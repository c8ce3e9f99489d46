/*
 * Shows one week of the pass as a button in a scrolling strip. The list hands over a BPWeek
 * through SetFillParam, which redraws the button and keeps just the week number; a tap sends that
 * number to SetCurWeek of the surrounding view.
 */
namespace Vexmoor.Client;

public enum BPWeekState
{
    Finished,
    Unfinished,
    NotOpen,
}

public sealed record BPWeek(uint Number, string Label, BPWeekState State, bool IsSelected, bool HasRedPoint);

/// <summary>A week in the strip above the weekly tasks.</summary>
public sealed class UIBPWeekBtn : Component, IScrollViewFillItem
{
    public Text WeekText = null!;
    public Image StateIcon = null!;

    /// <summary>By <see cref="BPWeekState"/>.</summary>
    public Sprite[] StateSprites = [];

    public Image Bg = null!;

    /// <summary>Chosen, not chosen.</summary>
    public Sprite[] BgSprites = [];

    public SceneObject RedObj = null!;

    private uint _week;

    public void SetFillParam(object? p, int idx)
    {
        if (p is not BPWeek week)
        {
            return;
        }

        _week = week.Number;
        WeekText.Value = week.Label;
        // The enum's number is the index, so StateSprites must hold its sprites in the order
        // Finished, Unfinished, NotOpen. Reordering the enum would swap the icons.
        StateIcon.Sprite = StateSprites[(int)week.State];
        StateIcon.Color = Theme.Color(week.State switch
        {
            BPWeekState.Finished => "wisp",
            BPWeekState.Unfinished => "lantern",
            _ => "text.faint",
        });
        Bg.Sprite = BgSprites[week.IsSelected ? 0 : 1];
        RedObj.SetActive(week.HasRedPoint);
    }

    public void OnClickWeekBtn() => GetComponentInParent<UIHallBPWeekTaskView>()!.SetCurWeek(_week);
}
