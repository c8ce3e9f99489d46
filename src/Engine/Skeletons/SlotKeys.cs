/*
 * Applies a slot's alpha and attachment keys. Rest runs first, since Add adds alpha relative to
 * the slot's own.
 */
namespace Vexmoor.Engine;

/// <summary>What an animation does to one slot.</summary>
public sealed class SlotKeys
{
    public string Name = "";
    public PoseKey[] Alpha = [];
    public AttachmentKey[] Shows = [];

    internal int Index { get; set; }

    internal void Rest(SkeletonSlot slot)
    {
        if (Alpha.Length > 0)
        {
            slot.Color = slot.Color.WithAlpha(slot.Data.Color.A);
        }

        if (Shows.Length > 0)
        {
            slot.Show();
        }
    }

    internal void Add(SkeletonSlot slot, float time, float weight)
    {
        if (Alpha.Length > 0)
        {
            slot.Color = slot.Color.WithAlpha(slot.Color.A + (PoseKey.Sample(Alpha, time).X - slot.Data.Color.A) * weight);
        }

        // Finds the last key not after time; before the first, the index ends at -1 and nothing is
        // shown anew.
        int key = Shows.Length - 1;
        while (key >= 0 && Shows[key].Time > time)
        {
            key--;
        }

        // Attachments can't blend, so they switch at half weight.
        if (key >= 0 && weight >= 0.5f)
        {
            slot.Show(Shows[key].Name);
        }
    }
}
