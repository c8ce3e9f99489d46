using System.Text.Json;

namespace Vexmoor.Core;

/// <summary>What both kinds of holder share: a parameter record that is stored as JSON text inside the member <c>_v</c>.</summary>
public abstract class MetaHolder : ISerializationHooks
{
    [Stored]
    private string? _v;

    /// <summary>The parameter record, an object of <see cref="MetaType"/>.</summary>
    public object? Meta { get; set; }

    public abstract Type? MetaType { get; }

    private protected string? StoredText => _v;

    public abstract void ResetMeta();

    public virtual void OnBeforeSerialize() => _v = Meta is null ? null : JsonMapper.ToJson(Meta);

    /// <summary>A record that is already of the right class stays the same object.</summary>
    public virtual void OnAfterDeserialize()
    {
        if (Meta is null || Meta.GetType() != MetaType)
        {
            Meta = TypeFactory.CreateInstance(MetaType);
        }

        try
        {
            if (Meta is not null)
            {
                JsonMapper.FromJsonOverwrite(_v, Meta);
            }
        }
        catch (JsonException exception)
        {
            Log.Error($"The {MetaType?.Name} of a {GetType().Name} is damaged and was not read: {exception.Message} Record: {_v}");
        }

        _v = null;
    }
}
