/*
 * Shows the watched player's gold, income forecast, experience and piece count. ShowPurseOf sets
 * the starting values when a board is locked, and FreshPurse then runs at the end of each frame,
 * while experience and level follow their own callbacks. Gold that was just paid out is held back
 * in _flyingGold, so that the purse fills when the coins arrive and not before. The piece count is
 * redone through IsChessmanInfoChange, since its limit is the player's level.
 */
namespace Vexmoor.Client;

// Gold, level, experience and the number of pieces.
public sealed partial class UIBattleInfoPanel
{
    /// <summary>
    /// Offsets from a board's AreaOffsetPos in scene units, added before FromScene converts the
    /// sum.
    /// </summary>
    private static readonly Vector3 BoardsFrontEdge = new(0, 0, -4.36f);
    private static readonly Vector3 ShareRowsFront = new(-5.2f, 0, -4.3f);

    public Text Text_Money = null!;
    public Text Text_Income = null!;
    public Text Text_ReadBook = null!;
    public Text Text_ReadCost = null!;
    public Text Text_BtnPlayerLevel = null!;
    public Text Text_Exp = null!;
    public UIImageProgressTween ImageProgress_Exp = null!;
    public SceneObject FX_Money = null!;
    public SceneObject ChessmanCountPoint = null!;
    public SceneObject ShareRowSign = null!;
    public Text Text_ChessmanCount = null!;
    public Text Text_TooMany = null!;

    /// <summary>Below, at and above the limit.</summary>
    public Color[] Color_ChessmanCountTip = [];

    /// <summary>
    /// The gold at the last change, by which OnMoneyChange tells spending from earning.
    /// </summary>
    private int _lastMoney;
    /// <summary>
    /// Starts at -1 so that a first forecast of 0 still counts as a change and gets its text.
    /// </summary>
    private int _shownIncome = -1;

    /// <summary>Gold that the player has, but whose coins still fly to the purse.</summary>
    private int _flyingGold;

    /// <summary>Of the watched player, as of the last frame.</summary>
    public GoldForecast Forecast { get; private set; }

    private void ShowPurseOf(BattlePlayer player)
    {
        // Taken before OnLockArea subscribes to gold changes; otherwise the first change would be
        // compared with the previous player's gold.
        _lastMoney = player.Gold;
        _flyingGold = 0;
        Text_ReadCost.Value = Rules.LearningCostGold.ToCachedString();
        // Has to come before the next line, which reads the bar's progress back and sets it
        // without a tween.
        FreshLevelData(player);
        ImageProgress_Exp.FreshValueNoTween(ImageProgress_Exp.GetCurProgress());
        FreshPurse(player);
    }

    private void FreshPurse(BattlePlayer player)
    {
        Vector3 rail = UIBattleEffectRoot.FromScene(player.BattleArea.Art.AreaOffsetPos + BoardsFrontEdge);
        ChessmanCountPoint.Transform.Position = rail;
        Rect_WaitBattleOver.Transform.Position = rail;
        FreshShareRowSign(player);
        // With 25 gold, 7 of it still flying, the purse shows 18.
        Text_Money.Value = (player.Gold - _flyingGold).ToCachedString();
        Text_ReadBook.Key = player.IsCanPresenter ? "Battle_ReadBook" : "Battle_Title_ChessplayerLevel";
        Text_ReadCost.Color = Theme.Color(player.Gold < Rules.LearningCostGold ? "ember.300" : "text.main");
        Forecast = GoldForecast.For(player);
        // The localized text is built only when the income differs from the one shown. The
        // forecast itself is renewed each frame for its other readers.
        if (Forecast.Income == _shownIncome)
        {
            return;
        }

        _shownIncome = Forecast.Income;
        Text_Income.Value = Localization.GetText("Battle_Income", _shownIncome);
    }

    // A wide cut-out setting moves the damage list to where the sign stands.
    private void FreshShareRowSign(BattlePlayer player)
    {
        // The sign is moved before the overlap test, which uses its bounds at the new place. Both
        // bounds are taken in this panel's space, and only the sign's centre has to lie inside the
        // damage list.
        ShareRowSign.Transform.Position = UIBattleEffectRoot.FromScene(player.BattleArea.Art.AreaOffsetPos + ShareRowsFront);
        bool isCovered = UIBattleDPSPanel.Instance is { IsOpen: true } damage
            && damage.Content.RectTransform.BoundsIn(Transform).Contains(ShareRowSign.RectTransform.BoundsIn(Transform).Center);
        ShareRowSign.SetActive(_context.Mode == BattleMode.VexmoorTeam && Rules.TeamModelFuntion.IsShareChess && !isCovered);
    }

