using System.Collections;

namespace Vexmoor.Client;

/// <summary>Narrows a rectangle that fills its parent by the player's own cut-out setting, half on each side.</summary>
[NeedsRect]
public sealed class UINotchRootAdjust : Component
{
    /// <summary>Adapts at the end of the frame in which it was enabled.</summary>
    public bool DelayRefresh;

    private Routine? _delayed;

    public void AdjustNotch(float value) => RectTransform.SizeDelta = new Vector2(-value, 0);

    protected override void OnEnable()
    {
        GameSettings.Instance.BattleNotchAdjustCallback += AdjustNotch;
        if (DelayRefresh)
        {
            StartRoutine(ref _delayed, AdjustAtEndOfFrame());
        }
        else
        {
            AdjustNotch(GameSettings.Instance.BattleNotchAdjust);
        }
    }

    protected override void OnDisable() => GameSettings.Instance.BattleNotchAdjustCallback -= AdjustNotch;

    private IEnumerator AdjustAtEndOfFrame()
    {
        yield return Wait.EndOfFrame;
        AdjustNotch(GameSettings.Instance.BattleNotchAdjust);
    }
}
