namespace Vexmoor.Client;

/// <summary>
/// The match's camera rig. It stands at the watched board, widens its view on tall screens and comes near for the preparation.
/// </summary>
[ResourceConfig("Battle/BattleCamera", false)]
public sealed class BattleCamera : PrefabSingleton<BattleCamera>, ILockAreaMonitor, ILateUpdate
{
    private const float UsualFieldOfView = 30;
    private const float UsualShape = 9f / 16;
    private const float WidestFieldOfView = 100;

    public Camera Cam = null!;

    /// <summary>Between the rig and what its animations move; whoever wants another angle turns and moves this.</summary>
    public Transform Orbit = null!;

    /// <summary>Setting it does nothing while there is no camera.</summary>
    public static bool IsRendering
    {
        get => HasInstance && Instance.Cam.Enabled;
        set
        {
            if (HasInstance)
                Instance.Cam.Enabled = value;
        }
    }

    /// <summary>Above 1 more is seen. The camera keeps its distance, for which the fog is made.</summary>
    [Runtime]
    public float Breadth { get; set; } = 1;

    public Animator CameraAnimator { get; private set; } = null!;

    public Transform CameraTrans => Cam.Transform;

    /// <summary>The vertical angle in degrees for a screen of that size.</summary>
    public static float FieldOfViewFor(int width, int height) =>
        MathF.Min(UsualFieldOfView * (2 * MathF.Max(1, height / (width * UsualShape)) - 1), WidestFieldOfView);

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
