namespace Vexmoor.ContentBuilder;

/// <summary>A record that stands at the top of a file, under a name by which others refer to it.</summary>
internal sealed class SourceRecord(RecordKind kind, SourceText name, SourceMap body)
{
    public RecordKind Kind => kind;

    public SourceText Name => name;

    public SourceMap Body => body;

    /// <summary>It holds a value by star, or names a record that does, and so is made once for each star.</summary>
    public bool HasStars { get; set; }

    /// <summary>The records that it names without saying which star.</summary>
    public HashSet<SourceRecord> Follows { get; } = [];

    /// <summary>One id, or one for each star.</summary>
    public uint[] Ids { get; set; } = [0];
}
