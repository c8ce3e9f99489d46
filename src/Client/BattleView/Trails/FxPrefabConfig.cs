using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Settings that an effect's template carries for the code that shows it.</summary>
public sealed class FxPrefabConfig : Component
{
    public List<Param> Params = [];

    /// <summary>The type's default when the key is missing or its value is no such thing.</summary>
    public T? GetParamValue<T>(string key)
        where T : IParsable<T>
    {
        foreach (Param param in Params)
        {
            if (param.Key == key && T.TryParse(param.Value, CultureInfo.InvariantCulture, out T? value))
            {
                return value;
            }
        }

        return default;
    }

    public sealed class Param
    {
        public string Key = "";
        public string Value = "";
    }
}
