namespace Vexmoor.Core;

// How a record editor lays a value out.

public sealed class HorizontalMemberLayoutAttribute : Attribute;

public sealed class NoFoldoutAttribute : Attribute;

public sealed class CustomActiveAbilityAttribute : Attribute;

/// <summary>Draws the named member as another type.</summary>
public sealed class MemberDrawerAttribute(string? memberName, Type showType, string displayName, string tooltips) : Attribute
{
    public MemberDrawerAttribute(object enumerator, Type showType, string displayName, string tooltips)
        : this(Enum.GetName(enumerator.GetType(), enumerator), showType, displayName, tooltips)
    {
    }

    public string? MemberName { get; } = memberName;

    public Type ShowType { get; } = showType;

    public string DisplayName { get; } = displayName;

    public string Tooltips { get; } = tooltips;
}

/// <summary>Registers the editor of a kind of record.</summary>
public sealed class ResEditorAttribute(Type t) : TypeRegisterAttribute
{
    public Type ResType { get; } = t;
}
