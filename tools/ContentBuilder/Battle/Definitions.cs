/*
 * Replaces $name and $(name) in the source of a record by the bodies stored under those names. Add
 * must have stored a body before Expand meets its name. Expand walks the nodes and hands each name
 * to Resolve, which binds the arguments in a new scope and expands the body there in turn. The
 * record's name and the nesting depth are kept in fields, so one instance expands one record at a
 * time. Nodes are copied and not changed, so a body can be used again.
 */
using System.Text.RegularExpressions;
using Scope = System.Collections.Generic.Dictionary<string, Vexmoor.ContentBuilder.SourceNode>;

namespace Vexmoor.ContentBuilder;

/// <summary>What "define" gave a name to, and its putting in wherever $name stands.</summary>
internal sealed partial class Definitions
{
    /// <summary>Stands for the name of the record in which a definition is used.</summary>
    private const string OwnName = "own-name";

    /// <summary>
    /// Allows 32 uses inside each other; the next one is taken for a definition that uses itself.
    /// </summary>
    private const int MaxDepth = 32;

    private readonly Scope _bodies = [];
    /// <summary>
    /// Set by the outer Expand and read when $own-name is resolved.
    /// </summary>
    private SourceText? _recordName;
    private int _depth;

    public void Add(SourceText name, SourceNode body)
    {
        if (!_bodies.TryAdd(name.Value, body))
        {
            throw name.Fault($"'{name.Value}' is already defined in {_bodies[name.Value].File}.");
        }
    }

    public SourceNode Expand(SourceNode body, SourceText recordName)
    {
        _recordName = recordName;
        return Expand(body, []);
    }

    [GeneratedRegex(@"^\$[\w-]+$")]
    private static partial Regex Whole();

    [GeneratedRegex(@"\$\(([\w-]+)\)")]
    private static partial Regex Embedded();

    /// <summary>
    /// A list that an item expands to is spliced into the list around it: with pair as [a, b],
    /// [$pair, c] gives [a, b, c].
    /// </summary>
    private SourceNode Expand(SourceNode node, Scope scope) => node switch
    {
        SourceText text => ExpandText(text, scope),
        SourceList list => list with { Items = [.. list.Items.SelectMany(item => Spliced(Expand(item, scope)))] },
        _ => ExpandMap((SourceMap)node, scope),
    };

    private static List<SourceNode> Spliced(SourceNode node) => node is SourceList list ? list.Items : [node];

    /// <summary>Notes on the content of a definition where it is used. Of uses inside each other the outermost counts.</summary>
    private static SourceNode PutIn(SourceNode node, SourceText use) => node switch
    {
        SourceMap map => map with
        {
            Use = use,
            Entries = map.Entries.ConvertAll(entry => entry with { Key = entry.Key with { Use = use } }),
        },
        SourceList list => list with { Use = use, Items = list.Items.ConvertAll(item => PutIn(item, use)) },
        _ => node with { Use = use },
    };

    private SourceNode ExpandText(SourceText text, Scope scope)
    {
        if (Whole().IsMatch(text.Value))
        {
            SourceNode value = Resolve(text, text.Value[1..], null, scope);
            // A label written at the use wins over the one in the definition; without one, the
            // definition's own label stays.
            return value is SourceText plain && text.Label != null ? plain with { Label = text.Label } : value;
        }

        // A fault in such a value is told where the part that was put in stands.
        SourceText place = text;
        string filled = Embedded().Replace(text.Value, match =>
        {
            place = Resolve(text, match.Groups[1].Value, null, scope) as SourceText
                ?? throw text.Fault($"{match.Value} stands inside a value, so it must be a single value itself.");
            return place.Value;
        });
        // With several parts the place of the last one is kept; without any, the text keeps its
        // own.
        return text with { File = place.File, Line = place.Line, Value = filled };
    }

    private SourceNode ExpandMap(SourceMap map, Scope scope)
    {
        SourceMap result = map with { Entries = [] };
        foreach ((SourceText key, SourceNode written) in map.Entries)
        {
            SourceNode value = Expand(written, scope);
            // A parameter hides a definition of the same name. It is then no call but a field name
            // to fill in: with stat given as Attack, "$stat: 5" becomes "Attack: 5".
            bool isCall = Whole().IsMatch(key.Value) && !scope.ContainsKey(key.Value[1..]);
            SourceNode meaning = isCall
                ? Resolve(key, key.Value[1..], value.AsMap($"What {key.Value} is given"), scope)
                : Expand(key, scope);
            if (meaning is SourceMap merged)
            {
                merged.Entries.ForEach(entry => Set(result, entry));
            }
            else if (isCall && map.Entries.Count == 1)
            {
                // A list or single value can take the place of the entire map only if the call is
                // its one entry.
                return meaning;
            }
            else
            {
                Set(result, new SourceEntry(meaning as SourceText ?? throw key.Fault($"{key.Value} is a list, and no fields."), value));
            }
        }
        return result;
    }

    /// <summary>What is written later replaces what a definition brought.</summary>
    private static void Set(SourceMap map, SourceEntry entry)
    {
        map.Entries.RemoveAll(earlier => earlier.Key.Value == entry.Key.Value);
        map.Entries.Add(entry);
    }

    private SourceNode Resolve(SourceText use, string name, SourceMap? arguments, Scope scope)
    {
        // Arguments were expanded in the caller's scope before they were bound, so they are
        // returned as they are.
        if (scope.TryGetValue(name, out SourceNode? argument))
        {
            return argument;
        }

        if (name == OwnName)
        {
            return _recordName!;
        }

        if (!_bodies.TryGetValue(name, out SourceNode? body))
        {
            throw use.Fault(Spelling.Unknown("definition", name, _bodies.Keys.Concat(scope.Keys)));
        }

        if (_depth >= MaxDepth)
        {
            throw use.Fault($"${name} uses itself.");
        }

        // Raised before Bind, because the defaults expanded there can use definitions too.
        _depth++;
        try
        {
            SourceMap parameters = (body as SourceMap)?["params"]?.AsMap("params") ?? use.Map();
            Scope inner = Bind(use, name, parameters, arguments ?? use.Map());
            // A body without parameters is itself the content; one with parameters keeps it under
            // "as".
            SourceNode content = parameters.Entries.Count == 0 ? body
                : ((SourceMap)body)["as"] ?? throw body.Fault("\"as:\" is missing.");
            return PutIn(Expand(content, inner), use);
        }
        finally
        {
            _depth--;
        }
    }

    private Scope Bind(SourceText use, string name, SourceMap parameters, SourceMap arguments)
    {
        if (arguments.Entries.Find(entry => parameters[entry.Key.Value] == null)?.Key is { } unknown)
        {
            throw unknown.Fault(
                Spelling.Unknown($"parameter of ${name}", unknown.Value, parameters.Entries.Select(entry => entry.Key.Value)));
        }

        // Parameters are bound in the order written, and a default sees only those before it: if b
        // defaults to $a, giving a as 3 makes b 3 too.
        Scope scope = [];
        foreach ((SourceText key, SourceNode fallback) in parameters.Entries)
        {
            scope[key.Value] = arguments[key.Value]
                ?? (fallback is SourceText { IsMissing: true }
                    ? throw use.Fault($"${name} needs '{key.Value}'.")
                    : Expand(fallback, scope));
        }
        return scope;
    }
}
