namespace Vexmoor.Core;

/// <summary>The base of objects that form a doubly linked chain through themselves; see <see cref="LinkNodeExtension"/>.</summary>
public class LinkNode<T> where T : LinkNode<T>
{
    public T? Prev;
    public T? Next;
}
