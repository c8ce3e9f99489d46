/*
 * Plays an EffectScript with one EffectPlayer for each step, kept at the step's index. The field
 * _time is the script's clock: LateUpdate moves it on by the frame's time through RunTo, and
 * Advance takes each player from _time to the next moment. When the script and a pause are over,
 * the clock goes back to 0 and the steps begin anew.
 */
namespace Vexmoor.Workbench;

/// <summary>Plays a script among figures on a clock of its own, again and again.</summary>
public sealed class EffectShow : Component, ILateUpdate
{
    private const float Pause = 0.5f, Tick = 1 / 60f;

    private EffectScript _script = null!;
    private Transform[] _figures = [];
    private EffectPlayer[] _players = [];
    private float _seconds;
    private float _time;

    /// <summary>The figures are the caster, the target and any further ones.</summary>
    public static EffectShow Create(EffectScript script, Transform parent, EffectSide side, params ModelRenderer[] figures)
    {
        EffectShow show = new SceneObject("Show", parent).AddComponent<EffectShow>();
        show._script = script;
        show._seconds = script.Seconds;
        // Must precede the players, as AddPlayer looks up its figures here.
        show._figures = Array.ConvertAll(figures, figure => figure.Transform);
        show._players = Array.ConvertAll(script.Steps, step => show.AddPlayer(step, side));
        return show;
    }

    public void LateUpdate()
    {
        if (_time > _seconds + Pause)
        {
            _time = 0;
            Array.ForEach(_players, player => player.Clear());
        }

        RunTo(_time + Time.Delta);
    }

    /// <summary>Goes forward in small steps, so that shots leave their trails.</summary>
    public void RunTo(float time)
    {
        // A frame of 0.05 s is played as three ticks. A time that is not ahead of the clock does
        // nothing.
        while (_time < time)
        {
            float next = Math.Min(time, _time + Tick);
            for (int i = 0; i < _players.Length; i++)
            {
                Advance(_players[i], _script.Steps[i], next);
            }

            // Set only after all players have advanced, because Advance reads it as the previous
            // moment.
            _time = next;
        }
    }

    private static Vector3 NodeOf(Transform figure, string node) => (figure.Find(node) ?? figure).Position;

    /// <summary>
    /// "a" is 0, "b" is 1 and "m0" is 2. An index past the end takes the last figure, so with two
    /// figures "m1" is the target.
    /// </summary>
    private Transform Figure(string who) => _figures[Math.Min(who is "a" ? 0 : who is "b" ? 1 : who[1] - '0' + 2, _figures.Length - 1)];

    /// <summary>
    /// Without a named partner the caster aims at the target, and any other figure at the caster.
    /// </summary>
    private Transform OtherOf(EffectStep step) => Figure(step.Other ?? (step.At == "a" ? "b" : "a"));

    private EffectPlayer AddPlayer(EffectStep step, EffectSide side)
    {
        EffectPlayer player = new SceneObject(step.Effect, Transform).AddComponent<EffectPlayer>();
        player.PlayOnEnable = false;
        player.Effect = step.Recipe;
        player.Side = side;
        player.Size = step.Size;
        player.Seed = 7;
        player.Quality = 4;
        player.Source = Figure(step.At);
        player.Target = OtherOf(step);
        player.Transform.Position = Figure(step.At).Position;
        return player;
    }

    private void Advance(EffectPlayer player, EffectStep step, float time)
    {
        if (time <= step.Start)
        {
            return;
        }

        // True only in the tick in which the clock passes the step's start.
        bool begins = _time <= step.Start;
        if (step.Flight > 0)
        {
            float share = begins ? 0 : Mathf.Clamp01((time - step.Start) / step.Flight);
            var place = Vector3.Lerp(NodeOf(Figure(step.At), step.From), NodeOf(OtherOf(step), step.To), share);
            // The factor 4 * share * (1 - share) is 0 at both ends and 1 halfway, so Arch is the
            // height at the middle: 0.3 adds 0.3 there and 0.225 at a quarter.
            player.Transform.Position = place + (Vector3.UnitY * step.Arch * 4 * share * (1 - share));
        }

        // Only time after the start counts: from 0.49 to 0.51 with a start of 0.5, the player gets
        // 0.01 s.
        player.Simulate(time - Math.Max(_time, step.Start), restart: begins);
        // A flight ends on arrival. Stop is measured on the script's clock, not from the step's
        // start, and its default is never reached.
        if (time >= (step.Flight > 0 ? step.Start + step.Flight : step.Stop))
        {
            player.Stop();
        }
    }
}
