namespace Vexmoor.Client;

/// <summary>Lets slots of a skeleton show another attachment for each camp.</summary>
public sealed class SkeletonAttachmentColorizer : SkeletonColorizer
{
    public SkeletonAttachment[] Attachs = [];

    protected override void Apply(Skeleton skeleton)
    {
        foreach (SkeletonAttachment entry in Attachs)
        {
            string name = entry.AttachNames.Length == 0 ? "" : entry.AttachNames[Math.Min(CampIdx, entry.AttachNames.Length - 1)];
            skeleton.FindSlot(entry.Slot)?.Attachment = name == "" ? null : skeleton.GetAttachment(entry.Slot, name);
        }
    }

    public sealed class SkeletonAttachment
    {
        public string Slot = "";

        /// <summary>For the own, the other and no camp; the last serves the remaining ones, and an empty name shows nothing.</summary>
        public string[] AttachNames = [];
    }
}
