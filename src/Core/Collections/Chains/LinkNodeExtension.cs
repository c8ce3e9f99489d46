namespace Vexmoor.Core;

/// <summary>Operations on chains whose owner keeps only the head. Nodes are added at the head, so walks meet the newest first.</summary>
public static class LinkNodeExtension
{
    public static void LinkAfter<T>(this T? node, T? anchor) where T : LinkNode<T>
    {
        if (node is not null && anchor is not null)
        {
            LinkBetween(node, anchor, anchor.Next);
        }
    }

    public static void LinkBefore<T>(this T? node, T? anchor) where T : LinkNode<T>
    {
        if (node is not null && anchor is not null)
        {
            LinkBetween(node, anchor.Prev, anchor);
        }
    }

    /// <summary>Returns the node that followed, as do all removals.</summary>
    public static T? UnlinkSelf<T>(this T? node) where T : LinkNode<T>
    {
        if (node is null)
        {
            return null;
        }

        T? next = node.Next;
        node.Prev?.Next = next;
        next?.Prev = node.Prev;
        node.Prev = null;
        node.Next = null;
        return next;
    }

    public static T? UnlinkSelfAndRecycle<T>(this T? node, ObjectPool<T>? pool = null) where T : LinkNode<T>, new()
    {
        T? next = node.UnlinkSelf();
        node.RecycleToObjectPool(pool);
        return next;
    }

    public static void UnlinkList<T>(this T? node) where T : LinkNode<T>
    {
        while (node is not null)
        {
            node = node.UnlinkSelf();
        }
    }

    public static void UnlinkAndRecycleList<T>(this T? node, ObjectPool<T>? pool = null) where T : LinkNode<T>, new()
    {
        while (node is not null)
        {
            node = node.UnlinkSelfAndRecycle(pool);
        }
    }

    /// <summary>The node must be unlinked.</summary>
    public static void AddToList<T>(this T node, ref T? head) where T : LinkNode<T>
    {
        node.LinkBefore(head);
        head = node;
    }

    public static T? RemoveFromList<T>(this T node, ref T? head) where T : LinkNode<T>
    {
        if (node == head)
        {
            head = node?.Next;
        }

        return node.UnlinkSelf();
    }

    public static T? RemoveFromListAndRecycle<T>(this T node, ref T? head, ObjectPool<T>? pool = null) where T : LinkNode<T>, new()
    {
        T? next = node.RemoveFromList(ref head);
        node.RecycleToObjectPool(pool);
        return next;
    }

    /// <summary>Reads each link after the call, so an action that unlinks its node ends the walk.</summary>
    public static void ForEach<T>(this T? node, Action<T> action) where T : LinkNode<T>
    {
        for (; node is not null; node = node.Next)
        {
            action(node);
        }
    }

    public static T? FindFirst<T>(this T? node, Func<T, bool> pred) where T : LinkNode<T>
    {
        while (node is not null && !pred(node))
        {
            node = node.Next;
        }

        return node;
    }

    public static void LinkAfterS<T>(this T node, T? anchor) where T : SingleLinkNode<T>
    {
        if (anchor is not null)
        {
            node.AddToListS(ref anchor.Next);
        }
    }

    public static void AddToListS<T>(this T node, ref T? head) where T : SingleLinkNode<T>
    {
        node.Next = head;
        head = node;
    }

    /// <summary>The node must be in the chain. It keeps its own link.</summary>
    public static T? RemoveFromListS<T>(this T node, ref T? head) where T : SingleLinkNode<T>
    {
        ref T? link = ref head;
        while (link != node)
        {
            link = ref link!.Next;
        }

        return link = node.Next;
    }

    public static void ForEachS<T>(this T? node, Action<T> action) where T : SingleLinkNode<T>
    {
        for (; node is not null; node = node.Next)
        {
            action(node);
        }
    }

    public static T? FindFirstS<T>(this T? node, Func<T, bool> pred) where T : SingleLinkNode<T>
    {
        while (node is not null && !pred(node))
        {
            node = node.Next;
        }

        return node;
    }

    private static void LinkBetween<T>(T node, T? prev, T? next) where T : LinkNode<T>
    {
        node.Prev = prev;
        node.Next = next;
        prev?.Next = node;
        next?.Prev = node;
    }
}
