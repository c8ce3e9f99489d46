/*
 * Shows one ribbon at a time, driven by the callbacks that Follow registers on the context. Phase
 * changes announce the preparation and the fight, and a result event announces how the watched
 * area's fight ended. Both end in Show, which sets the ribbon and its hiding time, and Update
 * takes it down when that time has come.
 */
namespace Vexmoor.Client;

/// <summary>Announces for a moment that a round begins, that the fight is on, and how it ended for the watched player.</summary>
[NeedsRect]
public sealed class RoundBanner : Component, IUpdate
{
    public const string FightSound = "Sound/Battle:roundstart";

    private const float Seconds = 1.6f;

    public SceneObject Plain = null!;
    public SceneObject Won = null!;
    public SceneObject Lost = null!;

    private SceneObject? _shown;
    private double _hideTime;

    public void Follow(BattleContext context)
    {
        context.PhaseChangeCallback += OnPhaseChange;
        context.PostAreaEventCallback += OnAreaEvent;
    }

    public void Update()
    {
        if (Time.Now >= _hideTime)
        {
            _shown?.SetActive(false);
        }
    }

    private void OnPhaseChange(int round, RoundPhase phase)
    {
        // With no area being watched there is nothing to announce. Phases other than the two below
        // leave a running ribbon alone.
        if (BattleStuff.LockArea == null)
        {
            return;
        }

        if (phase == RoundPhase.Prepare)
        {
            Show(Plain, string.Format(Localization.GetText("Battle_Tips_6"), round), null);
        }
        else if (phase == RoundPhase.BattleStart)
        {
            Show(Plain, Localization.GetText("Battle_Tips_1"), FightSound);
        }
    }

    private void OnAreaEvent(BattleAreaEventBase evt)
    {
        // Results of other boards arrive here too and are dropped.
        if (evt is not BattleAreaResultEvent || evt.Area != BattleStuff.LockArea)
        {
            return;
        }

        (SceneObject ribbon, string key, string? sound) = evt.Area.ResultParam.Result switch
        {
            WINTYPE.WINTYPE_WIN => (Won, "Battle_Victory", "Sound/Battle:roundwin"),
            WINTYPE.WINTYPE_FAIL => (Lost, "Battle_Defeat", "Sound/Battle:roundloss"),
            _ => (Plain, "Battle_Draw", null),
        };
        Show(ribbon, Localization.GetText(key), sound);
    }

    private void Show(SceneObject ribbon, string text, string? sound)
    {
        // The former ribbon may be a different object, so it goes before the new one is
        // remembered; otherwise Update would lose track of it and it would stay up.
        _shown?.SetActive(false);
        (_shown, _hideTime) = (ribbon, Time.Now + Seconds);
        ribbon.GetComponentInChildren<Text>()!.Value = text;
        ribbon.SetActive(true);
        if (sound != null)
        {
            AudioManager.Instance.PlaySound(sound, AudioGroupType.Effect);
        }
    }
}
