namespace Vexmoor.Client;

/// <summary>Moves a set of rectangles between their places at rest and a shrunk arrangement.</summary>
public sealed class UIShrinkAnim : Component, IUpdate
{
    /// <summary>They must be at rest when the first move begins.</summary>
    public AnimItem[] AnimNodes = [];

    public float ShrinkAnimTime = 1;
    public float RevertAnimTime = 0.5f;

    /// <summary>Whether it ignores the speed of the game.</summary>
    public bool RealTime = true;

    private float _destRatio;

    /// <summary>0 at rest, 1 when shrunk.</summary>
    public float CurRatio { get; private set; }

    public void SetState(bool shrink) => _destRatio = shrink ? 1 : 0;

    public void Update()
    {
        if (CurRatio == _destRatio)
        {
            return;
        }

        float seconds = _destRatio > CurRatio ? ShrinkAnimTime : RevertAnimTime;
        CurRatio = seconds > 0
            ? Mathf.MoveTowards(CurRatio, _destRatio, (RealTime ? Time.UnscaledDelta : Time.Delta) / seconds)
            : _destRatio;
        foreach (AnimItem item in AnimNodes)
        {
            item.Node?.AnchoredPosition = (item.BasePos ??= item.Node.AnchoredPosition) + item.Offset * CurRatio;
        }
    }

    /// <summary>A rectangle, and how far it has moved when all is shrunk.</summary>
    public sealed class AnimItem
    {
        public RectTransform? Node;
        public Vector2 Offset;

        internal Vector2? BasePos;
    }
}
