using System.Reflection;
using System.Text.Json;
using System.Text.RegularExpressions;
using System.Xml.Linq;

namespace Vexmoor.ContentBuilder;

/// <summary>Gives the summaries that stand in the code, from the file that the compiler writes beside each assembly.</summary>
internal static partial class CodeComments
{
    private static readonly Dictionary<Assembly, Dictionary<string, string>> Summaries = [];

    /// <summary>The summary of a class, or of a field or property of one; empty without any.</summary>
    public static string Of(MemberInfo member)
    {
        Assembly assembly = member.Module.Assembly;
        if (!Summaries.TryGetValue(assembly, out Dictionary<string, string>? known))
        {
            string file = Path.ChangeExtension(assembly.Location, ".xml");
            Summaries[assembly] = known = File.Exists(file) ? Read(file) : [];
        }

        char kind = member is Type ? 'T' : member is FieldInfo ? 'F' : 'P';
        string name = member is Type type ? NameOf(type) : $"{NameOf(member.DeclaringType!)}.{member.Name}";
        return known.GetValueOrDefault($"{kind}:{name}", "");
    }

    private static Dictionary<string, string> Read(string file) =>
        (from member in XDocument.Load(file).Descendants("member")
         where member.Element("summary") != null
         select (Name: member.Attribute("name")!.Value, Text: TextOf(member.Element("summary")!)))
        .ToDictionary(member => member.Name, member => member.Text);

    private static string NameOf(Type type) =>
        (type.IsGenericType ? type.GetGenericTypeDefinition() : type).FullName!.Replace('+', '.');

    private static string TextOf(XElement summary) => Gaps().Replace(string.Concat(summary.Nodes().Select(node => node switch
    {
        XElement element => (element.Attribute("cref")?.Value.Split('.', ':')) switch
        {
            ["P", .., var field] => $"'{JsonNamingPolicy.CamelCase.ConvertName(field)}'",
            [.., var name] => name,
            _ => element.Attribute("langword")?.Value ?? element.Value,
        },
        _ => ((XText)node).Value,
    })), " ").Trim();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Gaps();
}
