/*
 * Draws one entry and reports a click on it. The dropdown reuses its rows, so InitUI sets each
 * look for both states, and Click reads the fields that the latest InitUI stored instead of
 * capturing an entry.
 */
namespace Vexmoor.Client;

/// <summary>Shows one entry of a <see cref="UIAttachDropdown"/>.</summary>
public sealed class UIAttachDropdownTab : UILink
{
    private static readonly Color ChosenOutline = Color.FromRgba(0xB86808FF);
    private static readonly Color OtherOutline = Color.FromRgba(0x333333FF);

    private AttachDropdown? _entry;
    private Action<AttachDropdown>? _onClick;

    public void InitUI(AttachDropdown attachDropdown, Action<AttachDropdown>? actionClick)
    {
        (_entry, _onClick) = (attachDropdown, actionClick);
        UIUtility.SetOutlineColor(Get("textDes"), _entry.isChoose ? ChosenOutline : OtherOutline);
        Get<Text>("textDes")?.Key = _entry.name;
        Get<Text>("textDes")?.Color = Theme.Color(_entry.isChoose ? "mark.number" : "text.soft");
        Get("goChosen")?.SetActive(_entry.isChoose);
        Get("goRedPoint")?.SetActive(_entry.isRedPoint);

        // Holds a sprite name, not a flag: null or empty hides the badge, which then keeps its
        // previous sprite unseen.
        bool hasBadge = !string.IsNullOrEmpty(_entry.isFireIcon);
        Get("goFire")?.SetActive(hasBadge);
        if (hasBadge)
        {
            Get<Image>("goFire")?.Sprite = UIAtlasManager.Instance.LoadSprite(_entry.isFireIcon);
        }
    }

    protected override void Initialize() => AddClickEvent("btnClick", Click);

    private void Click()
    {
        // Null until the first InitUI, so an unfilled row ignores clicks.
        if (_entry != null)
        {
            _onClick?.Invoke(_entry);
        }
    }
}
