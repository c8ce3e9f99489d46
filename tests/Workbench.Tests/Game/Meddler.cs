/*
 * Next picks a player and a kind of command, then fills it with ids and positions of cards and
 * items that exist at that moment. Mostly swaps some of those numbers for absurd ones. All choices
 * come from one seeded Random, so adding or reordering a draw changes every command after it.
 */
using static Vexmoor.Simulation.CommandEquipmentOperation;
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Workbench.Tests;

/// <summary>
/// Makes up a player's commands: mostly about cards and items that are there, at any moment, now and then with absurd numbers.
/// </summary>
public sealed class Meddler(int seed)
{
    private static readonly int[] Absurd = [-1, 4, 8, 100, int.MinValue, int.MaxValue];
    private static readonly EMoveType[] FromShop = [EMoveType.StoreToHand, EMoveType.StoreToBattle, EMoveType.ShopToShare];
    private static readonly EMoveType[] Sales = [EMoveType.HandToStore, EMoveType.BattleToStore];

    private readonly Random _random = new(seed);

    public FrameCommand Next(List<BattlePlayer> players)
    {
        BattlePlayer player = Any(players)!;
        // The arms are tried in order. A 0 that fails its guard falls through to the refresh, so
        // giving up comes once in 8000 draws.
        FrameCommand command = _random.Next(200) switch
        {
            0 when _random.Next(40) == 0 => new CommandGiveUp { IsAgree = _random.Next(8) > 0 },
            1 => new CommandRoundReady(),
            2 => new CommandLockShop { Lock = _random.Next(2) == 0 },
            3 => new CommandAddPlayerExp(),
            < 10 => new CommandRefreshShop(),
            < 14 => new CommandPickEquipment { DropEquipmentId = Any(player.BattleArea.GroundEquipments)?.DropId ?? 0 },
            < 50 => Equip(player),
            < 100 => Move(Any(FromShop), Any(player.ShopCards), player),
            _ => MoveOwnCard(player),
        };
        command.PlayerID = command.PlayerControlID = player.ID;
        return command;
    }

    private CommandMoveChessman MoveOwnCard(BattlePlayer player)
    {
        var type = (EMoveType)_random.Next(-1, 20);
        // Two of three sales become assemblies, so that players keep enough cards to merge.
        return Move(Sales.Contains(type) && _random.Next(3) > 0 ? EMoveType.HandAssembly : type, AnyCard(player), player);
    }

    private CommandMoveChessman Move(EMoveType type, ChessmanCardData? card, BattlePlayer player)
    {
        // Half the time the target is another card's place. Otherwise it is a random cell, with
        // the first two columns favoured. A missing card gives id and position 0.
        ChessmanCardData? target = _random.Next(2) == 0 ? AnyCard(player) : null;
        return new CommandMoveChessman
        {
            MoveType = type,
            SrcCardEntId = card?.Res.EntityResId ?? 0,
            CurX = Mostly(card?.PosX ?? 0),
            CurY = Mostly(card?.PosY ?? 0),
            TargetX = Mostly(target?.PosX ?? _random.Next(_random.Next(2) == 0 ? 2 : 8)),
            TargetY = Mostly(target?.PosY ?? _random.Next(4)),
        };
    }

    private CommandEquipmentOperation Equip(BattlePlayer player)
    {
        ChessmanCardData? card = AnyCard(player);
        EquipmentData? item = Any(player.EquipmentList);
        // Draws anew at each call, and gives 0 without an item or a result. The target list holds
        // it twice, so half the draws name a result.
        uint AnyResult() => Any(item?.DestEquipments ?? [])?.ResId ?? 0;
        return new CommandEquipmentOperation
        {
            OptType = (OperationType)_random.Next(-1, 7),
            PosX = Mostly(card?.PosX ?? 0),
            PosY = Mostly(card?.PosY ?? 0),
            SrcEquipId = (uint)Mostly((int)Any<uint>([0, item?.ResId ?? 0, AnyResult()])),
            DestEquipId = (uint)Mostly((int)Any<uint>([0, item?.ResId ?? 0, AnyResult(), AnyResult()])),
        };
    }

    /// <summary>
    /// Takes all the pieces on the board, including those mirrored from a teammate.
    /// </summary>
    private ChessmanCardData? AnyCard(BattlePlayer player) =>
        Any([.. player.HandCards, .. player.MailboxCards, .. player.BattleCardsData.Chessmans.Select(piece => piece.Data)]);

    /// <summary>
    /// One value in twenty is replaced.
    /// </summary>
    private int Mostly(int value) => _random.Next(20) == 0 ? Any(Absurd) : value;

    /// <summary>
    /// An empty list gives null or 0 instead of throwing, and callers turn that into id 0.
    /// </summary>
    private T? Any<T>(IReadOnlyList<T> values) => values.Count == 0 ? default : values[_random.Next(values.Count)];
}
