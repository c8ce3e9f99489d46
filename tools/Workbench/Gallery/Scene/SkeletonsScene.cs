namespace Vexmoor.Workbench;

/// <summary>The rigs, with skins, recoloured slots, a switched shader and things between and on their parts.</summary>
public sealed class SkeletonsScene() : CardsScene("Skeletons")
{
    private static readonly string[] Moves = ["walk", "cheer", "idle"];
    private static readonly Vector2 Hand = new(16, -39);

    public void Playing()
    {
    }

    /// <summary>The first figure blends from one animation into the next.</summary>
    public void Blending()
    {
        int next = 0;
        Repeat(2, () => Find<SkeletonAnimation>("Hero").AnimationName = Moves[next++ % Moves.Length]);
    }

    public void HalfRate() => SkeletonRenderer.FastMode = true;

    protected internal override void Open()
    {
        base.Open();
        Find<SkeletonAnimation>("Fox").skeleton!.FindSlot("cloak")!.Color = Theme.Color("sky.500");
        Find<SkeletonAnimation>("FoeBanner").skeleton!.FindSlot("cloth")!.Color = StageProps.FoeColor;

        SkeletonAnimation caster = Find<SkeletonAnimation>("Caster");
        (SkeletonBone arm, Transform held) = (caster.skeleton!.FindBone("arm-r")!, Find("Held"));
        caster.UpdateComplete += _ => held.LocalPosition = Vector2.Transform(Hand, arm.World).WithZ(-1);
    }

    protected internal override void Close() => SkeletonRenderer.FastMode = false;
}
