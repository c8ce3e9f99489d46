namespace Vexmoor.Client;

/// <summary>Moves the bar on its object gradually to a value.</summary>
public sealed class HudDecValueAnim : Component, IUpdate
{
    private const float CloseEnough = 0.005f;

    public EMoveType MoveType;

    /// <summary>
    /// Speed per second: bar lengths (<see cref="EMoveType.Move"/>) or fraction of the remaining distance (<see cref="EMoveType.Lerp"/>).
    /// </summary>
    public float Speed = 3;

    private float? _target;

    public enum EMoveType
    {
        Lerp,
        Move,
    }

    public Mesh3DSprite Sprite => field ??= GetComponent<Mesh3DSprite>()!;

    public void SetValue(float value)
    {
        _target = null;
        Sprite.SetValue(value, true);
    }

    public void FreshValue(float value) => _target = Mathf.Clamp01(value);

    public void Update()
    {
        if (_target is not { } target)
        {
            return;
        }

        float step = Time.Delta * Speed;
        float fill = MoveType == EMoveType.Move
            ? Mathf.MoveTowards(Sprite.GetValue(), target, step) : Mathf.Lerp(Sprite.GetValue(), target, step);
        if (MathF.Abs(fill - target) <= (MoveType == EMoveType.Lerp ? CloseEnough : 0))
        {
            SetValue(target);
        }
        else
        {
            Sprite.SetValue(fill, true);
        }
    }

    protected override void OnDisable() => _target = null;
}
