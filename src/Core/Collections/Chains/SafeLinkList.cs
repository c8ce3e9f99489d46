namespace Vexmoor.Core;

/// <summary>A chain of <see cref="SafeLinkNode{T}"/>: walk it from <see cref="Nodes"/> and pass over the removed ones.</summary>
public sealed class SafeLinkList<T> where T : class
{
    private SafeLinkNode<T>? _nodes;

    public SafeLinkNode<T>? Nodes => _nodes;

    public SafeLinkNode<T> Add(T data) => SafeLinkNode<T>.AddNode(ref _nodes, data);

    public void Remove(T data) => SafeLinkNode<T>.RemoveNode(ref _nodes, data);

    public void ProcessDelayRemove() => SafeLinkNode<T>.ProcessDelayRemove(ref _nodes);
}
