namespace Vexmoor.Client;

/// <summary>Lets the world's lines fly across the hall, one a frame, each on a lane that is drawn from those not used yet.</summary>
[ResourceConfig("UI/Prefabs/Common/UIPopupBulletScreen", true)]
public sealed class UIPopupBulletScreen : UIMenu<UIPopupBulletScreen>, IUpdate
{
    private const int MostLanes = 30;

    public UIBulletMessageItem OnceItem = null!;

    /// <summary>Where the lines of the top lane start, and what they head for.</summary>
    public Transform StartPos = null!, EndPos = null!;
    public uint ShowHeight = 300, CellHeight = 20, CellSpace = 4;

    /// <summary>So many lines fly at most; further ones wait.</summary>
    public uint MaxCnt = 50;

    private readonly Queue<ChatMsgData> _waiting = [];
    private readonly Stack<UIBulletMessageItem> _free = [];
    private readonly List<int> _freeLanes = [];
    private int _made;

    private uint LanePitch => CellHeight + CellSpace;

    public static void Show(bool isShown)
    {
        if (isShown)
        {
            ShowPopup();
        }
        else
        {
            DestroyInstance();
        }
    }

    public void Update()
    {
        if (_waiting.Count > 0 && AllocOneItem() is { } line)
        {
            Vector3 start = StartPos.LocalPosition - new Vector3(0, TakeLane() * LanePitch, 0);
            line.SetShow(_waiting.Dequeue(), start, EndPos.LocalPosition.X, _free.Push);
        }
    }

    protected override void OnInitialize() => ChatMgr.Instance.WorldChatMsgDlg += _waiting.Enqueue;

    protected override void OnUninitialize() => ChatMgr.Instance.WorldChatMsgDlg -= _waiting.Enqueue;

    private UIBulletMessageItem? AllocOneItem()
    {
        if (_free.TryPop(out UIBulletMessageItem? line) || _made >= MaxCnt)
        {
            return line;
        }

        _made++;
        return OnceItem.SceneObject.Clone(OnceItem.Transform.Parent).GetComponent<UIBulletMessageItem>();
    }

    private int TakeLane()
    {
        if (_freeLanes.Count == 0)
        {
            _freeLanes.AddRange(Enumerable.Range(0, LanePitch == 0 ? 1 : (int)Math.Clamp(ShowHeight / LanePitch, 1, MostLanes)));
        }

        int lane = _freeLanes[EngineRandom.Range(0, _freeLanes.Count)];
        _freeLanes.Remove(lane);
        return lane;
    }
}
