namespace Vexmoor.Workbench;

/// <summary>The effects of the heavy scenes: blows, casts, states and skills all over the board, each starting anew when it ends.</summary>
public static class EffectLoad
{
    private static readonly string[] Mix =
    [
        "hit-strike", "cast-ember", "state-burn", "bits-stone", "nanny", "hit-critical", "cast-tide", "state-stun", "heather", "menhir",
        "hit-bash", "state-heal", "mossback", "cloud-strike", "level-up", "bomb-land", "state-poison",
    ];

    public static void Build(int count)
    {
        for (var i = 0; i < count; i++)
        {
            var player = new SceneObject("Effect").AddComponent<EffectPlayer>();
            player.Transform.Position = StageProps.FieldAt(i * 3 % 8, i * 8 / count);
            (player.Effect, player.Side) = (Assets.Load<ParticleEffect>(Mix[i % Mix.Length]), (EffectSide)(i % 2));
            player.Finished += () => player.Play();
        }
    }
}
