/*
 * Lets a spectator steer a running match: board, speed, camera and two readouts. Create builds the
 * object and its hints, and Update then runs each frame, first setting the hints and the time
 * scale, then handing the watched player to ChooseBoard and Orbit. BattleStuff.LockPlayer is the
 * shared state that says whose board is shown; a change made in ChooseBoard reaches Orbit on the
 * next frame.
 */
namespace Vexmoor.Workbench;

/// <summary>The spectator's keys and mouse. When the watched player is out, it moves on to the leader.</summary>
public sealed class WatchControls : Component, IUpdate
{
    /// <summary>
    /// A drag over the full height of the screen turns 110 degrees, before the limits apply.
    /// </summary>
    private const float DegreesPerHeight = 110;
    /// <summary>
    /// Rate per unscaled second: a frame of 1/60 second closes about 18 percent of the gap between
    /// shown and wanted.
    /// </summary>
    private const float Easing = 12;
    private const float TeamBreadthAtOneMetre = 29.3f;
    private const double LingerSeconds = 4;

    private static readonly int[] Speeds = [1, 2, 4, 8];

    // Pitch, yaw and breadth; beyond these the edge of the ground would come into view.
    private static readonly Vector3 Least = new(-12, -30, 0.6f), Most = new(22, 30, 1.1f), Usual = new(0, 0, 1);

    /// <summary>
    /// Input changes only the wanted view, and the shown one follows it, both starting at the usual
    /// view.
    /// </summary>
    private Vector3 _wanted = Usual;
    private Vector3 _shown = Usual;
    private Text _speedLabel = null!;
    private SceneObject _hints = null!;
    private SceneObject _heap = null!;
    private int _speed;
    private bool _isDragging;
    /// <summary>
    /// The last player watched and the time they were last seen still playing, or first seen if
    /// already out.
    /// </summary>
    private BattlePlayer? _lastWatched;
    private double _lastSeenIn;

    public static WatchControls Create()
    {
        WatchControls controls = new SceneObject("WatchControls").AddComponent<WatchControls>();
        controls._hints = Assets.Load<Template>("Gallery/WatchKeys")!.Instantiate(controls.Transform);
        controls._speedLabel = controls._hints.Transform.FindDescendant("Speed")!.GetComponentInChildren<Text>()!;
        controls._heap = controls._hints.Transform.FindDescendant("Heap")!.SceneObject;
        controls.SetSpeed(0);
        return controls;
    }

    public void Update()
    {
        // The hints' visibility also governs speed: while they are hidden, as during loading, time
        // runs at 1 and the chosen step is kept for later.
        _hints.SetActive(BattleRunState.IsInstanceActive && !UIBackBattleLoading.IsVisable);
        Time.Scale = _hints.ActiveSelf ? Speeds[_speed] : 1;
        if (BattleStuff.LockPlayer is not { } watched || !BattleCamera.HasInstance)
        {
            return;
        }

        if (Input.WentDown(Key.F) && _hints.GetComponent<FPSManager>()!.FpsCanvas is { } rate)
        {
            rate.SetActive(!rate.ActiveSelf);
        }

        if (Input.WentDown(Key.H))
        {
            _heap.SetActive(!_heap.ActiveSelf);
        }

        ChooseBoard(watched);
        Orbit(watched);
        if (Input.WentDown(Key.Space))
        {
            SetSpeed((_speed + 1) % Speeds.Length);
        }
    }

    // A team's screen lays its swipe area over all of the board.
    private static bool IsOverBoard(Pointer pointer) =>
        UIRaycast.First(pointer.Position) is not { } top || top.GetComponent<UIScrollSlider>() != null;

    private void SetSpeed(int step)
    {
        _speed = step;
        _speedLabel.SetKey("Watch_Speed", Speeds[step]);
    }

    private void ChooseBoard(BattlePlayer watched)
    {
        BattlePlayerManager players = watched.Context.PlayerMgr;
        // The clock restarts while the player is still in and whenever the board changes, so a
        // player already out can be chosen and seen for a few seconds.
        if (!watched.IsFinish || watched != _lastWatched)
        {
            (_lastWatched, _lastSeenIn) = (watched, Time.Now);
        }

        if (Time.Now - _lastSeenIn > LingerSeconds)
        {
            BattleStuff.LockPlayer = players.RankedTeamList[0].PlayerList[0];
        }

        // The keys come after the automatic move, so a key pressed in the same frame wins. Key 1
        // is index 0, and keys beyond the number of players do nothing.
        for (int i = 0; i < players.PlayerList.Count; i++)
        {
            if (Input.WentDown(Key.Digit1 + i))
            {
                BattleStuff.LockPlayer = players.PlayerList[i];
            }
        }
    }

    private void Orbit(BattlePlayer watched)
    {
        Pointer pointer = Input.Primary;
        // Only the press decides whether a drag begins. Once begun, it goes on over other elements
        // until the release.
        _isDragging = pointer.IsHeld && (pointer.WentDown ? IsOverBoard(pointer) : _isDragging);
        // The movement of the pressing frame is dropped, so the view does not jump. On a screen
        // 1080 high, 540 pixels give 55 degrees.
        Vector2 turn = _isDragging && !pointer.WentDown ? pointer.Delta * DegreesPerHeight / Screen.Height : default;
        _wanted = Input.WentDown(Key.MouseRight)
            ? Usual
            : Vector3.Clamp(_wanted + new Vector3(-turn.Y, turn.X, -0.06f * Input.Scroll.Y), Least, Most);

        // It has to arrive: a camera at rest is much cheaper to draw from.
        _shown = Vector3.MoveTowards(Vector3.Lerp(_shown, _wanted, 1 - MathF.Exp(-Easing * Time.UnscaledDelta)), _wanted, 0.002f);

        // A team is seen as a whole, a little to the right of the players' list, however near the camera comes.
        List<BattlePlayer> team = watched.Team.PlayerList;
        Transform orbit = BattleCamera.Instance.Orbit;
        float distance = -BattleCamera.Instance.CameraTrans.LocalPosition.Z;
        orbit.Position = team.Count == 1 ? default : team[^1].BattleArea.Art.AreaOffsetPos / 2 - new Vector3(1.1f, 0, 0);
        orbit.LocalRotation = Quaternion.Euler(_shown.X, _shown.Y, 0);
        // A team's breadth shrinks as the distance grows: the factor is 1 at 29.3 and 2 at 14.65.
        // A single board uses the zoom as it is.
        BattleCamera.Instance.Breadth = _shown.Z * (team.Count == 1 ? 1 : TeamBreadthAtOneMetre / distance);
    }
}
