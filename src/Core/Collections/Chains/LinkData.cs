namespace Vexmoor.Core;

/// <summary>A doubly linked node that carries a value.</summary>
public sealed class LinkData<T> : LinkNode<LinkData<T>>
{
    public T Data = default!;
}
