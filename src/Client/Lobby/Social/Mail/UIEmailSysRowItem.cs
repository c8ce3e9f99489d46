/*
 * Fills one row from an EmailItem and opens its letter on a click. The look depends on two flags:
 * the item's isRead, which waits for gifts to be taken, and the mail's own IsRead, set on opening.
 */
namespace Vexmoor.Client;

/// <summary>A letter in the list. The rows of the first screenful slide in one after another.</summary>
public sealed class UIEmailSysRowItem : Component, IScrollViewFillItem
{
    public RowEntrance PicBack = null!;
    public SceneObject Chosen = null!;
    public Image PicFujian = null!;
    public SceneObject GoRedPoint = null!;
    public Text TextTtitle = null!;
    public Text TextPassDay = null!;
    public SceneObject TextIsRead = null!;
    public SceneObject PicReadIcon = null!;

    private EmailItem? _item;

    public void SetFillParam(object? p, int idx)
    {
        _item = p as EmailItem;
        // Anything but an EmailItem leaves the row's earlier look in place.
        if (_item is not { cSDTMail: var mail, isRead: var isRead })
        {
            return;
        }

        Chosen.SetActive(mail.Id == UIEmailInformation.ShownId);
        PicFujian.Sprite = UIAtlasManager.Instance.LoadSprite(isRead ? "youjian-yiduyoujian" : "youjian-weiduyoujian");
        PicFujian.Color = TextTtitle.Color = Theme.Color(isRead ? "text.soft" : "text.main");
        // A letter opened with its gifts unclaimed loses the red point but keeps the unread
        // picture and shows the gift icon.
        GoRedPoint.SetActive(!mail.IsRead);
        TextTtitle.Value = mail is { Flag: 1, Title: not "" } ? Localization.GetTextSimple(mail.Title) : mail.Title;
        TextPassDay.Value = _item.Date;
        TextIsRead.SetActive(isRead);
        PicReadIcon.SetActive(!isRead && _item.haveAwards);
        PicBack.Play(idx);
    }

    /// <summary>
    /// Needs a row that has been filled.
    /// </summary>
    public void OnClick() => UIEmailInformation.OpenUI(_item!.cSDTMail);
}
