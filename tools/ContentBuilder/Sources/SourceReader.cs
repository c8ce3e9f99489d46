/*
 * Turns one YAML document into a tree of SourceNodes by pulling events from the parser. Read
 * handles the frame of the stream and leaves the body to ReadNode, which calls itself for lists
 * and ReadMap for mappings. They share the parser's position, so each must consume exactly the
 * events of its own node.
 */
using YamlDotNet.Core;
using YamlDotNet.Core.Events;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// Reads a YAML file into nodes that know their lines. All values stay texts; the field they go into gives them their meaning.
/// </summary>
internal sealed class SourceReader(string file, string text)
{
    private readonly Parser _parser = new(new StringReader(text));

    public SourceMap Read()
    {
        try
        {
            _parser.Consume<StreamStart>();
            // An empty file, or one with nothing but comments, has no document and counts as a
            // mapping without entries.
            if (!_parser.TryConsume<DocumentStart>(out _))
            {
                return new SourceMap(file, 1, []);
            }

            SourceMap top = ReadNode().AsMap("A file");
            _parser.Consume<DocumentEnd>();
            // After a second "---" another document follows instead of the end of the stream.
            return _parser.Accept<StreamEnd>(out _) ? top : throw new ContentException(file, Line, "Leave out the line of dashes.");
        }
        catch (Exception fault) when (fault is YamlException or InvalidOperationException)
        {
            // A YamlException knows its place; for the other kind the parser's current event has
            // to give the line, or 0 if there is none.
            throw fault is YamlException yaml
                ? new ContentException(file, (int)yaml.Start.Line, $"This is no valid YAML: {yaml.Message}")
                : new ContentException(file, Line, "This is no valid YAML. Look for a bracket that is not closed.");
        }
    }

    private int Line => (int)(_parser.Current?.Start.Line ?? 0);

    private SourceNode ReadNode()
    {
        if (_parser.TryConsume<Scalar>(out Scalar? scalar))
        {
            string? label = scalar.Tag.IsEmpty ? null : scalar.Tag.Value.TrimStart('!');
            // "Name:" with nothing after it is missing, and AsMap takes it as an empty mapping;
            // "Name: \"\"" is a text that happens to be empty. From "!damage 5" the label is
            // "damage".
            return new SourceText(file, (int)scalar.Start.Line, scalar.Value, label, scalar is { Value: "", Style: ScalarStyle.Plain });
        }

        if (_parser.TryConsume<SequenceStart>(out SequenceStart? start))
        {
            var list = new SourceList(file, (int)start.Start.Line, []);
            while (!_parser.TryConsume<SequenceEnd>(out _))
            {
                list.Items.Add(ReadNode());
            }

            return list;
        }

        if (_parser.Accept<AnchorAlias>(out AnchorAlias? alias))
        {
            throw new ContentException(file, (int)alias.Start.Line, "To use something twice, define it and write $name.");
        }

        // Whatever is left must begin a mapping, or Consume in ReadMap throws a YamlException,
        // which Read turns into a fault.
        return ReadMap();
    }

    private SourceMap ReadMap()
    {
        var map = new SourceMap(file, (int)_parser.Consume<MappingStart>().Start.Line, []);
        while (!_parser.TryConsume<MappingEnd>(out _))
        {
            SourceNode first = ReadNode();
            // YAML also allows a list or a mapping as a key, so the key is read like any node and
            // refused afterwards.
            SourceText key = first as SourceText ?? throw first.Fault("A name must stand before the colon.");
            if (map[key.Value] != null)
            {
                throw key.Fault($"'{key.Value}' stands here twice. Several of a kind are a list: begin each with \"- \".");
            }

            map.Entries.Add(new SourceEntry(key, ReadNode()));
        }
        return map;
    }
}
