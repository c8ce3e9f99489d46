/*
 * Checks how items are composed, taken apart, loaded and handed on. The cases rest on a small
 * recipe tree: A and B make X, X and C make Y, and D makes nothing. Some tests act through the
 * first player, others ask the shared EquipmentResManager or an EquipmentBag directly. xUnit
 * builds a new instance for each test case, so _match is fresh each time and Dispose ends it.
 */
using static Vexmoor.Simulation.Tests.TestMatch;

namespace Vexmoor.Simulation.Tests;

public sealed class EquipmentTests : IDisposable
{
    private readonly TestMatch _match = new(players: 3,
        rules: mode => (mode.ChessmanMaxEquipmentCnt, mode.InheritEquipProb) = (3, FixedMath.One));

    private static EquipmentResManager Recipes => EquipmentResManager.Instance;

    public void Dispose() => _match.Dispose();

    /// <summary>
    /// In the first row the worn C joins the depot's X to make Y, and the worn A stays. In the
    /// fourth a full piece can still compose because its A is used up: three items less one plus X
    /// is three. In the last row X would come from the depot alone and be a fourth item, so nothing
    /// changes.
    /// </summary>
    [Theory]
    [InlineData(new[] { A, C }, new[] { B, X }, Y, new[] { Y, A }, new[] { B })]
    [InlineData(new[] { A, B, C }, new[] { X }, Y, new[] { Y }, new[] { X })]
    [InlineData(new[] { C, B, A }, new uint[0], Y, new[] { Y }, new uint[0])]
    [InlineData(new[] { D, D, A }, new[] { B }, X, new[] { X, D, D }, new uint[0])]
    [InlineData(new[] { A, C }, new[] { D }, Y, new[] { A, C }, new[] { D })]
    [InlineData(new[] { D, D, D }, new[] { B, A }, X, new[] { D, D, D }, new[] { B, A })]
    public void ComposingOnAPieceUsesItsOwnItemsFirstAndKeepsItsLimit(
        uint[] worn, uint[] depot, uint dest, uint[] wornAfter, uint[] depotAfter)
    {
        ChessmanCardData card = InHand(_match.First, 0, Card(101, 1, worn));
        _match.First.SetEquips([.. depot]);

        // Success is read off the expected items: the call must return true exactly when the
        // wanted item ends up on the piece.
        Assert.Equal(wornAfter.Contains(dest), _match.First.ComposeEquipmentToHandChessman(0, dest, 0));
        Assert.Equal(wornAfter, Ids(card.EquipmentList));
        Assert.Equal(depotAfter, Ids(_match.First.EquipmentList));
    }

    [Fact]
    public void TheQueriesWalkTheRecipes()
    {
        List<EquipmentData> ends = [];
        List<EquipmentData> all = [];
        Recipes.GetCanComposeEquipmentsList(Items(A, B, C), ends, includeMidCompose: false);
        Recipes.GetCanComposeEquipmentsList(Items(A, B, C), all, includeMidCompose: true);

        Assert.Equal([Y], Ids(ends));
        Assert.Equal([Y, X], Ids(all));
        // A and B could make X, but the answer is false because D has no part in it.
        Assert.False(Recipes.GetCanComposeEquipmentsList(Items(D), Items(A, B), all));
        Assert.Equal(Y, Recipes.GetBestComposeEquipment(Items(A, B, C)).ResId);
        Assert.True(Recipes.CheckCanComposeEquipment(Items(C), Items(X), Items(Y)[0]));
        Assert.False(Recipes.CheckCanComposeEquipment(Items(D), Items(X, C), Items(Y)[0]));
        // Y comes apart down to base items, C first and then the B and A of X; the loose A
        // follows.
        Assert.Equal([C, B, A, A], Ids(Recipes.GetOrginEquipSrcList(Items(Y, A))));
    }

    [Theory]
    [InlineData(1, new[] { Y, X, C })]
    [InlineData(2, new[] { X, X, C, C })]
    [InlineData(3, new[] { Y, Y })]
    public void TakingApartGivesTheDirectSourcesOfItemsThatAreThere(int count, uint[] after)
    {
        List<EquipmentData> items = Items(Y, Y);
        var bag = new EquipmentBag();
        bag.Add(items);

        // One level comes apart, so Y gives X and C, not A, B and C. Asking for three when two are
        // there changes nothing.
        bag.DecomposeEquipDirectly(items[0], count);
        // CopyTo replaces what the list held; otherwise the old Y, Y would still lead the result.
        bag.CopyTo(items);
        Assert.Equal(after, Ids(items));
    }

    [Fact]
    public void CirclesAndMisorderedRecipesAreReportedWhenLoaded()
    {
        _match.Context.Stop();
        BattleMetas.Use(new BattleMetas { EquipmentList = [Item(A, 1), Item(B, 1), Item(X, 5, A, B, Y), Item(Y, 9, A, X)] });

        // X needs Y and Y needs X, so the link from Y to X is dropped and A is left as the single
        // source.
        Assert.Equal([A], Ids(Items(Y)[0].SrcEquipemnts.Select(source => source.Data)));
        Assert.Contains(_match.Log.Entries, entry => entry.Text.Contains("circle"));
        Assert.Contains(_match.Log.Entries, entry => entry.Text.Contains("too few"));
    }

    [Fact]
    public void AFallenPlayersPartsWaitOnTheOthersGround()
    {
        InHand(_match.First, 0, Card(101, 1, Y));
        _match.First.SetEquips([D]);
        _match.First.DoGiveUp(true);
        _match.RunTo(2, RoundPhase.Prepare);

        BattlePlayer[] heirs = [.. _match.Players.Skip(1)];
        foreach (BattlePlayer heir in heirs)
        {
            Assert.Empty(heir.EquipmentList);
            // Picking alters the ground list, so the loop runs over a copy. A drop can be picked
            // once; the second try returns false.
            Assert.All(heir.BattleArea.GroundEquipments.ToArray(),
                item => Assert.True(heir.PickEquipment(item.DropId) && !heir.PickEquipment(item.DropId)));
        }

        // The worn Y arrives as A, B and C, and D comes from the depot: nothing is lost or doubled
        // between the two heirs.
        Assert.Equal([A, B, C, D], Ids(heirs.SelectMany(heir => heir.EquipmentList)).Order());
    }
}
