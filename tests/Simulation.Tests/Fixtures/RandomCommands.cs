/*
 * Feeds a match with a random stream of player commands. Next weighs the kinds of command and
 * leaves most draws to Move, which names a card from the player's shop or possession, while Number
 * mixes in coordinates far out of range. The draws all come from the one Random passed in, so with
 * a seeded source an added or reordered draw changes the commands after it.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

/// <summary>Makes up commands, plausible and absurd, and gives rules under which many of them succeed.</summary>
public sealed class RandomCommands(Random random)
{
    private static readonly int[] Absurd = [-1, 8, 100, int.MinValue, int.MaxValue];
    private static readonly uint[] ItemIds = [0, 0, A, B, C, D, X, Y, 777];

    public static void Rules(VexmoorModeCfg mode)
    {
        // FullGame has to run first, so that the values set below win over its own.
        FullGame(mode);
        mode.HeroChessmanIds = [101, 102, 106, 107, Wildcard];
        mode.SpecialChessmanInfos = [];
        mode.PlayerCntToCardSetCnts = [new() { CardSetCnt = 8 }];
        mode.RoundAddGold = [30];
        mode.LoseHpRound = 10;
        mode.MaxBattleTimeSec = 8;
    }

    public static IEnumerable<ChessmanCardData> CardsOf(BattlePlayer player) =>
        [.. player.HandCards, .. player.MailboxCards, .. player.OwnPieces.Select(piece => piece.Data)];

    /// <summary>
    /// Of 400 numbers, 1 adds experience, 3 refresh the shop and 320 make a move. A 4 gives up only
    /// once in 60 times and otherwise falls through to picking up equipment.
    /// </summary>
    public FrameCommand Next(BattlePlayer player) => random.Next(400) switch
    {
        0 => new CommandAddPlayerExp(),
        < 4 => new CommandRefreshShop(),
        4 when random.Next(60) == 0 => new CommandGiveUp { IsAgree = random.Next(4) > 0 },
        < 20 => new CommandPickEquipment { DropEquipmentId = (uint)random.Next(80) },
        < 80 => new CommandEquipmentOperation
        {
            OptType = (CommandEquipmentOperation.OperationType)random.Next(-1, 7),
            PosX = Number(4),
            PosY = Number(2),
            SrcEquipId = Any(ItemIds),
            DestEquipId = Any(ItemIds),
        },
        _ => Move(player),
    };

    private CommandMoveChessman Move(BattlePlayer player)
    {
        // The 0 among the cards keeps the list from being empty, which Any could not index.
        var move = new CommandMoveChessman
        {
            MoveType = (CommandMoveChessman.EMoveType)random.Next(-1, 20),
            SrcCardEntId = Any<uint>([0, .. player.ShopCards.Concat(CardsOf(player)).Select(card => card.Res.EntityResId)]),
            CurX = Number(5),
            CurY = Number(2),
            TargetX = Number(5),
            TargetY = Number(2),
        };

        // A sale has to name the piece that lies there.
        ChessmanCardData? sold = move.MoveType switch
        {
            CommandMoveChessman.EMoveType.HandToStore => player.GetHandCardByPos(move.CurX),
            CommandMoveChessman.EMoveType.BattleToStore => player.GetBattleChessmanByPos(move.CurX, move.CurY)?.Data,
            _ => null,
        };
        // Where no piece lies at the drawn place, the random card stays.
        move.SrcCardEntId = sold?.Res.EntityResId ?? move.SrcCardEntId;
        return move;
    }

    private int Number(int below) => random.Next(12) == 0 ? Any(Absurd) : random.Next(below);

    private T Any<T>(T[] values) => values[random.Next(values.Length)];
}
