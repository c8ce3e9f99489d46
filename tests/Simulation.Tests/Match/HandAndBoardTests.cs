/*
 * Checks how cards move between shop, hand and board, and when copies merge into a higher star. A
 * hand is written as eight characters, one per slot: FillHand turns such a string into cards and
 * Letter turns cards back, so expected layouts can be compared as text. Most tests place cards
 * directly, give one player command and then read hand, board, gold and depot. Each test case gets
 * its own match, in which players start at level 3.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public sealed class HandAndBoardTests : IDisposable
{
    private readonly TestMatch _match = new(rules: mode => mode.InitLevel = 3);

    private BattlePlayer Player => _match.First;

    public void Dispose() => _match.Dispose();

    /// <summary>
    /// In the first row slot 3 is taken and the nearest gap is slot 0, so a, b and c move left. In
    /// the second b and c move right into slot 3, and d, beyond the gap, stays. A free slot moves
    /// nobody. Slots out of range are clamped: 99 becomes 7 and -5 becomes 0.
    /// </summary>
    [Theory]
    [InlineData(".abcdefg", 3, "abc+defg")]
    [InlineData("abc..d..", 1, "a+bc.d..")]
    [InlineData("a.b.....", 1, "a+b.....")]
    [InlineData("a.....bc", 99, "a....bc+")]
    [InlineData("ab......", -5, "+ab.....")]
    public void ABoughtCardPushesOneRunOfNeighboursAside(string before, int slot, string after)
    {
        FillHand(before);
        InShop(Player, 125);

        Assert.Equal(CommandExecResult.Success, Player.ChessmanStoreToHand(Id(125), 0, slot));
        Assert.Equal(after, string.Concat(Enumerable.Range(0, 8).Select(i => Letter(Player.GetHandCardByPos(i)))));
        // The list itself must stay sorted by slot, not just the slots be right.
        Assert.Equal(Player.HandCards.OrderBy(card => card.PosX), Player.HandCards);
    }

    /// <summary>
    /// The last spare slot is not simply the highest free one. In the first row slots 4 and 5 are
    /// free behind b, and 4, next to b, is the answer. In the third row no card stands before the
    /// gap, so it is slot 4, next to the cards at the end.
    /// </summary>
    [Theory]
    [InlineData("a..b..cd", 1, 4)]
    [InlineData("abc.....", 3, 3)]
    [InlineData(".....abc", 0, 4)]
    [InlineData("........", 0, 0)]
    public void SpareSlotsAreFoundFromEitherEnd(string hand, int first, int last)
    {
        FillHand(hand);
        Assert.Equal((first, last), (Player.GetHeadSpareHandCardPos(), Player.GetLastSpareHandCardPos()));
    }

    [Fact]
    public void AFullHandTakesOnlyACardThatStarsUp()
    {
        // The hand holds two copies of a but one of b, so a bought b finds no room while a bought
        // a completes three.
        FillHand("abacdefg");
        InShop(Player, 102);
        Assert.Equal(CommandExecResult.TargetInvalid, Player.ChessmanStoreToHand(Id(102), 0, 7));

        InShop(Player, 101);
        Assert.Equal(CommandExecResult.Success, Player.ChessmanStoreToHand(Id(101), 0, 7));
        // Slot 7 was asked for, yet the result lands in slot 0, where the first copy lay. Eight
        // cards less two copies plus the result leave seven.
        Assert.Equal((Id(101, 2), 7, 4), (Player.GetHandCardByPos(0).Res.EntityResId, Player.HandCards.Count, Player.Gold));
    }

    [Fact]
    public void AStarUpThatTakesABoardCopyLandsOnItsCellAndShedsSurplusItems()
    {
        OnBoard(Player, 2, 1, Card(101, 1, C, C, C));
        InHand(Player, 0, Card(101, 1, A, A, B, B));
        InShop(Player, 101);

        Assert.Equal(CommandExecResult.Success, Player.ChessmanStoreToHand(Id(101), 0, 0));
        ChessmanCardData result = Assert.Single(Player.OwnPieces).Data;
        // The cell of the board copy wins over the hand slot asked for. AssembleSrcs still counts
        // the three copies inside the two-star card.
        Assert.Equal((Id(101, 2), 2, 1, 3), (result.Res.EntityResId, result.PosX, result.PosY, result.AssembleSrcs[0].Count));
        // Four items from the hand copy and three from the board copy make seven. The piece keeps
        // six, and the last C goes to the depot.
        Assert.Equal([A, A, B, B, C, C], Ids(result.EquipmentList));
        Assert.Equal([C], Ids(Player.EquipmentList));
        Assert.Empty(Player.HandCards);
    }

    [Fact]
    public void AThirdCopyFromTheHandMergesOnTheBoardByItself()
    {
        OnBoard(Player, 0, 0, Card(101));
        OnBoard(Player, 1, 0, Card(101));
        InHand(Player, 0, Card(101));

        // The target cell is already taken by a copy, but the three merge instead of trading
        // places.
        Assert.True(Player.ChessmanHandToBattle(0, 1, 0));
        Assert.Equal(Id(101, 2), Assert.Single(Player.OwnPieces).Data.Res.EntityResId);
        Assert.Equal([Id(101, 2)], Player.CurRoundStat.UpgradeChessList);
    }

    /// <summary>
    /// The wildcard is one-star here, so it completes two one-star cards. Beside two two-star cards
    /// it is merely moved, and all three cards remain.
    /// </summary>
    [Theory]
    [InlineData(1u, 1)]
    [InlineData(2u, 3)]
    public void AWildcardCountsAsACopyOfTheSameStar(uint star, int cardsLeft)
    {
        InHand(Player, 0, Card(101, star));
        InHand(Player, 1, Card(101, star));
        InHand(Player, 2, Card(Wildcard));

        Assert.True(Player.ChessmanHandToHand(2, 0));
        Assert.Equal(cardsLeft, Player.HandCards.Count);
    }

    [Fact]
    public void DuringAFightTheBoardIsLockedAndGivesNoCopies()
    {
        OnBoard(Player, 0, 0, Card(101));
        FillHand("aa");
        _match.RunTo(1, RoundPhase.Battle);

        // Two copies lie in the hand and one on the board. The board copy does not count during
        // the fight, so the same call succeeds only once preparation returns.
        Assert.False(Player.ChessmanHandAssembly(0));
        Assert.False(Player.ChessmanBattleToStore(0, 0));
        Assert.False(Player.ChessmanHandToBattle(0, 1, 1));
        _match.RunTo(2, RoundPhase.Prepare);
        Assert.True(Player.ChessmanHandAssembly(0));
    }

    [Theory]
    [InlineData("", 5, 1)]
    [InlineData("fghijklm", 7, 8)]
    public void TheLowestPieceOverTheLimitGoesToTheHandOrIsSold(string hand, int gold, int handCount)
    {
        FillHand(hand);
        ChessmanCardData[] pieces = [Card(107, 2), Card(115), Card(110), Card(101, 2)];
        Array.ForEach(pieces, piece => OnBoard(Player, Array.IndexOf(pieces, piece), 0, piece));
        // Level 3 allows three pieces, so one of the four is over. Stars weigh before the id: 110
        // is picked over 115, while the two-star 101 is spared despite its lower id.
        Assert.Same(pieces[2], Assert.Single(Player.OverLimitBattleChessmansList).Data);

        // The surplus piece is removed on entering BattleStart. With an empty hand it moves there
        // and gold stays 5; with a full hand it is sold and gold rises to 7.
        _match.RunTo(1, RoundPhase.BattleStart);
        Assert.Equal(pieces.Except([pieces[2]]), Player.OwnPieces.Select(piece => piece.Data));
        Assert.Equal((gold, handCount), (Player.Gold, Player.HandCards.Count));
    }

    [Fact]
    public void SwappedPiecesHoldEachOthersCells()
    {
        ChessmanCardData left = OnBoard(Player, 0, 0, Card(101));
        OnBoard(Player, 5, 3, Card(102));

        Assert.True(Player.ChessmanBattleToBattle(0, 0, 5, 3));
        Assert.Same(left, Player.GetBattleChessmanByPos(5, 3).Data);
        // The cards and the grid record positions separately, so the swap has to update both.
        Assert.Equal(Id(101), Player.BattleArea.GridMgr.GetGrid(5, 3).OccupyEntity.ResID);
        Assert.Equal(Id(102), Player.BattleArea.GridMgr.GetGrid(0, 0).OccupyEntity.ResID);
    }

    private static char Letter(ChessmanCardData card) => card?.Res.CardResId switch
    {
        null => '.',
        125 => '+',
        uint id => (char)('a' + id - 101),
    };

    /// <summary>
    /// Fills the slots named by letters and leaves dots empty: c at index 2 becomes card 103 in
    /// slot 2. Letter does the reverse, except that 125 reads as a plus sign.
    /// </summary>
    private void FillHand(string slots)
    {
        foreach ((int slot, char letter) in slots.Index().Where(entry => entry.Item != '.'))
        {
            InHand(Player, slot, Card((uint)(101 + letter - 'a')));
        }
    }
}
