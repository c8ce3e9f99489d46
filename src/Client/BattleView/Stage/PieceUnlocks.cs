namespace Vexmoor.Client;

/// <summary>Enters the star-ups of the local player in the picture book, in the server's regular modes.</summary>
internal sealed class PieceUnlocks : IHostPlayerMonitor
{
    public void OnInitHostPlayer(BattlePlayer player) => player.AssemblyCardCallback += OnStarUp;

    public void OnUninitHostPlayer(BattlePlayer player) => player.AssemblyCardCallback -= OnStarUp;

    private static void OnStarUp(BattlePlayer player, ChessmanCardData card, List<ChessmanCardData> consumed)
    {
        if (BattleStuff.BattleContext is { IsNetworkMatch: true }
            && BattleStuff.BattleCreateInfo?.PvpMode is PVPMODE.VEXMOOR or PVPMODE.VEXMOOR_RANK or PVPMODE.NEW_PLAYER)
        {
            SelfPlayerInfo.Instance.ChessUnlockInfo.ReqChessCombine(card.Res.CardResId, card.Res.CardLvl);
        }
    }
}
