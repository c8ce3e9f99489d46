namespace Vexmoor.Client;

/// <summary>A player's row: portrait, health, level and gold, whether they fight or are on a streak, and what they say.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIBattlePlayerElement", true)]
public sealed class UIBattlePlayerElement : PrefabInstance<UIBattlePlayerElement>, IUpdate
{
    private const float HealthRate = 5;
    private const float EmotionScale = 0.6f;
    private const float BubbleScale = 0.8f;
    private const float BubbleWidth = 166;

    public SceneObject Image_Select = null!;
    public SceneObject Rect_Watch = null!;

    /// <summary>Marks the local player's teammate.</summary>
    public SceneObject Image_Mate = null!;

    /// <summary>The fight mark: 1 for the one whom the watched player fights.</summary>
    public UIImageSwitch ImageSwitch_HeadTip = null!;
    public UIHeadBoxItem Portrait = null!;
    public CanvasGroup IconPoint = null!;

    /// <summary>The health's fill, in the colours of the four camps.</summary>
    public UIImageSwitch ImageSwitch_Hp = null!;
    public Text Text_HP = null!;
    public Text Text_Name = null!;
    public Text Text_Fail = null!;
    public Text Text_Level = null!;
    public Text Text_Money = null!;

    /// <summary>All that is shown only while the player is in the match.</summary>
    public SceneObject Standing = null!;

    /// <summary>For the local player, and for the others.</summary>
    public Color[] PlayerNameColors = [];

    /// <summary>For five, eight and ten wins in a row, and for three losses.</summary>
    public SceneObject[] StreakMarks = [];
    public Animator Anim_ChatBubble = null!;
    public Transform Rect_ChatBubblePos = null!;

    private PlayerNotices? _notices;
    private UIBubble? _bubble;
    private int _shownPlace;

    public BattlePlayer PlayerData { get; private set; } = null!;

    public bool IsWatch => Rect_Watch.ActiveSelf;

    public bool IsFight => ImageSwitch_HeadTip.SceneObject.ActiveSelf;

    /// <summary>The index into <see cref="StreakMarks"/>; -1 for none.</summary>
    public static int StreakMarkOf(int combo) => combo switch
    {
        <= -3 => 3,
        >= 10 => 2,
        >= 8 => 1,
        >= 5 => 0,
        _ => -1,
    };

    public void Initialize(BattlePlayer player)
    {
        PlayerData = player;
        _notices = new PlayerNotices(player);
        ChatMgr.Instance.BattleChatMsgDlg += OnAcceptChatInfo;
        ChatMgr.Instance.BattleCampChatMsgDlg += OnAcceptChatInfo;
        bool isHost = player == BattleStuff.HostPlayer;
        Portrait.ShowPlayer(player.Data);
        Text_Name.Value = UIBattleHelper.NameOf(player);
        Text_Name.Color = PlayerNameColors[isHost ? 0 : 1];
        Image_Mate.SetActive(player == BattleStuff.HostPlayer?.Teammate);
        ImageSwitch_Hp.SetImage(player.Context.Mode == BattleMode.VexmoorTeam ? (int)player.CampId - 1 : isHost ? 0 : 2);
        FreshView(healthShare: 1);
    }

    public void Update() => FreshView(MathF.Min(1, HealthRate * Time.Delta));

    /// <summary>Shows a message or an emotion over the row for a while. The bubble keeps the look of the first.</summary>
    public void ShowChat(uint bubbleId, string text, int expressionId)
    {
        if (BubbleFor(bubbleId) is not { } bubble)
        {
            return;
        }

        bubble.Init(text, expressionId, UIBubble.ShowState.Left, UIBubble.SizeType.Smail, 1, EmotionScale);
        RaiseBubble();
    }

