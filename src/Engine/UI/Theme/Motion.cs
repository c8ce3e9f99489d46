namespace Vexmoor.Engine;

/// <summary>
/// Plays one of the theme's motions on its object whenever that is shown: a popup comes in, a spinner turns. What fades in fades out
/// too when it is hidden by itself. A window sees to that for all its parts.
/// </summary>
public sealed class Motion : UIComponent, IUpdate
{
    private const float CalmSeconds = 0.12f;

    public bool Loop;

    private ThemeMotion _motion = ThemeMotion.Still;
    private CanvasGroup? _group;
    private float _time;
    private bool _isPlaying;

    /// <summary>The player's wish for less motion: only short fades are left.</summary>
    public static bool IsReduced { get; set; }

    /// <summary>The graphic that fades in over the whole screen at present.</summary>
    internal static Motion? ComingGround { get; private set; }

    /// <summary>The name of the motion. Set on a shown object, it plays at once.</summary>
    public string Play
    {
        get;
        set
        {
            _motion = Theme.Motion(field = value);
            if (IsActiveAndEnabled)
            {
                OnEnable();
            }
        }
    } = "";

    public void Update()
    {
        if (_isPlaying)
        {
            _time += Time.UnscaledDelta;
            Show();
        }
    }

    protected override void OnEnable()
    {
        if (_motion.Alpha != Vector2.One || _motion.MoveX != Vector2.Zero || _motion.MoveY != Vector2.Zero)
        {
            _group ??= GetComponent<CanvasGroup>() ?? SceneObject.AddComponent<CanvasGroup>();
        }

        _time = _motion.Stagger == 0 ? 0 : -_motion.Stagger * Math.Min(CountBefore(), Theme.Number("motion.listRow.rows"));
        if (!Loop && _motion.Alpha is { X: 0, Y: 1 } && RectTransform.Rect.Width >= UIScreen.Size.X - 1 && GetComponent<Graphic>() != null)
        {
            ComingGround = this;
        }

        Show();
    }

    protected override void OnDisable()
    {
        EndGround();
        bool isHidden = !SceneObject.ActiveSelf && Transform.Parent is { SceneObject.ActiveInHierarchy: true };
        if (isHidden && _motion is { Alpha: { X: 0, Y: 1 }, Stagger: 0 } && Canvas.RootOf(Transform)?.Transform != Transform)
        {
            Afterimage.Leave(Transform, "scrim");
        }
    }

    private static float Between(Vector2 range, float part) => range.X + (range.Y - range.X) * part;

    /// <summary>How many of the shown siblings before this one come in the same way. It waits its turn after those.</summary>
    private int CountBefore()
    {
        int count = 0;
        foreach (Transform sibling in Transform.Parent is { } parent ? parent.Children[..Transform.SiblingIndex] : [])
        {
            if (sibling.SceneObject.ActiveSelf && sibling.GetComponent<Motion>()?.Play == Play)
            {
                count++;
            }
        }

        return count;
    }

    private void EndGround() => ComingGround = ComingGround == this ? null : ComingGround;

    private void Show()
    {
        bool isCalm = IsReduced && !Loop;
        float time = _time / (isCalm ? CalmSeconds : _motion.Seconds);
        float part = _motion.Ease(!Loop ? time : _motion.Turn != 0 ? Mathf.Repeat(time, 1) : Mathf.PingPong(time, 1));
        _isPlaying = Loop || time < 1;
        if (!_isPlaying)
        {
            EndGround();
        }

        _group?.Alpha = Mathf.Clamp01(Between(_motion.Alpha, part));

        part = isCalm ? 1 : part;
        _group?.Shift = new Vector2(Between(_motion.MoveX, part), -Between(_motion.MoveY, part));
        if (_motion.Scale != Vector2.One)
        {
            Transform.LocalScale = new Vector3(Between(_motion.Scale, part));
        }

        if (_motion.Turn != 0)
        {
            Transform.LocalRotation = Quaternion.Euler(0, 0, -_motion.Turn * part);
        }
    }
}
