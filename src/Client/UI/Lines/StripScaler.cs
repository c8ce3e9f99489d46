namespace Vexmoor.Client;

/// <summary>Keeps the width of a line or trail in step with the scale of its object.</summary>
public abstract class StripScaler : Component, ILateUpdate
{
    public Transform? Trans;

    /// <summary>The width at scale 1.</summary>
    public float DefaultWidth = 1;

    private float _currentScale = 1;

    protected abstract StripRenderer? Strip { get; set; }

    /// <summary>Answers whether the scale changed.</summary>
    public bool RefreshCurrentScale()
    {
        float before = _currentScale;
        _currentScale = MeasureScale(Trans ??= Transform) ?? before;
        return _currentScale != before;
    }

    public void LateUpdate()
    {
        if (Trans is not { HasChanged: true })
        {
            return;
        }

        Apply();
        Trans.HasChanged = false;
    }

    /// <summary>None while it cannot be told.</summary>
    protected abstract float? MeasureScale(Transform node);

    protected override void OnAuthored() => TakeWidthFromStrip();

    protected override void OnCreate()
    {
        if (Strip == null)
        {
            TakeWidthFromStrip();
        }
        else
        {
            Apply();
        }
    }

    private void Apply()
    {
        RefreshCurrentScale();
        Strip?.WidthMultiplier = DefaultWidth * _currentScale;
    }

    private void TakeWidthFromStrip()
    {
        Strip = GetComponent<StripRenderer>();
        RefreshCurrentScale();
        if (Strip != null && _currentScale != 0)
        {
            DefaultWidth = Strip.WidthMultiplier / _currentScale;
        }
    }
}
