/*
 * Enabling starts a chain in which Schedule invokes DoPlay after a random delay and DoPlay calls
 * Schedule again, until SetPlay(false) or disabling cancels it.
 */
namespace Vexmoor.Client;

/// <summary>Plays an animator's default state again after pauses of chance, while it is enabled.</summary>
public sealed class RandomPlayAnim : Component
{
    public Animator? Anim;
    public float DelayMin = 1;
    public float DelayMax = 5;

    private bool _plays;
    private Action? _doPlay;

    public void SetPlay(bool play)
    {
        // A repeated SetPlay(true) must not start a second chain beside the first.
        if (play == _plays)
        {
            return;
        }

        _plays = play;
        if (play)
        {
            Schedule();
        }
        else
        {
            CancelInvoke();
        }
    }

    public void DoPlay()
    {
        if (Anim is { IsAlive: true, Controller.States: [var first, ..] })
        {
            Anim.Play(first.Name);
        }

        // Scheduled even when nothing could be played, so an animator assigned later is still
        // picked up.
        Schedule();
    }

    protected override void OnEnable() => SetPlay(true);

    protected override void OnDisable() => SetPlay(false);

    private void Schedule() => Invoke(_doPlay ??= DoPlay, EngineRandom.Range(DelayMin, DelayMax));
}
