/*
 * Switches the camera's animator between the normal and the close view, fades the screens the
 * opposite way, and steers the camera by drags. Orbit only moves a wanted value, Update eases the
 * camera towards it frame by frame, and Release drops it, so the camera stays where it has got to.
 */
namespace Vexmoor.Client;

/// <summary>The camera close to the board, without the screens. Dragging up and down raises and lowers it.</summary>
internal sealed class CloseUpView
{
    private const string Around = "Around";
    private const float FirstAround = 0.3f;
    private const float FadeSeconds = 0.5f;
    private const float OrbitSpeed = 0.15f;
    private const float OrbitRate = 5;

    /// <summary>
    /// Null while no drag steers. It may run outside 0 to 1, since only the value given to the
    /// camera is clamped.
    /// </summary>
    private float? _wantedAround;
    private float _lastMove;

    public bool IsOn { get; private set; }

    private static Animator Camera => BattleCamera.Instance.CameraAnimator;

    public void Toggle()
    {
        IsOn = !IsOn;
        Camera.SetTrigger(IsOn ? "IsRoomIn" : "IsRoomOut");
        if (IsOn)
        {
            Camera.SetFloat(Around, FirstAround);
        }

        CanvasGroup screens = UIBattleVexmoorMode.Instance.CanvasGroup;
        screens.BlocksRaycasts = !IsOn;
        // Ends a fade still under way, or two tweens would write Alpha after a quick second
        // toggle.
        Tween.KillAll(screens);
        Tween.To(screens, () => screens.Alpha, alpha => screens.Alpha = alpha, IsOn ? 0f : 1f, FadeSeconds);
    }

    /// <summary>A change of direction starts again from where the camera is.</summary>
    public void Orbit(float move)
    {
        if (_wantedAround == null || move * _lastMove < 0)
        {
            _wantedAround = Camera.GetFloat(Around);
        }

        // A zero move keeps the last direction, so a reversal after a pause is still noticed: 2,
        // 0, -1 compares -1 with 2.
        _lastMove = move == 0 ? _lastMove : move;
        _wantedAround -= move * Time.Delta * OrbitSpeed;
    }

    public void Release() => _wantedAround = null;

    public void Update()
    {
        if (_wantedAround is { } wanted)
        {
            // With 0.02 seconds a frame the step is a tenth of the way: from 0.3 towards 0.7 it
            // gives 0.34.
            Camera.SetFloat(Around, Mathf.Clamp01(Mathf.Lerp(Camera.GetFloat(Around), wanted, Time.Delta * OrbitRate)));
        }
    }
}
