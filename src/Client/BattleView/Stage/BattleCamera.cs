namespace Vexmoor.Client;

/// <summary>
/// The match's camera rig. It stands at the watched board, widens its view on tall screens and comes near for the preparation.
/// </summary>
[ResourceConfig("Battle/BattleCamera", false)]
public sealed class BattleCamera : PrefabSingleton<BattleCamera>, ILockAreaMonitor, ILateUpdate
{
    private const float UsualFieldOfView = 30;
    private const float UsualShape = 9f / 16;
    private const float TallestShape = 4f / 5;
    private const float WidestFieldOfView = 100;
    private const float AroundDegrees = 40;

    public Camera Cam = null!;

    /// <summary>Between the rig and what its animations move; whoever wants another angle turns and moves this.</summary>
    public Transform Orbit = null!;

    /// <summary>Raises the close-up view by the controller's "Around", from 0 to 1.</summary>
    public Transform Tilt = null!;

    /// <summary>Animated: 1 in the close-up view, between the triggers "IsRoomIn" and "IsRoomOut", and else 0.</summary>
    public float Closeness;

    /// <summary>Setting it does nothing while there is no camera.</summary>
    public static bool IsRendering
    {
        get => HasInstance && Instance.Cam.Enabled;
        set
        {
            if (HasInstance)
            {
                Instance.Cam.Enabled = value;
            }
        }
    }

    /// <summary>Above 1 more is seen. The camera keeps its distance, for which the fog is made.</summary>
    [Runtime]
    public float Breadth { get; set; } = 1;

    public Animator CameraAnimator { get; private set; } = null!;

    public Transform CameraTrans => Cam.Transform;

    /// <summary>
    /// The vertical angle in degrees for a screen of that size. A window taller than 5:4 widens it only as far as is needed to see
    /// the usual width; else the board would become a speck.
    /// </summary>
    public static float FieldOfViewFor(int width, int height)
    {
        float shape = (float)height / width;
        float widened = UsualFieldOfView * (2 * Math.Clamp(shape, UsualShape, TallestShape) / UsualShape - 1);
        float usualWidth = 2 * MathF.Atan(MathF.Tan(float.DegreesToRadians(UsualFieldOfView / 2)) * shape / UsualShape);
        return Math.Clamp(float.RadiansToDegrees(usualWidth), widened, WidestFieldOfView);
    }

    public override void Initialize()
    {
        CameraAnimator = GetComponent<Animator>()!;
        HudManager.CameraNode = CameraTrans;
        BattleStuff.AddMonitor(this);
    }

    public override void Uninitialize()
    {
        HudManager.CameraNode = null;
        BattleStuff.RemoveMonitor(this);
    }

    public void OnLockArea(BattleArea area, BattleArea? lastArea) => Transform.Position = area.Art.AreaOffsetPos;

    public void OnUnlockArea(BattleArea area, BattleArea? targetArea)
    {
    }

    public void LateUpdate()
    {
        var tilt = Quaternion.Euler(Closeness * AroundDegrees * CameraAnimator.GetFloat("Around"), 0, 0);
        if (tilt != Tilt.LocalRotation)
        {
            Tilt.LocalRotation = tilt;
        }

        if (CameraTrans.HasChanged)
        {
            CameraTrans.HasChanged = false;
            HudManager.RefreshHudDir();
        }

        // The setting holds the opposite of what its name says.
        CameraAnimator.SetBool("IsReady",
            !GameSettings.Instance.AutoScreenZoomIn && BattleStuff.LockPlayer?.Context.CurPhase == RoundPhase.Prepare);
        Cam.FieldOfView = Breadth * FieldOfViewFor(Screen.Width, Screen.Height);
        Cam.RenderScale = RenderLevelManager.Instance.RenderScale;
    }
}
