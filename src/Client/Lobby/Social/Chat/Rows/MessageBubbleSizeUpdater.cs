using System.Numerics;

namespace Vexmoor.Client;

/// <summary>Keeps a background as large as its own rectangle, a text as a rule, plus margins.</summary>
[NeedsRect]
public sealed class MessageBubbleSizeUpdater : Component
{
    public RectTransform Container = null!;
    public float PaddingTop;
    public float PaddingBottom = 20;
    public float PaddingLeft = 20;
    public float PaddingRight = 20;

    /// <summary>Tells the background's new size.</summary>
    public event Action<Vector2>? OnSizeChanged;

    protected override void OnEnable() => OnRectChanged();

    protected override void OnRectChanged()
    {
        Vector2 size = RectTransform.Size + new Vector2(PaddingLeft + PaddingRight, PaddingTop + PaddingBottom);
        if (size != Container.Size)
        {
            Container.Size = size;
            OnSizeChanged?.Invoke(size);
        }
    }
}