    private void OnMoneyChange(int gold)
    {
        // Spending ends the holding back at once, so the purse shows the real amount from then on.
        // A gain only moves the baseline.
        if (gold < _lastMoney)
        {
            _flyingGold = 0;
            FX_Money.Restart();
        }

        _lastMoney = gold;
    }

    private void OnExpChange(int exp) => FreshLevelData(_curPlayer!);

    private void OnLevelChange(int level)
    {
        UISounds.Play("Sound/UI:levelup");
        FreshLevelData(_curPlayer!);
    }

    private void FreshLevelData(BattlePlayer player)
    {
        // Exp in PlayerLvlInfos is a running total, so a level's step is the difference of two
        // neighbours. If the entries for levels 2 and 3 hold 2 and 8, a level 2 player with 5
        // experience shows 3/6 and a half-full bar. At the last level the index is capped, and the
        // final step stays on show.
        int next = Math.Min(player.MatchLevel + 1, Rules.PlayerLvlInfos.Length - 1);
        int reached = (int)Rules.PlayerLvlInfos[Math.Max(0, next - 1)].Exp;
        int needed = (int)Rules.PlayerLvlInfos[next].Exp - reached;
        Text_BtnPlayerLevel.Value = Localization.GetText("Battle_Level", player.MatchLevel);
        Text_Exp.Value = $"<color=#ffffff>{player.Exp - reached}</color>/{needed}";
        // The divisor is at least 1, so a step of no length can't divide by zero.
        ImageProgress_Exp.FreshValue((float)(player.Exp - reached) / Math.Max(1, needed));
        // The level is also the limit for pieces, so the count and its colour must be worked out
        // again.
        IsChessmanInfoChange = true;
    }

    private void FreshPieceCount(BattlePlayer player)
    {
        int count = player.OwnPieces.Count;
        int tooMany = count - player.MatchLevel;
        // Surplus pieces go to the free hand slots first, and what is left would be sold. With 8
        // pieces at level 6 and one free slot, tooMany is 2 and sold is 1. A value of 0 or less
        // means that the hand has room for all of them.
        int sold = tooMany - (Rules.MaxCardInHand - player.HandCards.Count);
        ScenePrefabsArea.Instance.ShowOverMaxCheess(tooMany > 0);
        Text_TooMany.SceneObject.SetActive(tooMany > 0);
        Text_TooMany.Value = Localization.GetText(sold > 0 ? "Battle_TooManyToKeep" : "Battle_TooMany", player.MatchLevel, sold);
        // The sign is -1, 0 or 1, which gives index 0, 1 or 2, so the array needs three colours.
        Text_ChessmanCount.Color = Color_ChessmanCountTip[1 + Math.Sign(tooMany)];
        Text_ChessmanCount.Value = $"{count}/{player.MatchLevel}";
    }

    // From what the match has booked and not from the forecast, which knows nothing of skipped frames.
    private void AnnounceIncome(BattlePlayer player)
    {
        // A missing round record or a source that paid nothing counts as 0.
        int Paid(MONEYSOURCE source) => (int)(player.CurRoundStat?.GainMoneyDict.GetValueOrDefault(source) ?? 0);

        GoldViewData[] parts =
        [
            new(GoldType.Base, Paid(MONEYSOURCE.ROUND_MONEY)),
            new(GoldType.Interest, Paid(MONEYSOURCE.INTEREST)),
            new(GoldType.Wins, Paid(MONEYSOURCE.STREAK_WIN)),
            new(GoldType.Loses, Paid(MONEYSOURCE.STREAK_FAIL)),
        ];
        int total = parts.Sum(part => part.Value);
        // Others' income appears in the banner only. The coins, and the gold held back for them,
        // are for a player who is controlled here and still in the match.
        bool isOwn = player is { IsCanPresenter: true, IsFinish: false };
        UITopTipWindow.Instance.ShowTopTipBox_Round(UITopTipWindow.TipWindow.Round, Text_MatchPlayerName.Value,
            Localization.GetText("Battle_Tips_6", _curRound), player.TiredHp, total, isOwn && total + player.TiredHp > parts[0].Value);
        if (isOwn)
        {
            UITopTipWindow.Instance.ShowGoldTip(isPlayAnim: true, parts);
            // The gold is already booked, so it is subtracted from the display until the coins
            // land; the delayed call then releases it.
            _flyingGold = total;
            Invoke(() => _flyingGold = 0, UITopTipGoldTip.SecondsToPurse);
        }
    }
}
