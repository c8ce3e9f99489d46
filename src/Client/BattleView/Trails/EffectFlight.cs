namespace Vexmoor.Client;

/// <summary>Lets a line effect that is a shot fly in a bow from over one of its pieces to the other. No bullet is behind it.</summary>
public sealed class EffectFlight : Component, ILateUpdate
{
    /// <summary>Seconds for which it waits unseen.</summary>
    public float Delay;

    public float Seconds = 0.5f;
    public float Height = 1.2f;
    public float Arch = 0.6f;

    private EffectPlayer _player = null!;

    public void LateUpdate()
    {
        float share = Mathf.Clamp01((_player.State.Age - Delay) / Seconds);
        _player.Size = share > 0 ? 1 : 0;
        if (_player is { Source: { } from, Target: { } to })
        {
            Transform.Position =
                Vector3.Lerp(from.Position, to.Position, share) + Vector3.UnitY * (Height + 4 * Arch * share * (1 - share));
        }

        if (share >= 1)
        {
            _player.Stop();
        }
    }

    protected override void OnCreate() => _player = GetComponent<EffectPlayer>()!;

    protected override void OnEnable() => _player.Size = 0;
}
