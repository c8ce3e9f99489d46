namespace Vexmoor.Core;

/// <summary>A dictionary that is stored as two parallel lists.</summary>
public class SerializableDict<TKey, TValue> : Dictionary<TKey, TValue>, ISerializationHooks where TKey : notnull
{
    [Stored]
    private List<TKey>? _keys;

    [Stored]
    private List<TValue>? _values;

    public void OnBeforeSerialize()
    {
        _keys = [.. Keys];
        _values = [.. Values];
    }

    public void OnAfterDeserialize()
    {
        if (_keys is null || _values is null)
        {
            return;
        }

        Clear();
        foreach ((TKey? key, TValue? value) in _keys.Zip(_values))
        {
            if (key is null || !TryAdd(key, value))
            {
                Log.Error($"The stored dictionary's key \"{key}\" is missing or repeated; the entries from there on are dropped.");
                break;
            }
        }

        _keys = null;
        _values = null;
    }
}
