/*
 * Drives one piece through a fight. Each StepFight call keeps or picks a target, turns to it, then
 * attacks within Reach or lets MoveByAI look for a way over the table's cells. A move changes the
 * occupied cell at once, while the Jump routine brings the visible position after it over several
 * frames. Hurt takes a dead piece off its cell and has the table check whether the fight is over;
 * Revive and SetPositon make it ready again.
 */
using System.Collections;

namespace Vexmoor.Client;

/// <summary>A piece of the prototype. It jumps beside the first living foe and hits it.</summary>
public sealed class HeroControl : NetControlTag
{
    private const float Reach = 1.5f;

    private Routine? _jump;
    private HeroControl? _target;
    /// <summary>
    /// Counted in StepFight calls within reach, not in seconds. With an atkCool of 70, a hit leaves
    /// 69, and the next hit comes 70 calls later.
    /// </summary>
    private int _attackCoolTime;

    public BattleHeroData Data { get; } = new() { atkCool = EngineRandom.Range(70, 200) };

    [Runtime]
    public ChessElement? CurChessElement { get; set; }

    private ChessTableControl Table => BattleManager.Instance!.ChessTables[controlId];

    /// <summary>A point of the quadratic curve that <paramref name="control"/> bends.</summary>
    public static Vector3 OnArc(Vector3 start, Vector3 control, Vector3 end, float t) =>
        Vector3.Lerp(Vector3.Lerp(start, control, t), Vector3.Lerp(control, end, t), t);

    public void Move(ChessElement from, ChessElement to)
    {
        if (from != to)
        {
            from.RemoveChessman();
            to.SetChessman(this);
            StartRoutine(ref _jump, Jump(Transform.Position, to.Transform.Position));
        }
    }

    public void SetPositon(ChessElement cell)
    {
        // A jump still running would overwrite the position set below.
        _jump?.Stop();
        CurChessElement?.RemoveChessman();
        cell.SetChessman(this);
        Transform.Position = cell.Transform.Position;
        Transform.Rotation = cell.Transform.Rotation;
    }

    public void Revive()
    {
        Data.curHp = Data.maxHp;
        _target = null;
        SceneObject.SetActive(true);
    }

    public void StepFight(IReadOnlyList<HeroControl> foes)
    {
        if (Data.IsDead)
        {
            return;
        }

        // A target is kept until it dies or can't be reached. The next is the first living foe in
        // the list's order, not the nearest.
        if (_target is null or { Data.IsDead: true })
        {
            _target = foes.FirstOrDefault(static foe => !foe.Data.IsDead);
        }

        if (_target == null)
        {
            return;
        }

        Vector3 way = _target.Transform.Position - Transform.Position;
        // A foe straight above or below gives no direction to look in, so the rotation stays.
        if (way.X != 0 || way.Z != 0)
        {
            Transform.Rotation = Quaternion.LookRotation(way with { Y = 0 });
        }

        if (way.Length() <= Reach)
        {
            Attack(_target);
        }
        else if (!MoveByAI(_target))
        {
            _target = null;
        }
    }

    /// <summary>Jumps to the last free cell of the way to the target; false when there is no way.</summary>
    private bool MoveByAI(HeroControl target)
    {
        if (CurChessElement is not { } here || target.CurChessElement is not { } there
            || new FindWayGrid(Table.Field).FindWay(here, there) is not [_, ..] way)
        {
            return false;
        }

        // A way of one cell means that the target is next door: the piece stays, and the result is
        // still true. For a way of A, B and the target's cell, it jumps straight to B.
        if (way is [.., ChessElement beside, _])
        {
            Move(here, beside);
        }

        return true;
    }

    private void Attack(HeroControl target)
    {
        if (_attackCoolTime <= 0)
        {
            _attackCoolTime = Data.atkCool;
            GetComponentInChildren<Animator>()?.Play("attack01");
            target.Hurt(Data.atk);
        }

        _attackCoolTime--;
    }

    private void Hurt(int damage)
    {
        Data.curHp -= damage;
        if (Data.IsDead)
        {
            SceneObject.SetActive(false);
            // The cell is freed before the table checks the fight.
            CurChessElement?.RemoveChessman();
            Table.CheckFightOver();
        }
    }

    private IEnumerator Jump(Vector3 start, Vector3 end)
    {
        // Between cells of equal height the curve peaks at half of HeroJumpHeight, at t = 0.5. A
        // jump takes 1 / HeroMoveSpeed seconds, however far it goes.
        Vector3 control = Vector3.Lerp(start, end, 0.8f) + Vector3.UnitY * BattleParameter.HeroJumpHeight;
        for (float t = 0; t < 1;)
        {
            yield return null;
            t = Math.Min(1, t + Time.Delta * BattleParameter.HeroMoveSpeed);
            Transform.Position = OnArc(start, control, end, t);
        }
    }
}
