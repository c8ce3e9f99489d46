/*
 * Plays the reel's show as one coroutine: ShowEggTigerMachine speeds the reel up, holds the speed,
 * slows it, reveals the prize, fades the cabinet, opens the award popup and last calls its
 * callback. Taps reach it through two flags, _isTapped for the first and _isHurried for a later
 * one. Neither is reset, so an instance serves one show. Update runs the lamps apart from the
 * coroutine, from the reel's isShow and _isTapped.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>
/// The machine around the reel: it speeds the reel up, runs it until a tap or a time-out, and lets it stop on a prize. A further tap
/// shows the prize at once.
/// </summary>
public sealed class UIEggStore : UILink, IUpdate
{
    private const float SpeedFactor = 30, MinSpeedFactor = 10;
    private const float LoopSoundSeconds = 4.279f, TapSeconds = 0.4f, PrizeSeconds = 0.8f, ClosingSeconds = 0.2f;
    private const float LampSteps = 4, TappedLampSteps = 12, ClosedScale = 0.85f;
    private const int LampPattern = 3;

    public UIMachineShow UIMachineShow = null!;
    public Text txtWheel = null!;
    public Text txtPrize = null!;
    public ButtonView TapHint = null!;
    public ModelView StopEffect = null!;
    public SceneObject Rays = null!;
    public CanvasGroup Cabinet = null!;

    /// <summary>Their children are the lamps.</summary>
    public Transform[] LampRows = [];

    private readonly SkippablePause _pause = new();
    private bool _isTapped;
    private bool _isHurried;
    private uint _loopSound;
    private float _lampPhase;

    /// <summary>
    /// The time-out calls this too, so the player's first own tap after it already counts as the
    /// further one and hurries the show.
    /// </summary>
    public void OnTuchClick()
    {
        if (_isTapped)
        {
            _isHurried = true;
            _pause.Skip();
            return;
        }

        _isTapped = true;
        TapHint.Interactable = false;
        Invoke(() => TapHint.SceneObject.SetActive(false), TapSeconds);
    }

    public IEnumerator ShowEggTigerMachine(List<AppendAward> awards, uint eggId, Action<bool>? action)
    {
        UIMachineShow reel = UIMachineShow;
        txtWheel.Value = Localization.GetCfgText(CfgDataMgr.Instance.GetEggDataByID(eggId)?.Name);
        UISounds.Play("Sound/UI/eggmachine");
        UpdatePlayAudioLoop();
        reel.Show(CfgDataMgr.Instance.GetGoodsDatasByEggId(eggId, disShow: false) ?? []);

        yield return FollowCurve(reel.runCurve, reel.runDelay, leastSpeed: 0);
        yield return RunUntilTapped();
        StopAudioLoop();
        UISounds.Play("Sound/UI/eggmachine_end");
        // The least speed keeps the reel moving where the stopping curve nears zero.
        yield return FollowCurve(reel.stopCurve, reel.stopDelay, reel.minSpeed * MinSpeedFactor);
        reel.HideShow(awards);
        // A hurried show leaves this wait while the reel may still be turning; Stop follows in
        // both cases.
        yield return Wait.Until(() => !reel.isShow || _isHurried);
        reel.Stop();

        if (reel.Target is { } prize)
        {
            txtPrize.Value = prize.Name;
            txtPrize.Color = prize.NameColor();
            Rays.SetActive(true);
            StopEffect.ShowEffect("Effect/confetti", prize);
        }

        yield return _pause.Seconds(PrizeSeconds);
        Tween.To(this, () => Cabinet.Alpha, ShrinkTo, 0f, ClosingSeconds);
        yield return Wait.Seconds(ClosingSeconds);
        if (awards.Count > 0)
        {
            UIPopupAward.Show(awards);
        }

        action?.Invoke(false);
    }

    public void Update()
    {
        if (UIMachineShow.isShow && !Motion.IsReduced)
        {
            _lampPhase += Time.Delta * (_isTapped ? TappedLampSteps : LampSteps);
        }

        foreach (Transform row in LampRows)
        {
            for (int i = 0; i < row.ChildCount; i++)
            {
                // While the reel shows, one lamp in three is lit and the pattern shifts with the
                // phase: at 4.5 the lamps 2, 5 and 8 are lit. Otherwise all are lit. With reduced
                // motion the phase stands still, and so does the pattern.
                bool isLit = !UIMachineShow.isShow || (i + (int)_lampPhase) % LampPattern == 0;
                row.GetChild(i).GetChild(0).SceneObject.SetActive(isLit);
            }
        }
    }

    /// <summary>
    /// A show cut off midway does not reach its own stop, and the loop would go on starting the
    /// sound.
    /// </summary>
    protected override void OnDisable() => StopAudioLoop();

    private IEnumerator FollowCurve(AnimationCurve curve, float seconds, float leastSpeed)
    {
        float fullSpeed = UIMachineShow.smoothSpeed * SpeedFactor;
        for (float time = 0; time < seconds && !_isHurried;)
        {
            time += Time.Delta;
            // The curve is capped at 1 and the result raised to leastSpeed: with a full speed of
            // 300 and a least speed of 50, a value of 0.1 gives 30 and so becomes 50.
            UIMachineShow.moveSpeed = MathF.Max(MathF.Min(1, curve.Evaluate(time / seconds)) * fullSpeed, leastSpeed);
            yield return null;
        }
    }

    private IEnumerator RunUntilTapped()
    {
        for (float time = 0; !_isTapped; time += Time.Delta)
        {
            UIMachineShow.moveSpeed = UIMachineShow.smoothSpeed * SpeedFactor;
            // After smoothDelay the show taps for the player. That sets _isTapped, so the loop
            // ends once the short pause is over.
            if (time > UIMachineShow.smoothDelay)
            {
                OnTuchClick();
                yield return Wait.Seconds(TapSeconds);
            }

            yield return null;
        }
    }

    /// <summary>
    /// One share drives both fade and size: 1 is full size, 0.5 gives a scale of 0.925, and 0 gives
    /// 0.85.
    /// </summary>
    private void ShrinkTo(float share)
    {
        Cabinet.Alpha = share;
        Cabinet.Transform.LocalScale = new Vector3(float.Lerp(ClosedScale, 1, share));
    }

    private void UpdatePlayAudioLoop()
    {
        // Each call starts the sound anew and keeps only the newest id for stopping. Without an
        // audio manager the id is 0, which StopAudioLoop takes as nothing to stop.
        _loopSound = AudioManager.Instance?.PlaySound("Sound/UI/eggmashine_loop", volume: 1) ?? 0;
        Invoke(UpdatePlayAudioLoop, LoopSoundSeconds);
    }

    private void StopAudioLoop()
    {
        CancelInvoke(UpdatePlayAudioLoop);
        if (_loopSound != 0 && AudioManager.HasInstance)
        {
            AudioManager.Instance.StopSound(_loopSound);
        }

        _loopSound = 0;
    }
}
