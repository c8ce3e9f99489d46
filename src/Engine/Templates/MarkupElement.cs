/*
 * Holds a markup tree and its binary form. Write and Read mirror each other: tag, line, text,
 * attributes and children in that order, each list preceded by its count, with children handled by
 * recursion. A change to one must be made in the other too, or all that follows is read out of
 * step.
 */
namespace Vexmoor.Engine;

public readonly record struct MarkupAttribute(string Name, string Value, int Line);

/// <summary>An element of a template or controller file, as the content build stores it.</summary>
public sealed record MarkupElement(string Tag, int Line, MarkupAttribute[] Attributes, MarkupElement[] Children, string Text = "")
{
    /// <summary>
    /// Of equal names the first counts. When none matches, Array.Find returns a default struct,
    /// whose Value is null.
    /// </summary>
    public string? this[string attribute] => Array.Find(Attributes, candidate => candidate.Name == attribute).Value;

    public static MarkupElement Read(BinaryReader reader)
    {
        string tag = reader.ReadString();
        int line = reader.ReadUInt16();
        string text = reader.ReadString();
        var attributes = new MarkupAttribute[reader.ReadUInt16()];
        for (int i = 0; i < attributes.Length; i++)
        {
            attributes[i] = new MarkupAttribute(reader.ReadString(), reader.ReadString(), reader.ReadUInt16());
        }

        var children = new MarkupElement[reader.ReadUInt16()];
        for (int i = 0; i < children.Length; i++)
        {
            children[i] = Read(reader);
        }

        return new MarkupElement(tag, line, attributes, children, text);
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(Tag);
        // Line numbers and counts take 16 bits, so 65535 is the largest that survives.
        writer.Write((ushort)Line);
        writer.Write(Text);
        writer.Write((ushort)Attributes.Length);
        foreach (MarkupAttribute attribute in Attributes)
        {
            writer.Write(attribute.Name);
            writer.Write(attribute.Value);
            writer.Write((ushort)attribute.Line);
        }

        writer.Write((ushort)Children.Length);
        foreach (MarkupElement child in Children)
        {
            child.Write(writer);
        }
    }
}
