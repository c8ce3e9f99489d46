/*
 * Shows a page of rigs whose slots, skins and parts are changed from code. Open makes the changes
 * through WithSkeleton, which repeats them when a skeleton is made anew, and ties an object to a
 * bone. The states then choose how the rigs are driven: as they are, blending, by a simulator or
 * at a lower rate. Two of them change global settings, which Close puts back.
 */
namespace Vexmoor.Workbench;

/// <summary>The rigs, with skins, recoloured slots, a switched shader and things between and on their parts.</summary>
public sealed class SkeletonsScene() : CardsScene("Skeletons")
{
    private static readonly string[] Moves = ["walk", "cheer", "idle"];
    private static readonly Vector2 Hand = new(16, -39);

    /// <summary>
    /// Nothing to add: Open has already set the rigs up.
    /// </summary>
    public void Playing()
    {
    }

    /// <summary>The first figure blends from one animation into the next.</summary>
    public void Blending()
    {
        int next = 0;
        // Walks at once, cheers after 2 s, idles after 4 s and then begins again; the counter
        // lives on in the closure.
        Repeat(2, () => Find<SkeletonAnimation>("Hero").AnimationName = Moves[next++ % Moves.Length]);
    }

    /// <summary>The game's clock stands still; a simulator moves everything.</summary>
    public void Previewed()
    {
        AnimSimulator simulator = Page.AddComponent<AnimSimulator>();
        // With the clock stopped, movement comes only from the simulator's own updates, called in
        // every frame below.
        Time.Scale = 0;
        simulator.Restart();
        Repeat(0, simulator.DoUpdate);
    }

    public void HalfRate() => SkeletonRenderer.FastMode = true;

    protected internal override void Open()
    {
        base.Open();
        WithSkeleton("Fox", skeleton => skeleton.FindSlot("cloak")!.Color = Theme.Color("sky.500"));
        WithSkeleton("FoeBanner", skeleton => skeleton.FindSlot("cloth")!.Color = StageProps.FoeColor);
        WithSkeleton("Fox", skeleton => skeleton.FindSlot("lantern")!.Attachment = AttachmentOf("art/gift-2"));
        ShowPart("lantern");

        SkeletonBone arm = null!;
        Transform held = Find("Held");
        // Stored in a variable that the handler below reads, so after a reset it follows the new
        // bone and not one of the discarded skeleton.
        WithSkeleton("Caster", skeleton => arm = skeleton.FindBone("arm-r")!);
        // Placed after the skeleton's update, when the bone has its pose for the frame. The hand's
        // offset is turned and moved with the bone, and -1 sets the object apart in depth.
        Find<SkeletonAnimation>("Caster").UpdateComplete += _ => held.LocalPosition = Vector2.Transform(Hand, arm.World).WithZ(-1);
    }

    /// <summary>
    /// Both values are global and would otherwise slow or freeze the next scene.
    /// </summary>
    protected internal override void Close() => (SkeletonRenderer.FastMode, Time.Scale) = (false, 1);

    private static RegionAttachment AttachmentOf(string sprite)
    {
        Sprite whole = Assets.Load<Sprite>(sprite)!;
        var attachment = new RegionAttachment();
        new SpriteAttachmentLoader(
            new Sprite(whole.Texture) { PixelsPerUnit = 4, Pivot = new Vector2(0.5f, 0.85f) }, Shader.Parse("Sprites/Skeleton"))
            .LoadRegion(attachment);
        return attachment;
    }

    private void ShowPart(string region)
    {
        MeshRenderer part = Find<MeshRenderer>("Part");
        part.Mesh = Find<SkeletonRenderer>("Hero").skeletonDataAsset!.atlasAssets[0]!.GenerateMesh(region,
            mesh: null, out Material? material, scale: 0.6f);
        part.SharedMaterial = material;
    }

    /// <summary>Now, and whenever the skeleton is made anew.</summary>
    private void WithSkeleton(string name, Action<Skeleton> change)
    {
        SkeletonRenderer renderer = Find<SkeletonRenderer>(name);
        change(renderer.skeleton!);
        // Reads the skeleton from the renderer again, as a reset replaces the one that was changed
        // above.
        renderer.OnReset += _ => change(renderer.skeleton!);
    }
}
