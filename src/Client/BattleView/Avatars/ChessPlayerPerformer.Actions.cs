/*
 * Runs an avatar's behaviour as a small state machine driven by OnUpdateFrame. Events such as a
 * fight's result call Start, which replaces the waiting step; Take performs a step and names the
 * next one with its delay. A walk advances separately, before the steps, and the two meet only in
 * _state: whichever sets it last wins, and the other notices and gives up. Idle avatars cycle
 * through resting and a relax gesture.
 */
namespace Vexmoor.Client;

// What the avatar does. An action is a row of steps; each says how many milliseconds pass before the next. A walk runs beside it.
public sealed partial class ChessPlayerPerformer
{
    private const string IdleAnim = "idle", IdleShowAnim = "relax", RunAnim = "walk", WinAnim = "victory", LoseAnim = "fail";
    private const string BattleStartAnim = "provoke";
    private const int ShortestRestMs = 2000, LongestRestMs = 6000, LongRunOfWins = 5;

    private ChessPlayerState _state;
    private Step _next;
    private int _actionLeftTimeMs;
    private Walk _walk;
    private Loss _loss;

    private enum Step
    {
        None,
        Rest,
        EndRest,
        Relax,
        Provoke,
        Cheer,
        AwaitBullets,
        Stagger,
        EndGesture,
        Die,
        Fall,
        Pause,
    }

    private enum Walk
    {
        None,
        Starting,
        Going,
    }

    public ChessPlayerState GetCurState() => _state;

    public void PauseMove(bool pause)
    {
        if (pause != (_state == ChessPlayerState.PauseMove))
        {
            Start(pause ? Step.Pause : Step.Rest);
        }
    }

    public void HandleBattleAreaEvent(BattleAreaResultEvent evt)
    {
        // Compares the run held so far with the player's new result, so it is read before
        // TakeCombo.
        bool breaksRun = _curRoundCombo >= LongRunOfWins && Player.RoundResultCombo < 1;
        TakeCombo();
        if (evt.Param.Result == WINTYPE.WINTYPE_DRAW)
        {
            return;
        }

        // The avatar that is away from home falls whenever it loses; the one at home only without
        // Hp left.
        bool isDown = !IsAtHome || Player.Hp <= 0;
        _loss = new Loss(_area.Context.PlayerMgr.GetPlayer(_area.EnemyId), evt.Param.DecHp, breaksRun && !isDown);
        // The result is told from the home side: a win makes the home avatar cheer, and any other
        // result here the visitor.
        Start((evt.Param.Result == WINTYPE.WINTYPE_WIN) == IsAtHome ? Step.Cheer : isDown ? Step.Die : Step.AwaitBullets);
    }

    private void OnAreaStateChange(BattleAreaState old, BattleAreaState state)
    {
        if (state == BattleAreaState.Fighting)
        {
            Start(Step.Provoke);
        }
    }

    /// <summary>
    /// Drops the waiting step and its remaining time, so the new step is taken on the next
    /// OnUpdateFrame.
    /// </summary>
    private void Start(Step first)
    {
        _next = first;
        _actionLeftTimeMs = 0;
    }

    private void OnUpdateFrame()
    {
        if (_walk != Walk.None)
        {
            TakeStepOfWalk();
        }

        if (_actionLeftTimeMs > 0 && (_actionLeftTimeMs -= _area.MsPerFrame) > 0)
        {
            return;
        }

        // Only an idle avatar starts resting again. After Death or PauseMove it stays as it is
        // until something calls Start or a walk begins.
        if (_next == Step.None && _state == ChessPlayerState.Idle)
        {
            _next = Step.Rest;
        }

        (_next, int waitMs) = Take(_next);
        // Adding carries the overshoot along: with 50 ms left and 33 ms a frame the step comes at
        // -16, and a following wait of 1000 becomes 984.
        _actionLeftTimeMs += waitMs;
    }

