/*
 * Creates one model at a time and drives it from Update. Init wires the buttons: Create replaces
 * the model, Play starts one animation state, and Switch turns running or jumping on or off. While
 * a mode is on, Update picks a random target cell, lets the wait run out and then calls Move until
 * the target is reached. The cells, the wait and the progress live in fields, so a move continues
 * over many updates.
 */
using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Shows the model of a piece, plays its animations, and lets it run or jump from cell to cell.</summary>
public sealed class RoleModelShowDebugPanel : DebugPanel, IUpdate
{
    private const string RunState = "run", JumpState = "jump";
    private static readonly string[] States = ["born", "death", "attack01", "attack02", "vertigo", "skill01", "victory"];

    /// <summary>Where the model is created; none is the world's origin.</summary>
    public Transform? ModelPoint;

    public float Height = 5;

    /// <summary>
    /// The cell where the model stands or from which its move began. It differs from _tarPos while
    /// a move is pending or under way.
    /// </summary>
    private Vector3 _curPos;
    private Vector3 _tarPos;
    /// <summary>
    /// How far into the jump animation the model is when it lands.
    /// </summary>
    private float _jumpTimeRatio = 0.8f;
    private float _moveSpeed;
    private float _randWaitTime;

    // The share of the present move that is done; none between moves.
    private float? _progress;

    public enum AnimType
    {
        None,
        Jump,
        Run,
    }

    /// <summary>
    /// Looked up at each read, so it follows a replaced model and is null when there is no living
    /// one.
    /// </summary>
    public Animator? CurModelAnimtor => Model.IfAlive()?.GetComponentInChildren<Animator>();

    public AnimType CurAnimType { get; private set; }

    private SceneObject? Model { get; set; }

    public override void Init()
    {
        AddButton("创建棋子", "h001s1", Create);
        foreach (string state in States)
        {
            AddButton("播放动画", state, Play);
        }

        AddButton("开启移动", "7", text => Switch(AnimType.Run, Number(text)));
        AddButton("开启跳跃", "7", text => Switch(AnimType.Jump, Number(text)));
        AddButton("落地时比", "0.8", text => _jumpTimeRatio = Number(text));
        AddButton("Run动画速度", "1", text => CurModelAnimtor?.SetFloat("run_speed", Number(text)));
    }

    public void Update()
    {
        if (CurAnimType == AnimType.None || CurModelAnimtor is not { } animator)
        {
            return;
        }

        // Equal cells mean that the last move is done. If the draw gives the same cell again, the
        // next update draws once more, so Move never gets a distance of zero.
        if (_curPos == _tarPos)
        {
            _tarPos = new Vector3(EngineRandom.Range(-3, 3), 0, EngineRandom.Range(-4, 4));
        }
        else if (_randWaitTime > 0)
        {
            _randWaitTime -= Time.Delta;
        }
        else
        {
            Move(Model!.Transform, animator);
        }
    }

    protected override void OnDestroy() => Model?.Destroy();

    private static float Number(string text) => float.Parse(text, CultureInfo.InvariantCulture);

    /// <summary>
    /// Shifts a cell by half a unit on both ground axes: cell (2, 0, 1) gives the point (1.5, 0,
    /// 0.5).
    /// </summary>
    private static Vector3 PointOf(Vector3 cell) => cell - new Vector3(0.5f, 0, 0.5f);

    private void Create(string id)
    {
        HeroControl hero = GameEditorHelp.CreatHero(id) ?? throw new FormatException("No such figure.");
        // The old model goes only after the new one exists, so an unknown id leaves it in place.
        Model?.Destroy();
        Model = hero.SceneObject;
        Model.Transform.Position = ModelPoint?.Position ?? default;
        Model.Transform.LocalEulerAngles = new Vector3(0, 180, 0);
    }

    private void Play(string state)
    {
        if (CurModelAnimtor is { } animator)
        {
            animator.Play(animator.HasState(state) ? state : throw new FormatException("No such state."));
            animator.SetBool(state, true);
        }
    }

    private void Switch(AnimType type, float speed)
    {
        // Pressing the button of the active mode stops it, the other button changes over. Progress
        // is kept, so a stopped move later goes on from where it was.
        CurAnimType = CurAnimType == type ? AnimType.None : type;
        _moveSpeed = speed;
    }

    private void Move(Transform model, Animator animator)
    {
        Vector3 from = PointOf(_curPos), to = PointOf(_tarPos);
        float distance = Vector3.Distance(from, to);
        // Only the first update of a move gets here: the model turns to its target and starts the
        // run animation once.
        if (_progress == null)
        {
            Log.Info($"時間：{distance / _moveSpeed}");
            model.Rotation = Quaternion.LookRotation(to - from);
            if (CurAnimType == AnimType.Run)
            {
                animator.SetBool(RunState, true);
                animator.CrossFade(RunState, 0.2f);
            }
        }

        // Progress is a share of the way, so the step is divided by the distance. At speed 7,
        // distance 3.5 and an update of 0.02 seconds it grows by 0.14 / 3.5 = 0.04.
        float progress = Math.Clamp((_progress ?? 0) + _moveSpeed * Time.Delta / distance, 0, 1);
        _progress = progress;
        model.Position = Vector3.Lerp(from, to, progress);
        if (CurAnimType == AnimType.Jump && animator.HasState(JumpState))
        {
            // Replaces the straight position set above with one on an arc, whose middle point is
            // raised by Height.
            model.Position = HeroControl.OnArc(from, (from + to) / 2 + Vector3.UnitY * Height, to, progress);
            // With a ratio of 0.8 the animation is at 0.4 halfway and at 0.8 on landing.
            animator.Play(JumpState, Math.Clamp(progress * _jumpTimeRatio, 0, 1));
        }

        // The clamp yields exactly 1 at the end, so this comparison is reliable.
        if (progress == 1)
        {
            _curPos = _tarPos;
            _progress = null;
            _randWaitTime = EngineRandom.Range(0.5f, 1f);
            animator.SetBool(RunState, false);
        }
    }
}
