/*
 * Ties one looping sound to the buff's life and to the board's visibility, with both going through
 * Sound.
 */
namespace Vexmoor.Client;

public sealed class BecAudioMeta
{
    /// <summary>The sound's key.</summary>
    [ResourcePath] public string AudioRes = "";
}

/// <summary>Plays a sound in a loop while the buff lasts and its board is shown.</summary>
[ResMeta(typeof(BecAudioMeta))]
public sealed class BecAudio : BuffEffectCtrl<BecAudio, BecAudioMeta>
{
    private readonly Action<bool> _onVisibleChange;
    private uint _audioHandle;

    public BecAudio() => _onVisibleChange = Sound;

    protected override void Warmup(BecAudioMeta meta, uint skinId) => Warmupper.WarmupAudio(meta.AudioRes, skinId);

    protected override void OnInitialize()
    {
        // The callback tells of later changes, so the present state is applied by hand.
        Sound(View.Art.Visible);
        View.Art.VisibleChangeCallback += _onVisibleChange;
    }

    protected override void OnUninitialize()
    {
        // Unsubscribed before the stop, so that no visibility change can start the loop again.
        View.Art.VisibleChangeCallback -= _onVisibleChange;
        Sound(false);
    }

    private void Sound(bool isOn)
    {
        // A handle of 0 means that nothing plays. Stopping first makes a repeated true restart the
        // sound, not double it.
        if (_audioHandle != 0)
        {
            View.Art.StopSound(_audioHandle);
        }

        _audioHandle = isOn ? View.Art.PlaySound(Meta.AudioRes, View, Buff.SkinId, follow: true, loop: true) : 0;
    }
}
