namespace Vexmoor.Engine;

/// <summary>A component that puts something into the render queue of each camera that sees it.</summary>
public abstract class Drawable : Component
{
    private static readonly List<Drawable?> Registered = [];

    private int _slot = -1;
    private bool _seenInFrame;

    /// <summary>Raised for each camera that sees it, before its geometry is read.</summary>
    public event Action<Camera>? WillRender;

    /// <summary>Raised before the first frame in which a camera draws it.</summary>
    public event Action? BecameVisible;

    /// <summary>One of <see cref="SortingLayers"/>.</summary>
    [Runtime]
    public int SortingLayer { get; set; }

    [Names(SortingLayers.NameKind)]
    public string SortingLayerName
    {
        get => SortingLayers.NameOf(SortingLayer);
        set => SortingLayer = SortingLayers.FromName(value);
    }

    public int SortingOrder { get; set; }

    /// <summary>Whether a camera saw it in the last frame.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>Its box in the world. Without one, every camera that draws its layer sees it.</summary>
    public virtual Bounds? Bounds => null;

    /// <summary>Set it while a rebuild waits for <see cref="WillRender"/>: the old bounds then do not hide the object.</summary>
    [Runtime]
    public bool BoundsAreStale { get; set; }

    /// <summary>Does now what its first drawing would stall for: compiles shaders, sends meshes and pictures to the device.</summary>
    public virtual void Prepare()
    {
    }

    /// <summary>Lists the enabled drawables in the order in which they were enabled.</summary>
    internal static void CopyEnabled(List<Drawable> list)
    {
        CloseGaps();
        list.Clear();
        list.AddRange(Registered!);
    }

    internal void OfferTo(RenderQueue queue, Camera camera)
    {
        if (_slot < 0 || !camera.Draws(SceneObject.Layer))
        {
            return;
        }

        try
        {
            Bounds? bounds = BoundsAreStale ? null : Bounds;
            if (bounds is not null && !queue.View.Sees(bounds.Value))
            {
                return;
            }

            (_seenInFrame, BoundsAreStale) = (true, false);
            SetVisible(true);
            WillRender?.Invoke(camera);
            if (_slot >= 0 && Graphics.IsAvailable && !IsCovered(queue, bounds))
            {
                SubmitTo(queue);
            }
        }
        catch (Exception exception)
        {
            Log.Exception(exception);
        }
    }

    internal void SubmitTo(RenderQueue queue)
    {
        queue.Place(SortingLayer, SortingOrder, Transform.Position);
        Submit(queue);
    }

    internal void EndFrame()
    {
        SetVisible(_seenInFrame && _slot >= 0);
        _seenInFrame = false;
    }

    /// <summary>Adds its draws. The queue is placed at this drawable's layer, order and position.</summary>
    protected abstract void Submit(RenderQueue queue);

    /// <summary>An override calls this.</summary>
    protected override void OnEnable()
    {
        // Nothing else closes the gaps while no frame is drawn, as in a minimised window.
        if (Registered.Count == Registered.Capacity)
        {
            CloseGaps();
            Registered.EnsureCapacity(2 * Registered.Count);
        }

        _slot = Registered.Count;
        Registered.Add(this);
    }

    /// <summary>An override calls this.</summary>
    protected override void OnDisable()
    {
        if (_slot >= 0)
        {
            Registered[_slot] = null;
        }

        _slot = -1;
        SetVisible(false);
    }

    private static bool IsCovered(RenderQueue queue, Bounds? bounds) =>
        queue.CoveredBy is { } cover && bounds is { } box && cover.Hides(box, queue.View);

    private static void CloseGaps()
    {
        Registered.RemoveAll(static drawable => drawable is null);
        for (int slot = 0; slot < Registered.Count; slot++)
        {
            Registered[slot]!._slot = slot;
        }
    }

    private void SetVisible(bool visible)
    {
        bool appears = visible && !IsVisible;
        IsVisible = visible;
        if (appears)
        {
            Guarded.Call(BecameVisible);
        }
    }
}
