/*
 * Pins down how the book writes its figures and how wide it draws the tree's line, without a
 * running game.
 */
namespace Vexmoor.Client.Tests;

public sealed class BookFigureTests
{
    /// <summary>
    /// A million counts as one: 1,999,999 gives 199.9999%, rounds to 2.0 and is cut to 1.
    /// </summary>
    [Theory]
    [InlineData(150_000, "15%", "0.2", "0")]
    [InlineData(300_000, "30%", "0.3", "0")]
    [InlineData(650_000, "65%", "0.7", "0")]
    [InlineData(1_999_999, "199.9999%", "2.0", "1")]
    [InlineData(1_540_000_000, "154,000%", "1540.0", "1,540")]
    public void Numbers_are_written_without_the_noise_of_floats(long value, string percent, string seconds, string whole) =>
        Assert.Equal((percent, seconds, whole), (BookFigures.Percent(value), BookFigures.Seconds(value), BookFigures.Whole(value)));

    [Theory]
    [InlineData(250_000, 3, "25%")]
    [InlineData(0, 3, "3")]
    [InlineData(0, 0, "")]
    public void Harm_to_players_is_a_share_or_else_an_amount(long share, int amount, string shown) =>
        Assert.Equal(shown, BookFigures.PlayerDamage(share, amount));

    /// <summary>
    /// Three nodes take two steps of 140 + 84, plus 4, so 452. Eight would need 1572 and stop at
    /// 660, the room less one node.
    /// </summary>
    [Theory]
    [InlineData(1, 4)]
    [InlineData(3, 452)]
    [InlineData(8, 660)]
    public void A_line_of_the_tree_joins_its_nodes_within_the_room(int nodes, float width) =>
        Assert.Equal(width, UIEquipAnimCtrl.LineWidth(nodes, nodeWidth: 140, gap: 84, room: 800));
}
