namespace Vexmoor.ContentBuilder;

/// <summary>A piece of a source file, and where it was written.</summary>
internal abstract record SourceNode(string File, int Line)
{
    /// <summary>The "$name" that has put this in; null where it stands as it was written.</summary>
    public SourceText? Use { get; init; }

    public ContentException Fault(string message) => new(File, Line, message);

    /// <summary>A fault of the place in which this stands, not of what it is.</summary>
    public ContentException Misfit(string message) => (Use ?? this).Fault(message);

    public SourceText Text(string text) => new(File, Line, text) { Use = Use };

    public SourceMap Map(params (string Key, SourceNode Value)[] entries) =>
        new(File, Line, [.. entries.Select(entry => new SourceEntry(Text(entry.Key), entry.Value))]);

    /// <summary>Nothing at all counts as a mapping without entries.</summary>
    public SourceMap AsMap(string what) => this switch
    {
        SourceMap map => map,
        SourceText { IsMissing: true } => Map(),
        _ => throw Misfit($"{what} is written as \"Field: value\" lines, or as {{Field: value, ...}}."),
    };

    /// <summary>All values in and below this node.</summary>
    public IEnumerable<SourceText> Values() => this switch
    {
        SourceText text => [text],
        SourceList list => list.Items.SelectMany(item => item.Values()),
        _ => ((SourceMap)this).Entries.SelectMany(entry => entry.Value.Values()),
    };
}

/// <summary>A single value. Its label (!damage) is the name by which texts show it.</summary>
internal sealed record SourceText(string File, int Line, string Value, string? Label = null, bool IsMissing = false)
    : SourceNode(File, Line);

internal sealed record SourceList(string File, int Line, List<SourceNode> Items) : SourceNode(File, Line);

internal sealed record SourceEntry(SourceText Key, SourceNode Value);

internal sealed record SourceMap(string File, int Line, List<SourceEntry> Entries) : SourceNode(File, Line)
{
    public SourceNode? this[string key] => Entries.Find(entry => entry.Key.Value == key)?.Value;

    public SourceMap Without(string key) => this with { Entries = Entries.FindAll(entry => entry.Key.Value != key) };
}
