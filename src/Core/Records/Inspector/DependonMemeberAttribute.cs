using System.Collections;

namespace Vexmoor.Core;

/// <summary>A record editor shows the member only while another one has one of the values, or with "!" before its name none.</summary>
public sealed class DependonMemeberAttribute(string memberName, params object?[] validValues) : Attribute
{
    public string MemberName { get; } = memberName.StartsWith('!') ? memberName[1..] : memberName;

    public object?[] Values { get; } = validValues;

    public bool Valid { get; } = !memberName.StartsWith('!');

    /// <summary>A list is compared by its length.</summary>
    public bool Check(object? value) => Values.Contains(value is ICollection list ? list.Count : value) == Valid;
}
