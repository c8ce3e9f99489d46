/*
 * Works out by arithmetic which particles of a layer are alive, and keeps no list of them. The
 * constructor narrows the range of numbers from the run's age and rounds; MoveNext then tests each
 * number in it and builds a Particle. Numbers run on through the rounds, as round times Count plus
 * index.
 */
namespace Vexmoor.Engine;

/// <summary>Walks the particles of a layer that are alive at the age of a run, oldest first.</summary>
public struct LivingParticles
{
    private readonly EffectRun _run;
    private readonly EffectLayer _layer;
    private readonly Emission _emission;
    private readonly int _key;
    private readonly int _end;
    private readonly float _round;
    private int _number;

    internal LivingParticles(EffectRun run, int layer)
    {
        EffectTiming timing = run.Effect.Timing;
        _run = run;
        _layer = run.Effect.Layers[layer];
        // Keeps the chances of layers apart: seed 3 and layer 2 give 194.
        _key = (run.Seed * 64) + layer;
        _emission = _layer.Emission;
        _round = timing.Loops && !_emission.IsLasting ? timing.Length : 0;
        float since = run.Age - _emission.Start;
        // With rounds of 2 s, During 2, a longest life of 1 and 7 s gone, rounds 2 to 3 can hold
        // living particles.
        int firstRound = _round > 0 ? Math.Max(0, (int)MathF.Floor((since - _emission.During - _emission.Life.Most) / _round)) : 0;
        int lastRound = _round > 0 ? (int)(since / _round) : 0;
        bool isOver = _emission.IsLasting
            ? !timing.Loops && run.Age >= timing.Length
            : _round == 0 && since >= _emission.During + _emission.Life.Most;
        _number = firstRound * _emission.Count;
        _end = since < 0 || isOver || run.Fade <= 0 || (run.IsWeak && timing.IsOptional) ? 0 : (lastRound + 1) * _emission.Count;
    }

    public Particle Current { get; private set; }

    public readonly LivingParticles GetEnumerator() => this;

    public bool MoveNext()
    {
        while (_number < _end)
        {
            int number = _number++;
            (int round, int index) = Math.DivRem(number, _emission.Count);
            float born = _emission.Start + (round * _round) + (_emission.During * index / _emission.Count);
            float age = _run.Age - born;
            float life = _emission.IsLasting ? _run.Effect.Timing.Length : _emission.Life.At(Dice.Hash(number, 1, _key));
            // Lives differ, so the range also holds numbers unborn or gone. After a stop, those
            // already born live on.
            if (age < 0 || (!_emission.IsLasting && (age >= life || born > _run.StopAge)))
            {
                continue;
            }

            if (!_run.IsWeak || Dice.Hash(number, 13, _key) < _emission.WeakShare)
            {
                Current = new Particle(_run, _layer, _key, number, index, age, life);
                return true;
            }
        }

        return false;
    }
}
