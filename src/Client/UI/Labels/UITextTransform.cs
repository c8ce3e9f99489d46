/*
 * Reshapes a text mesh in two passes over its characters, each a quad of four vertices. The first
 * pass sums how much wider the line becomes, and the second starts half of that to the left and
 * moves each quad into place. Both need the same growth per character, or the line drifts off
 * centre.
 */
namespace Vexmoor.Client;

/// <summary>
/// Scales and lifts the characters of a line along two curves, which run from 0 at its start to 1 at its end. The line stays centred.
/// </summary>
public sealed class UITextTransform : MeshEffect
{
    public AnimationCurve ScaleCurve { get; set => Change(ref field, value); } = AnimationCurve.Linear(0, 1, 1, 1);

    /// <summary>In font sizes.</summary>
    public AnimationCurve YCurve { get; set => Change(ref field, value); } = AnimationCurve.Linear(0, 0, 1, 0);

    public float ExtraSpace { get; set => Change(ref field, value); }

    public override bool RunsWhileDisabled => true;

    public override void ModifyMesh(UIMesh mesh)
    {
        int count = mesh.Vertices.Length / 4;
        float fontSize = (Graphic as Text)?.FontSize ?? 0;
        float totalGrowth = (count - 1) * ExtraSpace;
        for (int i = 0; i < count; i++)
        {
            // Curves are read at the middle of each character's share: of 4 characters, the first
            // is at 0.125 and the last at 0.875.
            totalGrowth += Growth(mesh.Vertices.Slice(i * 4, 4), ScaleCurve.Evaluate((i + 0.5f) / count));
        }

        // With 3 unscaled characters and an ExtraSpace of 4, the total is 8 and the shifts are -4,
        // 0 and 4.
        float offset = -totalGrowth / 2;
        for (int i = 0; i < count; i++)
        {
            Span<UIVertex> quad = mesh.Vertices.Slice(i * 4, 4);
            float along = (i + 0.5f) / count, scale = ScaleCurve.Evaluate(along), growth = Growth(quad, scale);
            Vector3 middle = (quad[0].Position + quad[2].Position) / 2;
            var shift = new Vector3(offset + growth / 2, YCurve.Evaluate(along) * fontSize, 0);
            foreach (ref UIVertex corner in quad)
            {
                corner.Position = middle + (corner.Position - middle) * scale + shift;
            }

            offset += growth + ExtraSpace;
        }
    }

    /// <summary>
    /// A quad 10 wide at scale 1.5 grows by 5. It must be measured before its corners move.
    /// </summary>
    private static float Growth(Span<UIVertex> quad, float scale) => (scale - 1) * (quad[1].Position.X - quad[0].Position.X);
}
