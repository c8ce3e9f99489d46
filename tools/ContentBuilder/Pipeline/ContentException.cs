namespace Vexmoor.ContentBuilder;

/// <summary>A fault in a source that a step cannot read past. Line 0 means the file as a whole.</summary>
public sealed class ContentException(string file, int line, string message) : Exception(message)
{
    public string File { get; } = file;

    public int Line { get; } = line;
}
