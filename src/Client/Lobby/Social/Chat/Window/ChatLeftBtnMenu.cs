/*
 * Switches between channels and keeps their red dots up to date. A click, OpenUI or OnTabUnread
 * ends in OnTab, which marks the tab and calls back to the window to change the page. The chat
 * manager holds the unread states and raises RefreshRedPoint, on which the dots are redrawn. Init
 * has to come before the first switch, and UnInit has to end the subscription.
 */
namespace Vexmoor.Client;

/// <summary>The left column of the chat window: a tab for each channel, and below them the partners of the private one.</summary>
[NeedsRect]
public sealed class ChatLeftBtnMenu : Component
{
    /// <summary>
    /// The order decides: with news in both the private and the camp channel, the private one
    /// opens.
    /// </summary>
    private static readonly EChatType[] ByUrgency = [EChatType.TEAM_CHAT, EChatType.PERSONAL_CHAT, EChatType.CAMP_CHAT];

    public TabButtonGroup TabBtns = null!;

    /// <summary>By channel.</summary>
    public SceneObject[] RedObjs = [];
    public SceneObject PrivatePlayerListNode = null!;
    public ChatPlayerItem CellItem = null!;

    private Action<EChatType, object?>? _switchCallback;

    private ViewList<ChatPlayerItem> TalkItems => field ??= new(CellItem);

    public void Init(Action<EChatType, object?> switchCallback)
    {
        _switchCallback = switchCallback;
        TabBtns.Init();
        Offer(EChatType.BATTLE_CHAT, UIChat.IsBattle);
        Offer(EChatType.CAMP_CHAT, UIChat.IsBattle && BattleStuff.HostPlayer?.Teammate != null);
        Offer(EChatType.WORLD_CHAT, !UIChat.IsBattle);
        Offer(EChatType.INVITE_CHAT, !UIChat.IsBattle);
        // Channel values serve as indices of the buttons, dots and pages, so those arrays must
        // keep the order of EChatType.
        TabBtns.TabClickEvent.Add(index => OnTab((EChatType)index));
        ChatMgr.Instance.RefreshRedPoint += RefreshTabBtnsRedPoint;

        void Offer(EChatType channel, bool isOffered) => TabBtns.Btns[(int)channel].SceneObject.SetActive(isOffered);
    }

    /// <summary>
    /// The manager's event would otherwise go on calling a menu whose window is closed.
    /// </summary>
    public void UnInit() => ChatMgr.Instance.RefreshRedPoint -= RefreshTabBtnsRedPoint;

    /// <summary>The tab that is chosen already is entered again only for an argument.</summary>
    public void OnTab(EChatType channel, object? arg = null)
    {
        // ALL and anything beyond it is no tab. An argument passes even for the current tab, so
        // that a private chat can change its partner.
        if (channel is < 0 or >= EChatType.ALL || ((int)channel == TabBtns.CurIndex && arg == null))
        {
            return;
        }

        // Set before the dots are refreshed, because the refresh clears the unread state of the
        // tab at CurIndex.
        TabBtns.CurIndex = (int)channel;
        _switchCallback?.Invoke(channel, arg);
        ChatMgr.Instance.RefreshAllPoint();
    }

    /// <summary>
    /// With nothing unread among these three, it falls back to the match's channel or, outside a
    /// match, to the world's.
    /// </summary>
    public void OnTabUnread() => OnTab(ByUrgency.Where(ChatMgr.Instance.GetRedPointState)
        .FirstOrDefault(UIChat.IsBattle ? EChatType.BATTLE_CHAT : EChatType.WORLD_CHAT));

    public void ShowFriendPlayerList(IReadOnlyList<ChatState> partners)
    {
        PrivatePlayerListNode.SetActive(partners.Count > 0);
        TalkItems.Show(partners, static (row, partner) => row.Show(partner));
    }

    public void HideFriendPlayerList() => PrivatePlayerListNode.SetActive(false);

    // What arrives in the channel on screen has been seen.
    private void RefreshTabBtnsRedPoint(EChatType changed)
    {
        // A negative index means that no tab is chosen yet, so nothing counts as seen. Clearing
        // comes before the loop, which would otherwise light the dot of the open channel.
        if (TabBtns.CurIndex >= 0)
        {
            ChatMgr.Instance.SetRedPointState((EChatType)TabBtns.CurIndex, false);
        }

        for (int i = 0; i < RedObjs.Length; i++)
        {
            RedObjs[i].SetActive(ChatMgr.Instance.GetRedPointState((EChatType)i));
        }
    }
}
