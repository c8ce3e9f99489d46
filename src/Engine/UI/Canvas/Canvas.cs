namespace Vexmoor.Engine;

public enum CanvasMode
{
    /// <summary>Fills the picture of its camera.</summary>
    Screen,

    /// <summary>Stands in the scene like any object, with its own size: bars and texts over models.</summary>
    World,
}

/// <summary>
/// Draws the graphics below it in the order of the tree, at one place of the render queue. A canvas inside another is part of that one,
/// unless it overrides the sorting; then it has its own place, so that a model can stand between the two, and masks above don't cut it.
/// </summary>
[NeedsRect]
public sealed class Canvas : Drawable
{
    private static readonly List<Canvas> _all = [];

    public CanvasMode Mode;
    public bool OverrideSorting;

    /// <summary>Off: the pointer passes through its own graphics, but not those of canvases inside it.</summary>
    public bool ReceivesPointer = true;

    /// <summary>Without one, the UI camera for a screen canvas and the main camera for one in the world.</summary>
    public Camera? Camera;

    /// <summary>Has no effect on drawing: the order follows from sorting layer and order alone.</summary>
    public float PlaneDistance;

    static Canvas()
    {
        FrameLoop.Add(FramePhase.PointerEvents, FitAll);
        FrameLoop.Add(FramePhase.PointerEvents, EventSystem.Update);
    }

    public bool IsRoot => GetComponentInParent<Canvas>(includeSelf: false) is null;

    public Camera? EventCamera => Camera is { IsAlive: true } ? Camera : Mode == CanvasMode.Screen ? UIScreen.Camera : Camera.Main;

    /// <summary>The enabled canvases; of two with the same order the later one is in front.</summary>
    public static List<Canvas> All => _all;

    public static Canvas? RootOf(Transform node)
    {
        Canvas? root = null;
        for (Transform? above = node; above is not null; above = above.Parent)
        {
            root = above.GetComponent<Canvas>() ?? root;
        }

        return root;
    }

    /// <summary>The canvas that draws the node.</summary>
    internal static Canvas? Of(Transform node)
    {
        Canvas? canvas = node.GetComponentInParent<Canvas>();
        return canvas is null or { OverrideSorting: true } || canvas.Transform.Parent is not { } above ? canvas : Of(above) ?? canvas;
    }

    /// <summary>Gives a canvas on the screen its size. It does so itself when it is enabled and in every frame.</summary>
    public void Fit()
    {
        Canvas root = RootOf(Transform)!;
        if (root != this)
        {
            SceneObject.Layer = root.SceneObject.Layer;
        }
        else if (Mode == CanvasMode.Screen && !OverrideSorting)
        {
            // One that overrides the sorting is part of a panel that has yet to get its parent, and keeps its own size.
            SceneObject.Layer = SceneObject.Layer == Layers.Default ? Layers.UI : SceneObject.Layer;
            RectTransform.Pivot = new Vector2(0.5f);
            RectTransform.Size = UIScreen.Aim(EventCamera!);
        }
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _all.Add(this);
        Fit();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        _all.Remove(this);
    }

    protected override void OnParentChanged()
    {
        if (IsActiveAndEnabled)
        {
            Fit();
        }
    }

    protected override void Submit(RenderQueue queue)
    {
        Canvas root = RootOf(Transform)!;
        if ((root == this || OverrideSorting) && (root.Mode == CanvasMode.World || root.EventCamera == queue.Camera))
        {
            CanvasPainter.Paint(this, queue);
        }
    }

    private static void FitAll()
    {
        for (int i = 0; i < _all.Count; i++)
        {
            _all[i].Fit();
        }
    }
}
