namespace Vexmoor.Client;

/// <summary>A letter in the list. The rows of the first screenful slide in one after another.</summary>
public sealed class UIEmailSysRowItem : Component, IScrollViewFillItem
{
    /// <summary>How far a row slides.</summary>
    public float Offent = 150;

    /// <summary>Seconds from one row to the next.</summary>
    public float MoveDelay = 0.1f;

    public float MoveDuration = 0.4f;
    public CanvasGroup PicBack = null!;
    public SceneObject Chosen = null!;
    public Image PicFujian = null!;
    public SceneObject GoRedPoint = null!;
    public Text TextTtitle = null!;
    public Text TextPassDay = null!;
    public SceneObject TextIsRead = null!;
    public SceneObject PicReadIcon = null!;

    private EmailItem? _item;
    private bool _wasFilled;

    public void SetFillParam(object? p, int idx)
    {
        _item = p as EmailItem;
        if (_item is not { cSDTMail: var mail, isRead: var isRead })
        {
            return;
        }

        Chosen.SetActive(mail.Id == UIEmailInformation.ShownId);
        PicFujian.Sprite = UIAtlasManager.Instance.LoadSprite(isRead ? "youjian-yiduyoujian" : "youjian-weiduyoujian");
        PicFujian.Color = TextTtitle.Color = Theme.Color(isRead ? "text.soft" : "text.main");
        GoRedPoint.SetActive(!mail.IsRead);
        TextTtitle.Value = mail is { Flag: 1, Title: not "" } ? Localization.GetTextSimple(mail.Title) : mail.Title;
        TextPassDay.Value = _item.Date;
        TextIsRead.SetActive(isRead);
        PicReadIcon.SetActive(!isRead && _item.haveAwards);
        if (!_wasFilled && idx < GetComponentInParent<ScrollViewFiller>()?.CurShowItemCount)
        {
            PlayAnim(idx + 1);
        }

        _wasFilled = true;
    }

    public void OnClick() => UIEmailInformation.OpenUI(_item!.cSDTMail);

    private void PlayAnim(int place)
    {
        SetProgress(0);
        Tween.To(this, () => PicBack.Alpha, SetProgress, 1f, MoveDuration).SetDelay(place * MoveDelay);
    }

    private void SetProgress(float progress)
    {
        PicBack.Alpha = progress;
        PicBack.RectTransform.AnchoredPosition = new Vector2(Offent * (1 - progress), 0);
    }
}
