namespace Vexmoor.Engine;

/// <summary>A set of attachments. What a skin lacks comes from the one named "default".</summary>
public sealed class SkinData
{
    public const string Default = "default";

    public string Name = Default;
    public SlotAttachment[] Attachments = [];

    public SlotAttachment? Find(string slot, string name)
    {
        foreach (SlotAttachment attachment in Attachments)
        {
            if (attachment.Slot == slot && attachment.Name == name)
            {
                return attachment;
            }
        }
        return null;
    }
}
