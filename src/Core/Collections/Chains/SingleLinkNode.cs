namespace Vexmoor.Core;

/// <summary>The base of objects that form a singly linked chain through themselves; see <see cref="LinkNodeExtension"/>.</summary>
public class SingleLinkNode<T> where T : SingleLinkNode<T>
{
    public T? Next;
}
