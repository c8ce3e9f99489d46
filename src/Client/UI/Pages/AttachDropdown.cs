namespace Vexmoor.Client;

/// <summary>An entry of a <see cref="UIAttachDropdown"/>.</summary>
public sealed class AttachDropdown
{
    public uint attchTab;
    public bool isChoose;

    /// <summary>The text key of its label.</summary>
    public string name = "";

    /// <summary>The sprite of a badge beside it; empty for none.</summary>
    public string isFireIcon = "";

    public bool isRedPoint;

    public static AttachDropdown CreatAttachDropdown(uint attchTab, bool isChoose, string name, string isFireIcon, bool isRedPoint) =>
        new() { attchTab = attchTab, isChoose = isChoose, name = name, isFireIcon = isFireIcon, isRedPoint = isRedPoint };
}
