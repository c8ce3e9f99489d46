namespace Vexmoor.Server;

/// <summary>The highest star that a player has reached with each piece, for the picture book.</summary>
internal sealed class PieceUnlocks(Tables tables)
{
    [Handles(CSMsgID.REQ_CHESS_COMBINE)]
    private CSRspChessCombine Unlock(Player player, CSReqChessCombine request)
    {
        Unlocks unlocks = player.Get<Unlocks>();
        Refuse.Unless(unlocks.HasPlayed);
        Refuse.Unless(tables.Get<ChessInfo>().Datas.Any(piece => piece.ChessId == request.ChessId && piece.Star == request.Star));
        unlocks.Stars[request.ChessId] = Math.Max(request.Star, unlocks.Stars.GetValueOrDefault(request.ChessId));
        return new();
    }

    [Hears]
    private void NoteMatch(Player player, MatchFound found) =>
        player.Get<Unlocks>().HasPlayed |= found.Match.Mode is PVPMODE.VEXMOOR or PVPMODE.VEXMOOR_RANK or PVPMODE.NEW_PLAYER;

    [Hears]
    private void Tell(Player player, LoggingIn login) => login.Answer.Chess.Add(player.Get<Unlocks>().Stars);

    [Stored("piece-unlocks")]
    private sealed class Unlocks
    {
        /// <summary>In a mode whose star-ups count.</summary>
        public bool HasPlayed { get; set; }

        /// <summary>By card id.</summary>
        public Dictionary<uint, uint> Stars { get; } = [];
    }
}
