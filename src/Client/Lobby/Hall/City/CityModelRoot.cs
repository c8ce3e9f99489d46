namespace Vexmoor.Client;

/// <summary>The touch area over the avatar. Its screen says what a drag and a tap do.</summary>
public sealed class CityModelRoot : ModelTouchArea
{
    public event Action<Vector3>? OnAttachDrag;

    public event Action? OnAttachClick;

    protected override void Turn(Vector3 angles) => OnAttachDrag?.Invoke(angles);

    protected override void Poke() => OnAttachClick?.Invoke();
}
