/*
 * Flips a flag on the owner's performer in the paired model hooks, so a new model is paused again.
 */
namespace Vexmoor.Client;

/// <summary>Holds the owner's animation still.</summary>
public sealed class BecPauseAnim : BuffEffectCtrl<BecPauseAnim>
{
    protected override void OnInitModel() => View.Performer?.AnimPause = true;

    protected override void OnUninitModel() => View.Performer?.AnimPause = false;
}
