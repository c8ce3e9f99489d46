/*
 * Serves settings texts from a dictionary; a key that was not written gives an empty text.
 */
namespace Vexmoor.Simulation;

/// <summary>Settings files held as texts in memory.</summary>
public sealed class MemoryRecordFiles : IRecordFiles
{
    private readonly Dictionary<string, string> _texts = [];

    public event Action Updated;

    public string ReadText(string key) => _texts.GetValueOrDefault(key, "");

    public void Write(string key, string json)
    {
        // Stored before the event, so a handler that rereads gets the new text.
        _texts[key] = json;
        Updated?.Invoke();
    }
}
