using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// The list of the chat's pages. Only the lines in view have rows, which are laid out once a frame however many lines have come.
/// </summary>
[NeedsRect]
public sealed class ChatScrollViewFiller : Component, ILateUpdate
{
    private const float NearTheEnd = 90;
    private const float RollUnitsPerSecond = 2400;

    public ScrollView ScrollView = null!;
    public float TopSpace, ItemSpace, BottomSpace;

    /// <summary>A hidden row of each kind.</summary>
    public ChatItem[] Templates = [];

    private readonly List<ChatShowData> _showDatas = [];
    private readonly List<ChatItem> _activeItems = [];
    private readonly Dictionary<MsgType, Stack<ChatItem>> _freeItems = [];
    private bool _isStale;
    private float _viewHeight;
    private Routine? _rolling;

    public int Count => _showDatas.Count;

    /// <summary>The spare line below the view; one past the last line when the view reaches beyond that.</summary>
    public int EndIdx
    {
        get
        {
            int index = StartIdx;
            while (index < Count && _showDatas[index].EndTotalHeight + ItemSpace < Offset + ViewHeight)
            {
                index++;
            }

            return index + 1 < Count ? index + 1 : index;
        }
    }

    /// <summary>How far the list is scrolled down.</summary>
    [Runtime]
    public float Offset
    {
        get => Content.AnchoredPosition.Y;
        set
        {
            Content.AnchoredPosition = Content.AnchoredPosition with { Y = value };
            _isStale = true;
        }
    }

    private RectTransform Content => ScrollView.Content!;

    private float ViewHeight => ScrollView.Viewport.Rect.Height;

    private float EndOffset => MathF.Max(0, Content.Rect.Height - ViewHeight);

    private int StartIdx
    {
        get
        {
            int index = 0;
            while (index < Count && _showDatas[index].CheckPos(behind: false, Offset))
            {
                index++;
            }

            return index < Count ? index : 0;
        }
    }

    /// <summary>Shows these lines in place of all others, and the end of them.</summary>
    public void Init(IEnumerable<ChatMsgData> lines)
    {
        _showDatas.Clear();
        _showDatas.AddRange(lines.Select(GetShowMsgData));
        UpdateTotalHeight();
        SkipToEnd();
    }

    /// <summary>False for a line that is listed already: it has only changed.</summary>
    public bool AddMsgData(ChatMsgData line)
    {
        if (_showDatas.Find(data => data.MsgData.MsgId == line.MsgId) is { } listed)
        {
            listed.MsgData = line;
            _isStale = true;
            return false;
        }

        _showDatas.Add(GetShowMsgData(line));
        UpdateTotalHeight();
        return true;
    }

    /// <summary>Drops the oldest lines. Those in view stay where they are.</summary>
    public void RemoveIndex(int count)
    {
        if (count >= Count)
        {
            return;
        }

        Offset = MathF.Max(0, Offset - (_showDatas[count].TotalHeight - TopSpace));
        _showDatas.RemoveRange(0, count);
        UpdateTotalHeight();
    }

    /// <summary>Takes names and looks that have become known since the lines came.</summary>
    public void RefreshSenders()
    {
        _showDatas.ForEach(static data => data.MsgData = data.MsgData.UpdateBaseInfo());
        _isStale = true;
    }

    public bool IsShowEnd() => Content.Rect.Height - ViewHeight - Offset < NearTheEnd;

    public void SkipToEnd()
    {
        ScrollView.Velocity = default;
        Offset = EndOffset;
    }

    /// <summary>Rolls down to the end. While it does, a second call does nothing.</summary>
    public void SkipEnd(Action? done = null)
    {
        if (_rolling is not { IsRunning: true })
        {
            StartRoutine(ref _rolling, Roll(done));
        }
    }

    public ChatItem? FindActiveItemByMsgId(int msgId)
    {
        foreach (ChatItem row in _activeItems)
        {
            if (row.ShowData!.MsgData.MsgId == msgId)
            {
                return row;
            }
        }

        return null;
    }

    public void LateUpdate()
    {
        if (_viewHeight != ViewHeight)
        {
            _viewHeight = ViewHeight;
            SkipToEnd();
        }

        if (_isStale)
        {
            RefreshItems();
        }
    }

    protected override void OnCreate() => ScrollView.OnValueChanged.Add(_ => RefreshItems());

    private IEnumerator Roll(Action? done)
    {
        while (Offset < EndOffset - 1)
        {
            Offset = MathF.Min(EndOffset, Offset + RollUnitsPerSecond * Time.Delta);
            yield return null;
        }

        SkipToEnd();
        done?.Invoke();
    }

    // A row stays with its line for as long as that is in view.
    private void RefreshItems()
    {
        _isStale = false;
        int start = StartIdx;
        int count = Math.Min(EndIdx + 1, Count) - start;
        for (int i = _activeItems.Count - 1; i >= 0; i--)
        {
            ChatItem row = _activeItems[i];
            if (_showDatas.IndexOf(row.ShowData!, start, count) < 0)
            {
                row.SceneObject.SetActive(false);
                _freeItems.GetOrAdd(row.ItemType).Push(row);
                _activeItems.RemoveAt(i);
            }
        }

        for (int i = start; i < start + count; i++)
        {
            ChatShowData data = _showDatas[i];
            ChatItem row = FindActiveItemByMsgId(data.MsgData.MsgId) ?? AllocItem(data.MsgData.Type);
            row.RectTransform.SetInsetAndSize(RectEdge.Top, data.TotalHeight, data.Height);
            row.Init(data);
        }
    }

    private ChatItem TemplateOf(MsgType type) => Array.Find(Templates, row => row.ItemType == type)!;

    private ChatShowData GetShowMsgData(ChatMsgData line)
    {
        float height = TemplateOf(line.Type).MinHeightSize;
        return ChatMgr.Instance.GetInviteInfoByMsgId(line.MsgId) is { } invitation
            ? new InviteShowData(line, height, invitation)
            : new ChatShowData(line, height);
    }

    private ChatItem AllocItem(MsgType type)
    {
        if (!_freeItems.GetOrAdd(type).TryPop(out ChatItem? row))
        {
            row = TemplateOf(type).SceneObject.Clone(Content).GetComponent<ChatItem>()!;
        }

        row.SceneObject.SetActive(true);
        _activeItems.Add(row);
        return row;
    }

    private void UpdateTotalHeight()
    {
        float top = TopSpace;
        foreach (ChatShowData data in _showDatas)
        {
            data.TotalHeight = top;
            top += data.Height + ItemSpace;
        }

        Content.Size = Content.Size with { Y = top - (Count > 0 ? ItemSpace : 0) + BottomSpace };
        _isStale = true;
    }
}
