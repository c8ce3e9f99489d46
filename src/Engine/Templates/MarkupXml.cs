using System.Xml;
using System.Xml.Linq;

namespace Vexmoor.Engine;

/// <summary>Reads the XML source of a template or controller.</summary>
public static class MarkupXml
{
    /// <exception cref="XmlException">The text is not well-formed.</exception>
    public static MarkupElement Parse(string xml) => Convert(XElement.Parse(xml, LoadOptions.SetLineInfo));

    private static MarkupElement Convert(XElement element) => new(
        element.Name.LocalName,
        LineOf(element),
        [.. element.Attributes().Select(attribute => new MarkupAttribute(attribute.Name.LocalName, attribute.Value, LineOf(attribute)))],
        [.. element.Elements().Select(Convert)],
        element.HasElements ? "" : element.Value);

    private static int LineOf(IXmlLineInfo node) => node.LineNumber;
}
