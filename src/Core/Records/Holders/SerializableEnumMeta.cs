namespace Vexmoor.Core;

/// <summary>Holds a parameter record whose class is chosen by a value of an enumeration.</summary>
public abstract class SerializableEnumMeta : MetaHolder
{
    /// <summary>The enumeration.</summary>
    public abstract Type TypeKey { get; }

    public abstract int TypeIntVal { get; set; }

    public void SetType(int value)
    {
        if (value != TypeIntVal || Meta is null)
        {
            TypeIntVal = value;
            ResetMeta();
        }
    }

    public override void ResetMeta() => Meta = TypeFactory.CreateInstance(MetaType);
}

/// <inheritdoc/>
public abstract class SerializableEnumMeta<T> : SerializableEnumMeta where T : struct, Enum
{
    public T Type;

    public sealed override Type TypeKey => typeof(T);

    public sealed override int TypeIntVal
    {
        get => Convert.ToInt32(Type);
        set => Type = (T)Enum.ToObject(typeof(T), value);
    }

    public sealed override Type? MetaType => GetMetaType(Type);

    public abstract Type? GetMetaType(T value);
}
