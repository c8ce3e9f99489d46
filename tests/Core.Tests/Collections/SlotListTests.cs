/*
 * Checks a linked list whose elements also have a fixed slot number. Short scripts add, remove and
 * clear, and the slots are then read in walking order, so one string shows both which slot an
 * element got and where it stands. A second test covers removal during a walk.
 */
namespace Vexmoor.Core.Tests;

public class SlotListTests
{
    private readonly IndexableLinkList<Indexable> _list = new(3);

    // + appends, -n removes slot n, @n appends in slot n, ! and ? clear with and without relinking.
    [Theory]
    [InlineData("+ + + -1 +", "0 2 1")]
    [InlineData("+ + + -0 +", "1 2 3")]
    [InlineData("+ + + + + + + + + +", "0 1 2 3 4 5 6 7 8 9")]
    [InlineData("+ @20 @20 +", "0 20 1")]
    [InlineData("@5 +", "5 0")]
    [InlineData("@0 @1 -9", "0 1")]
    [InlineData("+ + + -1 ! + + +", "0 1 2")]
    [InlineData("+ + + -1 ? + + +", "0 2 1")]
    public void ElementsKeepTheirSlotsAndTheirOrder(string script, string expected)
    {
        foreach (string step in script.Split(' '))
        {
            // In "+ + + -1 +" the last element takes the freed slot 1 but stands at the end, hence
            // "0 2 1". A freed slot 0 is not taken by the next append. Adding to a used slot or
            // removing an empty one changes nothing. After "!" slots are given out from 0 upwards
            // again, while after "?" the older order of free slots remains.
            _ = step[0] switch
            {
                '+' => _list.Add(new()),
                '-' => _list.RemoveAt(int.Parse(step[1..])),
                '@' => _list.AddAtIndex(new(), int.Parse(step[1..])),
                _ => _list.Clear(step == "!"),
            };
        }

        List<int> slots = [];
        foreach (Indexable element in _list)
        {
            Assert.Same(element, _list[element.Index]);
            slots.Add(element.Index);
        }

        Assert.Equal(expected, string.Join(' ', slots));
    }

    [Fact]
    public void RemovalIsRefusedOnlyDuringAWalkEvenIfThatFails()
    {
        _list.Add(new());
        // The exception leaves in the middle of the walk, and the removal afterwards shows that
        // the list is unlocked again.
        Assert.Throws<TimeoutException>(() => _list.Foreach(element =>
        {
            Assert.False(_list.Remove(element));
            throw new TimeoutException();
        }));
        Assert.True(_list.Remove(_list.First));
    }
}
