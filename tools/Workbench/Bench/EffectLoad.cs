namespace Vexmoor.Workbench;

/// <summary>
/// The effects of the heavy scenes: blows, casts, states and skills all over the board, as many as keep up a number of particles.
/// </summary>
public sealed class EffectLoad : Component, IUpdate
{
    private const int Players = 255, StartsInAFrame = 2;

    private static readonly string[] Mix =
    [
        "hit-strike", "cast-ember", "state-burn", "bits-stone", "nanny", "hit-critical", "cast-tide", "state-stun", "heather", "menhir",
        "hit-bash", "state-heal", "mossback", "cloud-strike", "level-up", "bomb-land", "state-poison",
    ];

    private EffectPlayer[] _players = [];
    private int _particles;
    private int _next;

    public static void Build(int particles)
    {
        EffectLoad load = new SceneObject("Effects").AddComponent<EffectLoad>();
        (load._particles, load._players) = (particles, [.. Enumerable.Range(0, Players).Select(load.AddPlayer)]);
    }

    public void Update()
    {
        foreach (EffectPlayer player in _players)
        {
            if (player.IsPlaying && player.State.Age > 2 * player.Duration)
            {
                player.Stop();
            }
        }

        for (int i = 0; i < StartsInAFrame && EffectDirector.ParticleCount < _particles; i++)
        {
            _players[_next++ % Players].Play();
        }
    }

    private EffectPlayer AddPlayer(int number)
    {
        EffectPlayer player = new SceneObject("Effect", Transform).AddComponent<EffectPlayer>();
        player.Transform.Position = StageProps.FieldAt(number * 3 % 8, number * 5 / 8 % 8);
        player.PlayOnEnable = false;
        player.Seed = number + 1;
        player.Side = (EffectSide)(number % 2);
        player.Effect = Assets.Load<ParticleEffect>(Mix[number % Mix.Length]);

        // Once through, so that its lists have their size before anything is measured.
        player.Simulate(0.1f);
        player.Simulate(0.1f, restart: false);
        player.Clear();
        return player;
    }
}
