/*
 * Plays all sides of a match by itself. Each update moves a private clock on and counts down one
 * pause per player; when a pause ends, Choose picks a command by the state of that player's board,
 * and SendCommand stamps it with the private time. Pauses and choices draw from one generator that
 * Start seeds anew, so adding, removing or reordering a draw changes everything random after it.
 */
using static Vexmoor.Simulation.CommandMoveChessman;

namespace Vexmoor.Simulation;

/// <summary>Drives a match with random commands for every player, the same ones in every run.</summary>
public sealed class TesterFrameSynchr : BaseFrameSynchr
{
    private const int StepMs = 17;
    private const int MinPauseMs = 300;
    private const int MaxPauseMs = 1000;
    private const ulong Seed = 100;

    private readonly FastRandom _random = new();
    /// <summary>
    /// Holds the time left for the player at the same index of PlayerList, so that list must keep
    /// its order and length during a match.
    /// </summary>
    private readonly List<long> _pausesMs = [];
    private int _timeMs;

    public override void Start()
    {
        _random.InitSeed(Seed);
        _pausesMs.Clear();
        _timeMs = 0;
        base.Start();
    }

    public override void SendCommand(IFrameCommand command) => AddTimeStamp(_timeMs, command);

    public override void Update()
    {
        // A fixed step instead of measured time keeps runs alike. The cast cuts fractions: a time
        // scale of 0.5 gives 8 ms, not 8.5.
        int step = (int)(BattleServices.Clock.TimeScale * StepMs);
        _timeMs += step;
        List<BattlePlayer> players = Context.PlayerMgr.PlayerList;
        // The first update only draws the pauses and sends a stamp without a command.
        if (_pausesMs.Count == 0)
        {
            _pausesMs.AddRange(players.Select(_ => DrawPause()));
            SendCommand(null);
            return;
        }

        for (int i = 0; i < players.Count; i++)
        {
            // With a step of 17, a pause of 300 leaves 11 after 17 updates and ends in the 18th,
            // at -6. The overshoot is not carried into the next pause.
            if ((_pausesMs[i] -= step) > 0)
            {
                continue;
            }

            _pausesMs[i] = DrawPause();
            FrameCommand command = Choose(players[i]);
            // With no command the right side is not evaluated either, so nothing is dereferenced,
            // and the null goes out as a plain stamp.
            command?.PlayerID = command.PlayerControlID = players[i].ID;
            SendCommand(command);
        }
    }

    private static CommandLockShop ToggleLock(BattlePlayer player) => new() { Lock = !player.ShopLocked };

    private static CommandMoveChessman Move(EMoveType type, ChessmanCardData card = null, int toX = 0, int toY = 0) =>
        new() { MoveType = type, SrcCardEntId = card?.Res.EntityResId ?? 0, TargetX = toX, TargetY = toY };

    private long DrawPause() => _random.NextLong(MinPauseMs, MaxPauseMs);

    /// <summary>
    /// A player without a board has no state and lands in the last case, toggling the lock.
    /// </summary>
    private FrameCommand? Choose(BattlePlayer player) => player.BattleArea?.State switch
    {
        BattleAreaState.Prepare => ChooseMove(player),
        BattleAreaState.Fighting => _random.NextInt(0, 15) switch
        {
            0 => ToggleLock(player),
            1 => new CommandRefreshShop(),
            2 => null,
            3 => ChooseEquip(player),
            _ => player.BattleArea.GroundEquipments is [var item, ..] ? new CommandPickEquipment { DropEquipmentId = item.DropId } : null,
        },
        _ => ToggleLock(player),
    };

    private CommandMoveChessman? ChooseMove(BattlePlayer player)
    {
        List<ChessmanBattleData> board = player.BattleCardsData.Chessmans;
        bool hasHand = player.HandCards.Count > 0;
        // With board and hand both empty it buys without drawing a number. Otherwise a draw of 75
        // buys with 1 gold, but goes on to the moves below with none.
        if ((board.Count == 0 && !hasHand) || (_random.NextInt(0, 100) >= 70 && player[BattlePlayerAttrType.Gold].Value >= 1))
        {
            return Move(EMoveType.StoreToHand, player.ShopCards.FirstOrDefault());
        }

        if (board.Count >= player[BattlePlayerAttrType.Level].Value)
        {
            return hasHand ? Move(EMoveType.None) : Move(EMoveType.BattleToBattle, toX: 1, toY: 1);
        }

        if (!hasHand)
        {
            // The board can't be empty here, because an empty board with an empty hand has already
            // returned above.
            return _random.NextInt(0, 2) != 0 ? Move(EMoveType.HandToHand, toX: 1) : Move(EMoveType.BattleToHand, board[0].Data);
        }

        ComGrid cell = player.BattleArea.GridMgr.FindNearestEmptyGrid(0, 0);
        return cell == null ? null : Move(EMoveType.HandToBattle, player.HandCards[0], cell.X, cell.Y);
    }

    private CommandEquipmentOperation? ChooseEquip(BattlePlayer player)
    {
        // Cards in hand come before those on the board, and the first with room for another item
        // is taken.
        ChessmanCardData card = player.HandCards.Concat(player.BattleCardsData.Chessmans.Select(piece => piece.Data))
            .FirstOrDefault(held => held.EquipmentList.Count < Context.ModeCfgBase.ChessmanMaxEquipmentCnt);
        if (card == null || player.EquipmentList.Count == 0)
        {
            return null;
        }

        return new CommandEquipmentOperation
        {
            OptType = card.State == ChessmanCardState.OnHand
                ? CommandEquipmentOperation.OperationType.DepotToHand
                : CommandEquipmentOperation.OperationType.DepotToBattle,
            SrcEquipId = player.EquipmentList[0].Res.ResId,
            PosX = card.PosX,
            PosY = card.PosY,
        };
    }
}
