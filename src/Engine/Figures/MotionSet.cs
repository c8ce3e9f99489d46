namespace Vexmoor.Engine;

/// <summary>
/// The clips that figures of one kind share, and the controller that plays them. Every state has a flag of its own name and a
/// number "name_speed". A looping state begins from rest when its flag is set and lasts while it is; then, like one that has
/// played through, it fades to the first.
/// </summary>
public sealed class MotionSet(ModelMotion[] motions) : Asset, IStoredAsset
{
    public const float BlendSeconds = 0.1f;

    /// <summary>The first is the one that a figure rests in.</summary>
    public IReadOnlyList<ModelMotion> Motions => motions;

    public AnimatorController Controller => field ??= new AnimatorController(
        [.. motions.Select(motion =>
            new AnimatorState(motion.Name, new Clip(motion, motion == motions[0]), SpeedParameter: SpeedOf(motion)))],
        [
            .. motions.Select(motion => new AnimatorParameter(motion.Name, AnimatorParameterKind.Bool)),
            .. motions.Select(motion => new AnimatorParameter(SpeedOf(motion), AnimatorParameterKind.Float, 1)),
        ],
        [
            .. motions.Skip(1).Where(motion => motion.End != MotionEnd.Hold).Select(WayBack),
            .. motions.Skip(1).Where(motion => motion.End == MotionEnd.Loop).Select(WayIn),
        ])
    { Name = Name };

    public static Asset Read(BinaryReader reader) => new MotionSet(reader.ReadEach(() => ModelMotion.Read(reader)));

    public static void Write(BinaryWriter writer, IReadOnlyCollection<ModelMotion> motions) =>
        writer.WriteEach(motions, motion => motion.Write(writer));

    public ModelMotion? Find(string name)
    {
        foreach (ModelMotion motion in motions)
        {
            if (motion.Name == name)
            {
                return motion;
            }
        }

        return null;
    }

    private static string SpeedOf(ModelMotion motion) => motion.Name + "_speed";

    private AnimatorTransition WayIn(ModelMotion loop) =>
        new(motions[0].Name, loop.Name, [AnimatorCondition.Is(loop.Name, true)], Seconds: BlendSeconds);

    private AnimatorTransition WayBack(ModelMotion motion) => motion.End == MotionEnd.Loop
        ? new AnimatorTransition(motion.Name, motions[0].Name, [AnimatorCondition.Is(motion.Name, false)], Seconds: BlendSeconds)
        : new AnimatorTransition(motion.Name, motions[0].Name, [], ExitTime: 1, BlendSeconds);

    private sealed class Clip(ModelMotion motion, bool isRest)
        : AnimationClip(motion.Name, motion.Length, motion.End == MotionEnd.Loop,
            motion.Event == "" ? [] : [new(motion.EventTime, motion.Event)])
    {
        public override void Sample(Animator animator, float time, float weight)
        {
            // Each figure rests out of step with the others, or a whole crowd would blink at once.
            if (isRest)
            {
                time = Mathf.Repeat(time + Length * (animator.Id % 1000 * 0.618f), Length);
            }

            animator.GetComponent<ModelRenderer>()?.Mix(motion.Tracks, time, weight, animator.SampledWeight);
        }
    }
}