    /// <summary>
    /// A step whose condition on _state fails falls through to None. So a gesture's end does not
    /// disturb a walk that has begun since.
    /// </summary>
    private (Step Next, int WaitMs) Take(Step step)
    {
        switch (step)
        {
            case Step.Rest when _state != ChessPlayerState.ForceMove:
                _state = ChessPlayerState.Idle;
                FaceCenter();
                return (Step.EndRest, _random.NextInt(ShortestRestMs, LongestRestMs));
            case Step.EndRest when _state == ChessPlayerState.Idle:
                return (Step.Relax, 0);
            case Step.Relax when _state == ChessPlayerState.Idle:
                return Gesture(ChessPlayerState.IdleShow, IdleShowAnim);
            case Step.Provoke:
                return Gesture(ChessPlayerState.Anim, BattleStartAnim);
            case Step.Cheer:
                RefreshModelScale();
                PlayVictoryVoice();
                return Gesture(ChessPlayerState.ForceAnim, WinAnim);
            case Step.AwaitBullets:
                _state = ChessPlayerState.Anim;
                // BulletFly gives the time to wait, so that the stagger begins when the shots
                // arrive.
                return (Step.Stagger, BulletFly());
            case Step.Stagger:
                BeAttack();
                return Gesture(ChessPlayerState.Anim, LoseAnim);
            case Step.EndGesture when _state is ChessPlayerState.IdleShow or ChessPlayerState.Anim or ChessPlayerState.ForceAnim:
                Stand(ChessPlayerState.Idle);
                break;
            case Step.Die:
                Stand(ChessPlayerState.Death);
                // Without shots the wait is 0 and the fall follows on the next frame.
                return (Step.Fall, IsShotAt ? BulletFly() : 0);
            case Step.Fall:
                if (IsShotAt)
                {
                    BeAttack();
                }

                SafePlayAnim(LoseAnim);
                break;
            case Step.Pause:
                Stand(ChessPlayerState.PauseMove);
                _curDir = Vector2d.Down;
                break;
        }

        return (Step.None, 0);
    }

    private bool IsShotAt => _loss.Hp > 0 && Art.SelfChessPlayer == this;

    private (Step, int) Gesture(ChessPlayerState state, string anim)
    {
        _state = state;
        FaceCenter();
        SafePlayAnim(anim);
        // The wait is the clip's length, so EndGesture returns to idle when it has played.
        return (Step.EndGesture, GetAnimLenth(anim));
    }

    private void Stand(ChessPlayerState state)
    {
        _state = state;
        SafePlayAnim(IdleAnim);
    }

    private void WalkTo(Vector2d pos)
    {
        _targetPos = pos;
        // An avatar already walking only gets a new target; its walk animation is not started
        // again.
        if (_walk == Walk.None || _state != ChessPlayerState.ForceMove)
        {
            _walk = Walk.Starting;
        }
    }

    private void TakeStepOfWalk()
    {
        if (_walk == Walk.Starting)
        {
            _walk = Walk.Going;
            _state = ChessPlayerState.ForceMove;
            SafePlayAnim(RunAnim);
        }

        if (_state == ChessPlayerState.ForceMove && _curPos != _targetPos)
        {
            // Speed is per second: 3000 at 50 ms a frame gives 150. A target no further away than
            // that is reached exactly, never passed.
            long step = Config.ChessPlayerMoveSpeed * _area.MsPerFrame / 1000;
            _curDir = (_targetPos - _curPos).Normalized;
            _curPos = step < Vector2d.Distance(_curPos, _targetPos) ? _curPos + _curDir.FixMul(step) : _targetPos;
            return;
        }

        // Reached on the frame after arrival, or when another action has taken over _state. In the
        // latter case the walk ends where it is and leaves that action alone.
        _walk = Walk.None;
        if (_state != ChessPlayerState.ForceMove)
        {
            return;
        }

        Stand(ChessPlayerState.Idle);
        FaceCenter();
    }

    /// <summary>A lost fight: against whom, what it cost, and whether it ended a long run of wins.</summary>
    private readonly record struct Loss(BattlePlayer? Enemy, int Hp, bool BreaksRun);
}
