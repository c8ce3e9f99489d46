using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// An order relative to a canvas or a renderer: models and effects inside windows. Refresh it after putting something under it.
/// </summary>
public sealed class RenderDepthOffset : DepthSetter, ILateUpdate
{
    public Canvas? AttachCanvas;
    public Drawable? AttachRenderer;

    /// <summary>Counts while nothing is attached; when it is empty too, nothing changes.</summary>
    public string RootLayerName = "UI";

    public int RootOrder;
    public int SortingOrderOffset;

    /// <summary>Waits for the end of the frame, by when a window has its order.</summary>
    public bool DelayRefresh = true;

    private Routine? _delayed;

    public override void Refresh()
    {
        if ((AttachCanvas.IfAlive() ?? AttachRenderer.IfAlive()) is { } attached)
        {
            Place(attached.SortingLayerName, attached.SortingOrder + SortingOrderOffset);
        }
        else if (!string.IsNullOrEmpty(RootLayerName))
        {
            Place(RootLayerName, RootOrder + SortingOrderOffset);
        }
    }

    public void LateUpdate()
    {
        if ((Mode & ApplyMode.OnUpdate) != 0)
        {
            Refresh();
        }
    }

    protected override void RefreshByItself()
    {
        if (DelayRefresh)
        {
            StartRoutine(ref _delayed, DoDelayRefresh());
        }
        else
        {
            Refresh();
        }
    }

    private IEnumerator DoDelayRefresh()
    {
        yield return Wait.EndOfFrame;
        Refresh();
    }
}
