namespace Vexmoor.Client;

/// <summary>Lets clicks through the clear pixels of an image.</summary>
public sealed class ImageAlphaHit : Component
{
    public const float DefaultThreshold = 0.1f;

    public Image? Img;
    public float ThresholdValue = DefaultThreshold;

    protected override void OnCreate() => (Img ??= GetComponent<Image>())?.MinimumHitAlpha = ThresholdValue;
}
