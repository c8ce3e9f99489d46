namespace Vexmoor.Client;

/// <summary>Shrinks under the finger and springs back. Its click comes when that has ended, so its window must last until then.</summary>
public sealed class ButtonClickScale : Component, IPointerDownHandler, IPointerUpHandler, IPointerClickHandler, IPointerExitHandler
{
    private const float Seconds = 0.15f;

    /// <summary>What is scaled; by default the own object.</summary>
    public Transform? Root;

    public float TargrtScale = 0.9f;

    /// <summary>Lets clicks through the clear pixels of the own image.</summary>
    public bool AlphaHit;

    /// <summary>Draws the object above its neighbours while it is pressed.</summary>
    public bool AsLastSibling;

    private Transform? _target;
    private Vector3 _restScale;
    private int _restIndex;

    public Signal onClick { get; } = new();

    public void OnPointerDown(PointerEvent? pointer)
    {
        Transform target = MeasuredTarget();
        Tween.KillAll(target);
        target.TweenScale(_restScale * TargrtScale, Seconds).From(_restScale).SetEase(Ease.OutCubic);
        if (AsLastSibling)
        {
            target.SetAsLastSibling();
        }
    }

    /// <summary>A press that turns into a drag of the list gets neither a click nor an exit, as the object follows the pointer.</summary>
    public void OnPointerUp(PointerEvent? pointer)
    {
        if (pointer?.Dragged is { } dragged && dragged != SceneObject)
        {
            Loosen(bClick: false);
        }
    }

    public void OnPointerClick(PointerEvent? pointer) => Loosen(bClick: true);

    public void OnPointerExit(PointerEvent? pointer) => Loosen(bClick: false);

    public void Loosen(bool bClick)
    {
        Transform target = MeasuredTarget();
        target.TweenScale(_restScale, Seconds).SetEase(Ease.OutBack).OnComplete(() =>
        {
            if (AsLastSibling)
            {
                target.SiblingIndex = _restIndex;
            }

            if (bClick && IsAlive)
            {
                onClick.Raise();
            }
        });
    }

    protected override void OnStart()
    {
        MeasuredTarget();
        if (AlphaHit)
        {
            GetComponent<Image>()?.MinimumHitAlpha = ImageAlphaHit.DefaultThreshold;
        }
    }

    private Transform MeasuredTarget()
    {
        if (_target == null)
        {
            _target = Root ?? Transform;
            (_restScale, _restIndex) = (_target.LocalScale, _target.SiblingIndex);
        }
        return _target;
    }
}
