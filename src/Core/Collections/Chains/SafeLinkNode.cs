namespace Vexmoor.Core;

/// <summary>A node of a chain whose removals only set a flag, so that it may be changed while it is walked.</summary>
public sealed class SafeLinkNode<T> : SingleLinkNode<SafeLinkNode<T>> where T : class
{
    public bool Removed;
    public T Data = null!;

    public static SafeLinkNode<T> AddNode(ref SafeLinkNode<T>? list, T data)
    {
        SafeLinkNode<T> node = ObjectPool<SafeLinkNode<T>>.DefaultAlloc();
        node.Data = data;
        node.Removed = false;
        node.AddToListS(ref list);
        return node;
    }

    /// <summary>Flags the newest live node that holds this very object.</summary>
    public static void RemoveNode(ref SafeLinkNode<T>? list, T data)
    {
        SafeLinkNode<T>? node = list;
        while (node is not null && (node.Removed || node.Data != data))
        {
            node = node.Next;
        }

        node?.Removed = true;
    }

    /// <summary>Unlinks the flagged nodes; call it when no walk is running.</summary>
    public static void ProcessDelayRemove(ref SafeLinkNode<T>? list)
    {
        ref SafeLinkNode<T>? link = ref list;
        while (link is { } node)
        {
            if (!node.Removed)
            {
                link = ref node.Next;
                continue;
            }

            link = node.Next;
            node.Data = null!;
            node.RecycleToObjectPool();
        }
    }
}
