/*
 * Checks three kinds of linked lists: bare chains held by a head reference, a list that locks
 * itself during a walk, and one that only flags nodes until they are swept. Each test walks its
 * list and compares the order of the letters.
 */
namespace Vexmoor.Core.Tests;

public class ChainTests
{
    private readonly LinkData<char>[] _nodes = [.. "abcd".Select(letter => new LinkData<char> { Data = letter })];

    [Fact]
    public void AChainStartsWithItsNewestNode()
    {
        LinkData<char>? head = null;
        // Each node goes in front of the head, so the chain reads d, c, b, a. Removing a node
        // returns the one behind it: c for d, and a for b.
        Array.ForEach(_nodes, node => node.AddToList(ref head));
        Assert.Same(_nodes[2], _nodes[3].RemoveFromList(ref head));
        Assert.Same(_nodes[0], _nodes[1].RemoveFromList(ref head));

        string seen = "";
        head.ForEach(node => seen += node.Data);
        Assert.Equal("ca", seen);
        Assert.Same(head, _nodes[0].Prev);
    }

    [Fact]
    public void AListRefusesRemovalOnlyWhileAWalkRuns()
    {
        var list = new LinkList<LinkData<char>>();
        Array.ForEach(_nodes, node => list.Add(node));
        list.Foreach(node => Assert.False(list.Remove(node)));
        // A walk that ends with an exception must release the list too, or the removal below would
        // be refused.
        Assert.Throws<InvalidOperationException>(() => list.InvForeach(_ => throw new InvalidOperationException()));

        Assert.True(list.RemoveWhere(node => node.Data is 'a' or 'd'));
        // After the removal b and c are left, and the new node goes before the given one.
        list.Insert(_nodes[3], list.First);
        string seen = "";
        foreach (LinkData<char> node in list)
        {
            seen += node.Data;
        }

        Assert.Equal(("dbc", 'c'), (seen, list.Last?.Data));
    }

    [Fact]
    public void FlaggedNodesStayLinkedUntilTheyAreSwept()
    {
        var list = new SafeLinkList<string>();
        Array.ForEach(["a", "b", "c", "a"], text => list.Add(text));
        list.Remove("a");
        list.Remove("b");
        // The walk starts with the newest node and still visits the flagged ones. Remove flags the
        // newest "a", so the sweep leaves c and the oldest "a".
        Assert.Equal("acba", Walk(list));
        list.ProcessDelayRemove();
        Assert.Equal("ca", Walk(list));
    }

    private static string Walk(SafeLinkList<string> list)
    {
        string seen = "";
        list.Nodes.ForEachS(node => seen += node.Data);
        return seen;
    }
}
