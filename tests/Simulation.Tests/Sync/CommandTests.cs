/*
 * Checks player commands on their way through the protobuf message and in what they do to a match.
 * ThroughTheWire turns a command into bytes and back, so both conversions and the serialisation
 * are covered. The tests with a TestMatch call Exec directly, without a clock, and look at both
 * the result and the player's state. They settle who may act for whom and that incomplete commands
 * do no harm.
 */
using System.Reflection;
using Google.Protobuf;

namespace Vexmoor.Simulation.Tests;

public class CommandTests : HostTest
{
    [Fact]
    public void EveryCommandComesThroughTheWireWithAllItsFields()
    {
        // Alloc gives null for numbers without a command, and OfType drops those. The range goes
        // past both ends on purpose, so a new command makes the list below fail until it is added.
        IFrameCommand[] commands =
            [.. Enumerable.Range(-1, 16).Select(type => FrameCommandHelper.Alloc((SEQTYPE)type)).OfType<IFrameCommand>()];
        Assert.Equal([0, 1, 2, 3, 4, 5, 6, 8, 9, 10, 11, 12], commands.Select(command => (int)command.SeqType));
        foreach (IFrameCommand sent in commands)
        {
            (sent.ClientSeqId, sent.PlayerControlID) = (5, 7);
            // Fields are found by reflection, so one that is added to a command but forgotten in
            // the conversion is noticed.
            System.Reflection.FieldInfo[] fields = [.. sent.GetType().GetFields().Where(field => !field.IsStatic)];
            foreach ((int index, FieldInfo field) in fields.Index())
            {
                // The index makes numbers differ between fields, so two swapped ones are caught,
                // and the extremes test sign and width. What falls through to the last case must
                // be an enum: Enum.ToObject throws for other types, so a new field type needs its
                // own case.
                field.SetValue(sent, field.GetValue(sent) switch
                {
                    int => -1 - index,
                    uint => uint.MaxValue - (uint)index,
                    bool flag => !flag,
                    Vector2d => Vec(-1.5, 2.25),
                    _ => Enum.ToObject(field.FieldType, 1),
                });
            }

            IFrameCommand received = ThroughTheWire(sent);
            // PlayerID is 3 because the receiver takes it from the senderId it is given.
            Assert.Equal((3u, 5u, 7u), (received.PlayerID, received.ClientSeqId, received.PlayerControlID));
            Assert.All(fields, field => Assert.Equal(field.GetValue(sent), field.GetValue(received)));
        }
    }

    /// <summary>
    /// Protobuf leaves out a false value, which empties the payload, but the payload itself must
    /// still be sent. The exact bytes are pinned, so a change of the message format shows here.
    /// </summary>
    [Theory]
    [InlineData(true, "080510031A0208015007")]
    [InlineData(false, "080510031A005007")]
    public void APayloadTravelsEvenWhenItIsEmpty(bool locked, string bytes) => Assert.Equal(
        bytes, Convert.ToHexString(
            FrameCommandHelper.ToSeqData(new CommandLockShop { Lock = locked, ClientSeqId = 5, PlayerControlID = 7 }).ToByteArray()));

    [Fact]
    public void AnAvatarsTargetIsCutToHundredths() =>
        Assert.Equal(
            Vec(-1.23, 2.5), ((CommandMoveChessPlayer)ThroughTheWire(new CommandMoveChessPlayer { Pos = Vec(-1.234567, 2.5) })).Pos);

    /// <summary>
    /// With teams, player 3 is the mate of player 1, and 2 is not; 99 does not exist. The mate may
    /// play while player 1 is off line, but may not give up for them. The local clock lets even
    /// player 2 do both.
    /// </summary>
    [Theory]
    [InlineData(typeof(NetworkFrameSynchr), 1, true, true, true)]
    [InlineData(typeof(NetworkFrameSynchr), 3, true, false, false)]
    [InlineData(typeof(NetworkFrameSynchr), 3, false, true, false)]
    [InlineData(typeof(NetworkFrameSynchr), 2, false, false, false)]
    [InlineData(typeof(NetworkFrameSynchr), 99, false, false, false)]
    [InlineData(typeof(LocalFrameSynchr), 2, true, true, true)]
    public void OverTheNetworkOnlyATeammateStandsInForAPlayerWhoIsOffLineAndNeverGivesUpForThem(
        Type clock, uint sender, bool isOnline, bool mayPlay, bool mayGiveUp)
    {
        using var match = new TestMatch(4, TestMatch.Teams, seats: info => info.FrameSynchrType = clock);
        match.First.IsOnline = isOnline;

        Assert.Equal(mayPlay, IsDone(new CommandLockShop { Lock = true }));
        Assert.Equal(mayGiveUp, IsDone(new CommandGiveUp()));
        // A refused command must also leave the player unchanged, not just report failure.
        Assert.Equal((mayPlay, mayGiveUp), (match.First.ShopLocked, match.First.IsAgreeGiveup));

        bool IsDone(PlayerCommand command)
        {
            (command.PlayerID, command.PlayerControlID) = (sender, match.First.ID);
            return command.Exec(match.Context) == CommandExecResult.Success;
        }
    }

    /// <summary>
    /// Unlocking the shop and marking the sender as online happen even though the purchase fails,
    /// so neither may be made to depend on the gold.
    /// </summary>
    [Fact]
    public void ARefreshShowsItsSenderPresentAndUnlocksEvenWithoutTheGold()
    {
        using var match = new TestMatch();
        (match.First.ShopLocked, match.First.Gold) = (true, 0);
        new CommandOffline { PlayerID = 1 }.Exec(match.Context);
        Assert.False(match.First.IsOnline);

        CommandExecResult result = new CommandRefreshShop { PlayerID = 1, PlayerControlID = 1 }.Exec(match.Context);
        Assert.Equal((CommandExecResult.ResInValid, false, true), (result, match.First.ShopLocked, match.First.IsOnline));
    }

    [Fact]
    public void OperationsWithoutTheirPayloadOrTheirPlayerHurtNobody()
    {
        using var match = new TestMatch();
        match.RunTo(1, RoundPhase.Prepare);
        // The message holds a type and a player but no payload. It is tried for players 0 and
        // uint.MaxValue as well as for the real player 1; a type without a command gives null and
        // is skipped.
        foreach (SEQTYPE type in Enum.GetValues<SEQTYPE>().Except([SEQTYPE.SEQTYPE_GAMETIME_MAX]))
        {
            foreach (uint player in new[] { 0u, 1u, uint.MaxValue })
            {
                FrameCommandHelper.FromSeqData(new SeqData { Type = type, PlayerID = player }, player)?.Exec(match.Context);
            }
        }

        // Reaching the next round shows that the match still runs after all of them.
        match.RunTo(2, RoundPhase.Prepare);
        Assert.Equal(100, match.First.Hp);
    }

    /// <summary>
    /// Goes through real bytes instead of handing over the message object, so values that protobuf
    /// drops or changes are seen.
    /// </summary>
    private static IFrameCommand ThroughTheWire(IFrameCommand command) =>
        FrameCommandHelper.FromSeqData(SeqData.Parser.ParseFrom(FrameCommandHelper.ToSeqData(command).ToByteArray()), senderId: 3);
}
