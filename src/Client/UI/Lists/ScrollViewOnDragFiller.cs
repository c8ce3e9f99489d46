namespace Vexmoor.Client;

/// <summary>A scroll view that tells of each phase of a drag, after it has handled that itself.</summary>
public sealed class ScrollViewOnDragFiller : ScrollView
{
    public Signal onBeginDrag { get; } = new();

    public Signal onDrag { get; } = new();

    public Signal onEndDrag { get; } = new();

    public override void OnBeginDrag(PointerEvent pointer)
    {
        base.OnBeginDrag(pointer);
        onBeginDrag.Raise();
    }

    public override void OnDrag(PointerEvent pointer)
    {
        base.OnDrag(pointer);
        onDrag.Raise();
    }

    public override void OnEndDrag(PointerEvent pointer)
    {
        base.OnEndDrag(pointer);
        onEndDrag.Raise();
    }
}
