namespace Vexmoor.Core;

/// <summary>Chooses the control with which a record editor shows one field.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public abstract class PropertyAttribute : Attribute;

public sealed class ReadOnlyAttribute : PropertyAttribute;

public sealed class SortingLayerAttribute : PropertyAttribute;

public sealed class BitFlagPropertyAttribute(int bitCount) : PropertyAttribute
{
    public int BitCount { get; } = bitCount;
}

public sealed class EnumFlagAttribute(Type? enumType = null, bool isMask = true) : PropertyAttribute
{
    public Type? EnumType { get; } = enumType;

    public bool IsMask { get; } = isMask;
}

/// <summary>Picks a class of a registered family.</summary>
public sealed class TypeSelectorAttribute(Type key) : PropertyAttribute
{
    public Type TypeKey { get; } = key;
}

/// <summary>Picks a member of a class.</summary>
public sealed class MemberSelectorAttribute(Type key) : PropertyAttribute
{
    public Type TypeKey { get; } = key;
}

public sealed class DataCodeAttribute(string targetDataName) : PropertyAttribute
{
    public string TargetDataName { get; } = targetDataName;
}
