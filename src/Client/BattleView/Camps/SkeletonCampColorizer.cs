/*
 * Sets the camp's colour, alpha included, on each named slot that the skeleton has; the base class
 * decides when.
 */
namespace Vexmoor.Client;

/// <summary>Tints slots of a skeleton by camp.</summary>
public sealed class SkeletonCampColorizer : SkeletonColorizer
{
    public CampColors Tint = new();
    public string[] SlotNames = [];

    protected override void Apply(Skeleton skeleton)
    {
        foreach (string name in SlotNames)
        {
            skeleton.FindSlot(name)?.Color = Tint.ColorOf(CampIdx);
        }
    }
}
