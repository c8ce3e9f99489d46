using System.Diagnostics.CodeAnalysis;

namespace Vexmoor.Client;

/// <summary>A source of texts that comes before the tables and the language file, such as the server.</summary>
public interface ILocalizationExt
{
    bool GetText(string language, string key, [NotNullWhen(true)] out string? text);
}
