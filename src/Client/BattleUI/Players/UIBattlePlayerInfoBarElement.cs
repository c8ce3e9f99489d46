/*
 * Ties one bar to one player. Initialize writes what stays fixed and subscribes to changes of
 * board, hand and synergies; those events do no more than set _isChessmanChange. LateUpdate then
 * reads the light values each time and rebuilds icons and badges only when the flag is set, so
 * several changes between two updates cost one rebuild. OnDestroy takes the subscriptions back.
 */
namespace Vexmoor.Client;

/// <summary>A player's bar in the window of line-ups. It does no work while that window is closed.</summary>
[NeedsRect]
[ResourceConfig("UI/Prefabs/Battle/Common/Prefabs/UIBattlePlayerInfoBarElement", true)]
public sealed class UIBattlePlayerInfoBarElement : PrefabInstance<UIBattlePlayerInfoBarElement>, ILateUpdate
{
    /// <summary>
    /// Slots and not limits on what a player owns: further pieces are left out, and spare slots are
    /// refreshed with no card.
    /// </summary>
    private const int BoardIcons = 10;
    private const int HandIcons = 8;
    private const int MostBadges = 5;

    public SceneObject PlayerIconPoint = null!;
    public UIHeadBoxItem Portrait = null!;
    public CanvasGroup Group = null!;
    public Sprite? Sprite_Hp_Green;
    public Sprite? Sprite_Hp_Yellow;
    public Text Text_Name = null!;
    public Text Text_Rank = null!;
    public Text Image_HpValue = null!;
    public Text Text_Money = null!;
    public Text Text_Level = null!;
    public Text Text_Fail = null!;
    public Image Image_HP = null!;
    public SceneObject Image_Select = null!;

    /// <summary>All that is shown only while the player is in the match.</summary>
    public SceneObject Standing = null!;
    public Transform RaceGroupPoint = null!;
    public Transform ProfessionGroupPoint = null!;
    public Transform BattleArrayPoint = null!;

    private ViewList<UIHeroSimpleIconElement> _icons = null!;
    private ViewList<UIBattleGroupBuffTip> _races = null!;
    private ViewList<UIBattleGroupBuffTip> _professions = null!;
    /// <summary>
    /// Health and level as last written; -1 stands for nothing written yet, so the first update
    /// fills both.
    /// </summary>
    private (int Hp, int Level) _shown = (-1, -1);
    /// <summary>
    /// Starts as true so that the first line-up is built without waiting for an event.
    /// </summary>
    private bool _isChessmanChange = true;

    public BattlePlayer PlayerData { get; private set; } = null!;

    /// <summary>
    /// Meant to be called once per bar: another call would subscribe again, while OnDestroy removes
    /// a single subscription from the latest player.
    /// </summary>
    public void Initialize(BattlePlayer player)
    {
        PlayerData = player;
        _icons = new ViewList<UIHeroSimpleIconElement>(() => UIBattleHelper.GetChessmanSimpleElement(BattleArrayPoint)!);
        _races = new ViewList<UIBattleGroupBuffTip>(() => UIBattleHelper.GetBattleGroupBuffTip(RaceGroupPoint)!);
        _professions = new ViewList<UIBattleGroupBuffTip>(() => UIBattleHelper.GetBattleGroupBuffTip(ProfessionGroupPoint)!);
        bool isHost = player == BattleStuff.HostPlayer;
        Portrait.ShowPlayer(player.Data);
        Text_Name.Value = UIBattleHelper.NameOf(player);
        Text_Rank.Key = CupDataMgr.Instance.GetCupDataByScore(player.Mmr)?.Name ?? "";
        // The rank is hidden only for a computer player in a custom match; in other modes a
        // computer player shows one too.
        Text_Rank.SceneObject.SetActive(!(player.IsComputer && player.Context.CreateInfo.PvpMode == PVPMODE.CUSTOM));
        Image_HP.Sprite = isHost ? Sprite_Hp_Green : Sprite_Hp_Yellow;
        Image_Select.SetActive(isHost);
        player.BattleCardsChangeCallback += FreshPlayerInfo;
        player.HandCardsChangeCallback += FreshPlayerInfo;
        player.BattleCardsData?.IdentityDataRefreshCallback += OnPlayerIdentityDataRefresh;
    }

