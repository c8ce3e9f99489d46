namespace Vexmoor.Core;

/// <summary>A singly linked node that carries a value.</summary>
public sealed class SingleLinkData<T> : SingleLinkNode<SingleLinkData<T>>
{
    public T Data = default!;
}
