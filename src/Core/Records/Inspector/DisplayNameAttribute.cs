using System.Globalization;
using System.Reflection;

namespace Vexmoor.Core;

/// <summary>A name that a record editor shows; a localized one is a text key.</summary>
public abstract class DisplayNameAttribute(string name, bool localized) : Attribute
{
    /// <summary>Gives the text of a key, or nothing. The language service sets it.</summary>
    [field: ThreadStatic]
    public static Func<string, string?>? Translate { get; set; }

    public string Name { get; } = name;

    public bool Localized { get; } = localized;

    public string GetName() => Localized && Translate?.Invoke(Name) is { Length: > 0 } text ? text : Name;
}

public sealed class ShowNameAttribute(string name, bool localized = false) : DisplayNameAttribute(name, localized);

/// <summary>The members from here to a <see cref="GroupEndAttribute"/> stand under this title.</summary>
public sealed class GroupAttribute(string name, bool localized = false) : DisplayNameAttribute(name, localized);

public sealed class GroupEndAttribute : Attribute;

/// <summary>Labels a list's elements: {0} in the name is the index plus the offset.</summary>
public sealed class ElementShowNameAttribute(string name, int showOffset = 0) : Attribute
{
    public string Name { get; } = name;

    public int ShowOffset { get; } = showOffset;

    public string GetShowName(int idx) => string.Format(CultureInfo.InvariantCulture, Name, idx + ShowOffset);
}

public static class DisplayNames
{
    public static string GetShowName(this MemberInfo member) => member.GetFirstAttr<ShowNameAttribute>()?.GetName() ?? member.Name;
}
