namespace Vexmoor.Core;

/// <summary>Holds a behaviour class, stored by its short name in the member <c>_t</c>, and that class's parameter record.</summary>
public class SerializableMeta : MetaHolder
{
    [Stored]
    private string? _t;

    /// <summary>The behaviour class; <see cref="SetType"/> changes it together with its record.</summary>
    public Type? Type { get; set; }

    /// <summary>The stored name; it is set by writing and cleared by reading.</summary>
    public string? TypeString => _t;

    /// <summary>The base of the classes that this holder may name; null when it takes any.</summary>
    public Type? TypeKey => MetaHelper.GetFamily(GetType());

    /// <summary>This program has none of the classes that the holder may name, as the server has none that only show something.</summary>
    public bool IsForeign => TypeKey is { } family && TypeFactory.GetTypes(family) is [];

    public sealed override Type? MetaType => Type is null ? null : GetMetaType(Type);

    public virtual Type? GetMetaType(Type? type) => MetaHelper.GetResMetaType(type);

    public virtual void SetType(Type? t)
    {
        if (t != Type)
        {
            Type = t;
            ResetMeta();
        }
    }

    /// <summary>Makes a record of the current class; fields that the old record also has keep their values.</summary>
    public override void ResetMeta() => Meta = MetaType is { } metaType
        ? JsonMapper.FromJson(JsonMapper.ToJson(Meta), metaType) ?? TypeFactory.CreateInstance(metaType)
        : null;

    public override void OnBeforeSerialize()
    {
        _t = Type?.Name;
        if (Type is null)
        {
            Meta = null;
        }

        base.OnBeforeSerialize();
    }

    public override void OnAfterDeserialize()
    {
        Type = string.IsNullOrEmpty(_t) ? null : Resolve(_t);
        _t = null;
        base.OnAfterDeserialize();
    }

    private Type? Resolve(string name)
    {
        Type? type = TypeFactory.GetTypeByName(name);
        if (type is not null && (TypeKey is null || type.IsAssignableTo(TypeKey)))
        {
            return type;
        }

        if (type is null && IsForeign)
        {
            return null;
        }

        string problem = type is null ? "is not a registered class" : $"is not a {TypeKey?.Name}";
        Log.Error($"\"{name}\" {problem}, so this {GetType().Name} stays empty. Record: {StoredText}");
        return null;
    }
}