    /// <summary>The same for a notice of the camp, which is made of words and pictures.</summary>
    public void ShowChat(uint bubbleId, List<SceneObject?> parts)
    {
        if (BubbleFor(bubbleId) is not { } bubble)
        {
            parts.ForEach(static part => part?.Destroy());
            return;
        }

        bubble.InitObjcets(parts, UIBubble.ShowState.Left, UIBubble.SizeType.Large);
        RaiseBubble();
    }

    protected override void OnDestroy()
    {
        _notices?.Dispose();
        if (ChatMgr.HasInstance)
        {
            ChatMgr.Instance.BattleChatMsgDlg -= OnAcceptChatInfo;
            ChatMgr.Instance.BattleCampChatMsgDlg -= OnAcceptChatInfo;
        }
    }

    private void OnAcceptChatInfo(ChatMsgData line, uint senderId)
    {
        if (senderId != PlayerData.ID)
        {
            return;
        }

        if (CampText.CreateObjects(line.Msg) is { } parts)
        {
            ShowChat(line.BubbleId, parts);
        }
        else
        {
            ShowChat(line.BubbleId, line.Msg, line.ExpressionId);
        }
    }

    private UIBubble? BubbleFor(uint bubbleId) => _bubble ??= UIBubble.CreateFor(bubbleId, Rect_ChatBubblePos);

    private void RaiseBubble()
    {
        _bubble!.Narrow(BubbleScale, BubbleWidth);
        Transform.SiblingIndex = Transform.Parent!.ChildCount - 1;
        AnimatorUtil.DoSetBool(Anim_ChatBubble, "Show", true);
        CancelInvoke();
        Invoke(() => AnimatorUtil.DoSetBool(Anim_ChatBubble, "Show", false), GlobalConfig.Instance.ChatMsgCfg.ExpressionShowCDTime);
    }

    private void FreshView(float healthShare)
    {
        if (PlayerData is not { } player)
        {
            return;
        }

        bool isWatched = player == BattleStuff.LockPlayer;
        bool isOut = player.Hp <= 0 || player.IsFinish;

        // The one beside the clock. Pairings are seldom mutual, so the watched player's pieces mostly visit another board.
        bool isOpponent = BattleStuff.LockArea is { State: BattleAreaState.Fighting } area && area.EnemyId == player.ID;
        bool fights = !isOut && (isOpponent || (player != BattleStuff.HostPlayer && player.BattleArea?.State == BattleAreaState.Fighting));
        Image_Select.SetActive(isWatched);
        Rect_Watch.SetActive(isWatched && !player.IsCanPresenter);
        ImageSwitch_HeadTip.SceneObject.SetActive(fights);
        ImageSwitch_HeadTip.SetImage(isOpponent ? 1 : 0);
        IconPoint.Gray = isOut || !player.IsOnline;
        Standing.SetActive(!isOut);
        Text_Fail.SceneObject.SetActive(isOut);
        if (isOut)
        {
            ShowPlace((int)player.Context.PlayerMgr.GetTeamRank(player.Team) + 1);
            return;
        }

        Text_HP.Value = player.Hp.ToCachedString();
        Text_Money.Value = player.Gold.ToCachedString();
        Text_Level.Value = player.MatchLevel.ToCachedString();
        Image fill = ImageSwitch_Hp.TargetImage!;
        float health = (float)player.Hp / Math.Max(1, player.Context.ModeCfgBase.MaxPlayerHp);
        fill.FillAmount = Mathf.MoveTowards(Mathf.Lerp(fill.FillAmount, health, healthShare), health, 0.001f);
        for (int i = 0; i < StreakMarks.Length; i++)
        {
            StreakMarks[i].SetActive(i == StreakMarkOf(player.RoundResultCombo));
        }
    }

    private void ShowPlace(int place)
    {
        if (place == _shownPlace)
        {
            return;
        }

        _shownPlace = place;
        Text_Fail.Value = Localization.GetText("Battle_OutPlace", place);
        Text_Name.Color = Text_Fail.Color;
    }
}
