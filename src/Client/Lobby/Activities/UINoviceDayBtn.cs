/*
 * Shows a day of the calendar as a button. The page calls Init at each redraw; the button keeps
 * the day and the callback, and a press hands that day back to the page.
 */
namespace Vexmoor.Client;

/// <summary>
/// The values index StateSprites, so their order must match it: Finished 0, Open 1, Ahead 2.
/// </summary>
public enum NoviceDayState
{
    Finished,
    Open,
    Ahead,
}

/// <summary>A day of a new player's calendar.</summary>
public sealed class UINoviceDayBtn : Component
{
    public Text DayText = null!;
    public Image StateIcon = null!;
    public Image Bg = null!;
    public SceneObject RedObj = null!;

    /// <summary>Chosen, not chosen.</summary>
    public Sprite[] BgSprites = [];

    /// <summary>By <see cref="NoviceDayState"/>.</summary>
    public Sprite[] StateSprites = [];

    private uint _day;
    private Action<uint>? _onClick;

    public void Init(uint day, bool isChosen, NoviceDayState state, bool hasAward, Action<uint> onClick)
    {
        _day = day;
        _onClick = onClick;
        DayText.SetKey("Activity_NoviceDay", day);
        DayText.Color = Theme.Color(isChosen ? "text.main" : "text.soft");
        Bg.Sprite = BgSprites[isChosen ? 0 : 1];
        StateIcon.Sprite = StateSprites[(int)state];
        // Borrows the label's colour unless the day is finished, so DayText.Color must be set
        // first.
        StateIcon.Color = state == NoviceDayState.Finished ? Theme.Color("wisp") : DayText.Color;
        RedObj.SetActive(hasAward);
    }

    public void OnClickWeekBtn() => _onClick?.Invoke(_day);
}
