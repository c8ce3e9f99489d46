namespace Vexmoor.Client;

/// <summary>A player's portrait in its frame: "Widgets/HeadBox". The frame stands out of the rectangle by an eighth.</summary>
[ResourceConfig("UI/Prefabs/Hall/MainPlayer/UIHeadBoxItem", true)]
public sealed class UIHeadBoxItem : UILink
{
    private static readonly Color OfflineColor = Color.FromRgba(0xFFFFFF33);

    public Image headIcon = null!;
    public Image headBox = null!;

    /// <summary>Stands in for the frame of a player who wears none.</summary>
    public Image headBorder = null!;

    /// <summary>A grey copy under the portrait, which is too faint to know by itself while its player is away.</summary>
    public Image headGrey = null!;

    private Action? _action;

    /// <summary>Without a player nothing changes.</summary>
    public void InitUI(PlayerInfo? info, Action? action = null)
    {
        if (info != null)
        {
            InitUI(info.headIconId, info.HeadPicFrame, action);
        }
    }

    /// <summary>From item ids; frame 0 is none.</summary>
    public void InitUI(uint headIconId, uint headPicFrame, Action? action = null) =>
        InitUI(headIconId, headPicFrame, eSpriteSizeType.Null, action);

    public void InitUI(uint headIconId, uint headPicFrame, eSpriteSizeType st, Action? action = null)
    {
        string? frame = headPicFrame == 0 ? null : GoodsData.GetGoodsData(headPicFrame, ITEMTYPE.HEAD_PIC_FRAME)?.ModelRes;
        Show(GoodsData.GetGoodsSprite(headIconId, ITEMTYPE.HEAD_PIC, st), frame, action);
    }

    /// <summary>From sprite names; an empty frame is none.</summary>
    public void InitUI(string headIconName, string? headPicFrame, Action? action = null) =>
        Show(UIAtlasManager.Instance.LoadSprite(headIconName), headPicFrame, action);

    public void SetGameState(bool onLine)
    {
        SetHeadColor(onLine ? Color.White : OfflineColor);
        headGrey.SceneObject.SetActive(!onLine);
    }

    public void SetHeadColor(Color col) => headIcon.Color = col;

    public void SetBoxColor(Color col) => headBox.Color = col;

    public void Clear() => Show(null, null, null);

    public void OnBtnClick() => _action?.Invoke();

    private void Show(Sprite? portrait, string? frame, Action? action)
    {
        _action = action;
        headIcon.Sprite = headGrey.Sprite = portrait;
        headBox.Sprite = UIAtlasManager.Instance.LoadSprite(frame);
        headBox.SceneObject.SetActive(!string.IsNullOrEmpty(frame));
        headBorder.Enabled = headBox.Sprite == null;

        // Without an action of its own the click belongs to the row around it.
        headIcon.RaycastTarget = action != null;
        headIcon.GetComponent<Button>()!.Enabled = action != null;
    }
}
