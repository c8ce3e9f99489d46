namespace Vexmoor.Client;

/// <summary>A title on the notice board, with its tag and a red point until it has been read.</summary>
public sealed class UINoticeButton : Component
{
    public Text TextTitle = null!;
    public Image IgTag = null!;
    public Text TextTag = null!;
    public SceneObject GoRedPoint = null!;

    /// <summary>The look of the one that is picked.</summary>
    public SceneObject PSNode = null!;

    private Action? _picked;

    public void InitUI(CSDTNotice notice, bool isChoose, Action<CSDTNotice> picked)
    {
        _picked = () => picked(notice);
        TextTitle.Value = NoticeManager.TextOf(notice, notice.Title);
        TextTag.Value = NoticeManager.TextOf(notice, notice.Label);
        IgTag.SceneObject.SetActive(TextTag.Value != "");
        IgTag.Sprite = TagSprite(notice.LabelType) ?? TagSprite(0);
        PSNode.SetActive(isChoose);
        GoRedPoint.SetActive(!NoticeManager.IsRead(notice));
    }

    public void OnButtonClick() => _picked?.Invoke();

    private static Sprite? TagSprite(uint type) => UIAtlasManager.Instance.FindSprite($"tongyong_biaoqian_0{type}");
}
