namespace Vexmoor.Client;

/// <summary>The touch area over the book's stand. A figure turns slowly by itself until the player turns it.</summary>
public sealed class CityRoleModelRoot : ModelTouchArea, IUpdate
{
    private const float DegreesPerSecond = 15;

    private SceneObject? _turnedByHand;

    public void Update()
    {
        if (CityPicModel.Instance?.CharacterObj != _turnedByHand)
        {
            CityPicModel.OnDrag(new Vector3(0, DegreesPerSecond * Time.Delta, 0));
        }
    }

    protected override void Turn(Vector3 angles)
    {
        _turnedByHand = CityPicModel.Instance?.CharacterObj;
        CityPicModel.OnDrag(angles);
    }

    protected override void Poke() => CityPicModel.OnPointerClick();
}