    /// <summary>Has pieces and synergies rebuilt when the bar is next seen.</summary>
    public void FreshPlayerInfo(BattlePlayer player) => _isChessmanChange = true;

    public void LateUpdate()
    {
        // Updates may come before Initialize, when there is no player yet.
        if (PlayerData is not { } player)
        {
            return;
        }

        // Being offline only greys the bar; health, gold and level give way to the fail text only
        // once the player has finished.
        Group.Gray = !player.IsOnline || player.IsFinish;
        Standing.SetActive(!player.IsFinish);
        Text_Fail.SceneObject.SetActive(player.IsFinish);
        Text_Money.Value = player.Gold.ToCachedString();
        if (_shown != (player.Hp, player.MatchLevel))
        {
            _shown = (player.Hp, player.MatchLevel);
            // At least 1, so that the divisions below cannot divide by zero. With a full health of
            // 300, a player at 1 gets (100 + 299) / 300 = 1%.
            int full = Math.Max(1, player.Context.ModeCfgBase.MaxPlayerHp);
            Image_HP.FillAmount = (float)player.Hp / full;

            // Rounded up, so that nobody who still plays has 0%.
            Image_HpValue.Value = $"{(player.Hp * 100 + full - 1) / full}%";
            Text_Level.Value = Localization.GetText("UIBattle_Info_10", player.MatchLevel);
        }

        // Until the board data exists the flag stays set, so the rebuild is put off and not lost.
        if (_isChessmanChange && player.BattleCardsData != null)
        {
            FreshChessmanCards(player);
        }
    }

    protected override void OnDestroy()
    {
        // The null checks cover a bar destroyed before Initialize gave it a player.
        PlayerData?.BattleCardsChangeCallback -= FreshPlayerInfo;
        PlayerData?.HandCardsChangeCallback -= FreshPlayerInfo;
        PlayerData?.BattleCardsData?.IdentityDataRefreshCallback -= OnPlayerIdentityDataRefresh;
    }

    private void OnPlayerIdentityDataRefresh(CampChessmanBattleData board) => _isChessmanChange = true;

    private void FreshChessmanCards(BattlePlayer player)
    {
        // Cleared first, so a change reported during the rebuild sets it again and leads to
        // another one.
        _isChessmanChange = false;
        // The switch is read only here, so after it is flipped the bar needs FreshPlayerInfo, or
        // some other change, to show the other set.
        bool showsBoard = UIBattlePlayerPanel.Instance.IsSwitchBattleChessman;
        List<ChessmanCardData> cards = showsBoard ? player.OwnPieces.ConvertAll(static piece => piece.Data) : player.HandCards;
        _icons.Show(showsBoard ? BoardIcons : HandIcons);
        for (int i = 0; i < _icons.Count; i++)
        {
            // With 4 pieces on the board, the first 4 of the 10 icons get a card and the other 6
            // get null.
            _icons[i].FreshView(cards.ElementAtOrDefault(i), isShowStar: true);
        }

        List<IdentityBattleData> active = UIBattleHelper.GetIdentityOrder(player.BattleCardsData.Identities, valid: true);
        ShowGroupEffect(_races, active, IdentityType.Race);
        ShowGroupEffect(_professions, active, IdentityType.Profession);
    }

    private static void ShowGroupEffect(ViewList<UIBattleGroupBuffTip> badges, List<IdentityBattleData> active, IdentityType type)
    {
        // Filtering keeps the order of the active list, so with seven active races the first five
        // are shown and the last two dropped.
        List<IdentityBattleData> shown = [.. active.Where(record => record.Res.IdentityType == type).Take(MostBadges)];
        badges.Show(shown, static (badge, record) => badge.FreshView(record, UIBattleGroupBuffTip.ShowType.NameShow));
    }
}
