/*
 * Listens to one player's events from construction until Dispose and turns them into barrage lines
 * or camp chat. A player without a teammate is announced on finishing; in a team, drops are summed
 * per camp in a dictionary of UIBattlePlayerPanel, and whoever finishes last speaks for both. In
 * speed-up mode nothing is sent, but drops are still counted.
 */
namespace Vexmoor.Client;

/// <summary>
/// Tells everybody through the barrage when one player's piece gains a star, and when that player is out; and tells their camp when
/// they lend a piece or lose the connection.
/// </summary>
internal sealed class PlayerNotices : IDisposable
{
    private readonly BattlePlayer _player;
    /// <summary>
    /// The latest answer to giving up. OnPlayerFinish picks its words by it, so the answer must
    /// arrive before the finish to have an effect.
    /// </summary>
    private bool _isGiveUp;

    public PlayerNotices(BattlePlayer player)
    {
        _player = player;
        player.AssemblyCardCallback += OnSendCardAssemble;
        player.GiveupCallback += OnPlayerGiveup;
        player.PlayerFinishDropEquipCallback += OnPlayerFinish;
        player.PlayerIsOnlineCallback += OnPlayerIsOnLine;
        player.AddShareChessmanCallback += OnPlayerShareChessman;
    }

    /// <summary>
    /// Mirrors the constructor: a handler added there must be removed here, or the player would
    /// keep this object alive and go on sending notices through it.
    /// </summary>
    public void Dispose()
    {
        _player.AssemblyCardCallback -= OnSendCardAssemble;
        _player.GiveupCallback -= OnPlayerGiveup;
        _player.PlayerFinishDropEquipCallback -= OnPlayerFinish;
        _player.PlayerIsOnlineCallback -= OnPlayerIsOnLine;
        _player.AddShareChessmanCallback -= OnPlayerShareChessman;
    }

    private static string TextFontSize(string content, int size, string color) => $"<color=#{color}><size={size}>{content}</size></color>";

    private static void OnSendCardAssemble(BattlePlayer player, ChessmanCardData? card, List<ChessmanCardData> consumed)
    {
        if (card == null || BattleStuff.IsSpeedUpMode)
        {
            return;
        }

        UIBattleInfoPanel info = UIBattleInfoPanel.Instance;
        // The highest level gets larger text, another colour and its own star picture. The picture
        // is repeated once per level, so a piece of level 2 sends two.
        bool isTop = card.Res.CardLvl == ChessmanCardResManager.HighestStar;
        int size = isTop ? 28 : 24;
        UIBarragePanel.Instance.SendText(
            TextFontSize(UIBattleHelper.NameOf(player), size, player == BattleStuff.HostPlayer ? "5EB026" : "FFFFFF"),
            info.Sprite_Barrage_Dir,
            TextFontSize(card.Res.Name, size, isTop ? "E0B977" : "FFFFFF"),
            Enumerable.Repeat(isTop ? info.Sprite_Barrage_Star : info.Sprite_Barrage_StarWhite, (int)card.Res.CardLvl).ToArray());
    }

    private static void OnPlayerIsOnLine(BattlePlayer player, bool isOnline)
    {
        // Only the loss of the local player's teammate is told, and only while that teammate is
        // still in the match; coming back is silent.
        if (!isOnline && !player.IsFinish && player.Teammate == BattleStuff.HostPlayer && BattleRunState.IsInstanceActive)
        {
            TellCamp(player, [new(CampMsgType.Text, Localization.GetText("UIBattle_TeamPvp_01"))]);
        }
    }

    private static void OnPlayerShareChessman(BattlePlayer player, ChessmanCardData card) =>
        TellCamp(player, CampText.AboutPiece(Localization.GetText("UIBattle_TeamPvp_05"), card.Res));

    private static void TellCamp(BattlePlayer player, List<BattleChatCampInfo> parts)
    {
        if (!BattleStuff.IsSpeedUpMode)
        {
            BattleState.Instance.ReqPvPCampChat(player.ID, parts, isInitiativeRequest: false);
        }
    }

    private void OnPlayerGiveup(BattlePlayer player, bool isAgree) => _isGiveUp = isAgree;

    private void OnPlayerFinish(int equipCount)
    {
        string name = UIBattleHelper.NameOf(_player);
        if (_player.Teammate is not { } teammate)
        {
            // The text depends on giving up and on whether anything dropped: giving up with 3
            // items uses Battle_Finish_6 with the count, with none Battle_Finish_7 without it.
            Send((_isGiveUp, equipCount > 0) switch
            {
                (false, true) => Localization.GetText("Battle_Finish_4", name, equipCount),
                (false, false) => Localization.GetText("Battle_Finish_5", name),
                (true, true) => Localization.GetText("Battle_Finish_6", name, equipCount),
                (true, false) => Localization.GetText("Battle_Finish_7", name),
            });
            return;
        }

        Dictionary<uint, int> drops = UIBattlePlayerPanel.Instance.CampEquipDropDict;
        // A missing entry counts as 0, so drops of 2 and then 3 make 5. The sum is stored before
        // the teammate is checked, or the drops of the first to finish would be lost.
        drops[_player.CampId] = drops.GetValueOrDefault(_player.CampId) + equipCount;
        if (!teammate.IsFinish)
        {
            return;
        }

        // Reads the camp's total and removes it in one step, so a later sum starts from 0 again.
        drops.Remove(_player.CampId, out int total);
        string other = UIBattleHelper.NameOf(teammate);
        // Here only the last to finish decides between the wordings for giving up, and that player
        // is named first.
        Send((_isGiveUp, total > 0) switch
        {
            (false, true) => Localization.GetText("Battle_Finish_Team_4", name, other, total),
            (false, false) => Localization.GetText("Battle_Finish_Team_5", name, other),
            (true, true) => Localization.GetText("Battle_Finish_Team_6", name, other, total),
            (true, false) => Localization.GetText("Battle_Finish_Team_7", name, other),
        });
    }

    private static void Send(string line)
    {
        if (!BattleStuff.IsSpeedUpMode)
        {
            UIBarragePanel.Instance.SendText(line);
        }
    }
}
