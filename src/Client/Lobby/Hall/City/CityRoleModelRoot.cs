namespace Vexmoor.Client;

/// <summary>The touch area over the book's stand.</summary>
public sealed class CityRoleModelRoot : ModelTouchArea
{
    protected override void Turn(Vector3 angles) => CityPicModel.OnDrag(angles);

    protected override void Poke() => CityPicModel.OnPointerClick();
}
