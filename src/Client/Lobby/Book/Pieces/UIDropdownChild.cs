/*
 * Shows one option of a filter, and runs the action given to InitUI on a tap. An option without an
 * action still takes taps, but answers with a short hint.
 */
namespace Vexmoor.Client;

/// <summary>One option of a <see cref="UIDropdown"/>.</summary>
[NeedsRect]
public sealed class UIDropdownChild : Component
{
    private const float ToastSeconds = 0.5f;

    public Text textComment = null!;
    public Image Sign = null!;
    public SceneObject Chosen = null!;

    private Action? _choose;

    /// <param name="choose">None for an option that would list no piece.</param>
    public void InitUI(string name, Sprite? icon, Color color, bool isChosen, Action? choose)
    {
        // Stored on every fill, null included, so a refilled option does not keep the action of
        // the value it showed before.
        _choose = choose;
        textComment.Value = name;
        textComment.Color = color;
        Sign.Sprite = icon;
        Sign.Color = color;
        Sign.SceneObject.SetActive(icon != null);
        Chosen.SetActive(isChosen);
    }

    public void OnDropdownClick()
    {
        if (_choose == null)
        {
            UIPopupTips.ShowLocalized("PicBook_NoChess", ToastSeconds);
        }
        else
        {
            _choose();
        }
    }
}
