/*
 * Turns the source of one record into objects by reflection, at one star counted from zero.
 * BindRecord creates the record and Fill goes through its entries; SetField finds the field and
 * Bind makes a value of its type, coming back to Fill or BindRecord for nested objects and
 * records. On the way the owner is marked as having stars where a value depends on them, and
 * labels, resource keys and finished records are handed to the compiler. Without an owner, as for
 * the configuration, values that differ by star are refused.
 */
using System.Collections;
using System.Reflection;

namespace Vexmoor.ContentBuilder;

/// <summary>Fills the objects of one record, at one star, from its source.</summary>
internal sealed class RecordBinder(BattleCompiler compiler, SourceRecord? owner, int star)
{
    private const string Negation = "not ";
    private const string TextsKey = "texts";

    /// <summary>Makes a record of a table. One that is written inside another gets its id here, unless it names one.</summary>
    public uint BindRecord(RecordKind kind, SourceMap body, uint? givenId)
    {
        object record = Activator.CreateInstance(kind.Type)!;
        // An id given by the caller wins, then one written in the body, which may differ by star;
        // otherwise the compiler supplies it.
        uint id = givenId ?? (body["id"] is { } written ? (uint)Units.Plain(AtStar(written), typeof(uint)) : compiler.NextId());
        kind.Type.GetField(kind.IdField)!.SetValue(record, id);
        kind.Type.GetField(nameof(SkillRes.Name))!.SetValue(record, owner?.Name.Value);
        Fill(record, body.Without("id"), null);
        if (record is FunctionSeqRes sequence)
        {
            // The clips exist only once Fill is done, and they must be in order before the record
            // is handed over.
            Arrange(sequence);
        }

        compiler.Add(kind, record, body, owner, star);
        return id;
    }

    /// <summary>
    /// Sets fields, and the class of a record that names one. A fault ends only its own entry, so one build shows them all.
    /// </summary>
    public void Fill(object target, SourceMap map, Type? idKind)
    {
        compiler.Remember(target, map);
        Dictionary<string, Action> classes = ClassesOf(target);
        // Collected before the loop, so that the first class name counts and a further one is a
        // fault, as when the "- " before the next entry was forgotten.
        SourceEntry[] named = [.. map.Entries.Where(entry => classes.ContainsKey(entry.Key.Value))];
        foreach (SourceEntry entry in map.Entries)
        {
            compiler.Guard(() =>
            {
                if (entry.Key.Value == TextsKey && owner != null)
                {
                    compiler.AddTexts(target, entry.Value.AsMap(TextsKey), owner, star);
                }
                else if (!named.Contains(entry))
                {
                    SetField([target], RecordGuide.NameOf(target.GetType()), entry, idKind, classes.Keys);
                }
                else if (entry != named[0])
                {
                    throw entry.Key.Fault($"This is already a {named[0].Key.Value}. Begin the next entry of a list with \"- \".");
                }
                else
                {
                    FillClass((MetaHolder)target, entry, classes[entry.Key.Value]);
                }
            });
        }
    }

    /// <summary>The classes that a record may name, each with what makes the record one of that class.</summary>
    public static Dictionary<string, Action> ClassesOf(object target) => target switch
    {
        SerializableMeta holder =>
            TypeFactory.GetTypes(holder.TypeKey).ToDictionary(type => type.Name, Action (type) => () => holder.SetType(type)),
        SerializableEnumMeta holder => Enum.GetValues(holder.TypeKey).Cast<Enum>()
            .ToDictionary(value => value.ToString(), Action (value) => () => holder.SetType(Convert.ToInt32(value))),
        _ => [],
    };

    /// <summary>
    /// Where no clip names a priority, each gets a line of its own, so that clips of one moment act in the order written.
    /// </summary>
    private static void Arrange(FunctionSeqRes sequence)
    {
        // A priority of 0 counts as not named. One clip with another value is enough to leave all
        // priorities as written.
        if (sequence.Clips.TrueForAll(clip => clip.Priority == 0))
        {
            foreach ((int index, FunctionClipRes clip) in sequence.Clips.Index())
            {
                clip.Priority = index;
            }
        }

        sequence.Clips = [.. sequence.Clips.Order()];
    }

    /// <summary>Under its class stand the fields of that class's record, and for short also those of the holder.</summary>
    private void FillClass(MetaHolder holder, SourceEntry entry, Action choose)
    {
        // Must run before Meta is read, since Meta belongs to the class chosen here.
        choose();
        // The first target wins where both have a field of the same name.
        object[] targets = holder.Meta == null ? [holder] : [holder.Meta, holder];
        compiler.Remember(targets[0], entry.Key);
        foreach (SourceEntry field in entry.Value.AsMap($"A {entry.Key.Value}").Entries)
        {
            compiler.Guard(() => SetField(targets, entry.Key.Value, field, null, []));
        }
    }

    private void SetField(object[] targets, string owner, SourceEntry entry, Type? idKind, IEnumerable<string> classes)
    {
        (object Target, SourceField Field)[] fields =
            [.. from target in targets from known in SourceField.Of(target.GetType()) select (target, known)];
        (object? found, SourceField source) = fields.FirstOrDefault(candidate => candidate.Field.Name == entry.Key.Value);
        if (found == null)
        {
            // A name that a definition brought in and that is known elsewhere is no spelling
            // mistake, so the fault points at the use and not into the definition.
            if (entry.Key.Use is { } use && RecordGuide.Knows(entry.Key.Value))
            {
                throw use.Fault($"{use.Value} does not fit here. ./dev records {owner} lists what does.");
            }

            string what = classes.Any() ? "class or field" : $"field of {owner}";
            throw entry.Key.Fault(Spelling.Unknown(what, entry.Key.Value, fields.Select(known => known.Field.Name).Concat(classes)));
        }

        FieldInfo field = source.Field;
        if (field.GetCustomAttribute<NoEffectAttribute>() is { } mark)
        {
            string cure = mark.Instead == null ? "Leave it out." : $"Use {mark.Instead}.";
            throw entry.Key.Fault($"The game does not read {entry.Key.Value} of {owner}. {cure}");
        }

        // The present object goes along so that a nested one is filled in place. The field's own
        // record type decides which table an id or name refers to; the one handed down serves only
        // where it has none.
        object value = Bind(entry.Value, field.FieldType, source, field.GetValue(found), source.RecordType ?? idKind);
        // A reference to a figure is swapped for its key before the key is noted, so
        // RecordKeysStep checks the same key that the record holds.
        if (value is string { Length: > 0 } key && field.IsDefined(typeof(ResourcePathAttribute)))
        {
            value = key = FigureKeys.IsReference(key) ? KeyOfFigure((SourceText)entry.Value) : key;
            compiler.Keys.Add(new NamedKey(key, entry.Value.File, entry.Value.Line));
        }

        // The label is kept by object and field, where LiveNumbers finds it when it walks the
        // finished record. Strings, and lists other than long[], get none.
        if (entry.Value is SourceText { Label: { } label } && value is ValueType or long[])
        {
            compiler.Texts.Numbers.Label(found, field, label);
        }

        field.SetValue(found, found is FunctionClipRes or SkillRes && source.IsTime ? InFrames((int)value, entry) : value);
    }

    private string KeyOfFigure(SourceText reference)
    {
        FigureRecipe figure = compiler.Figures.Find(reference, isAvatar: false);
        if (figure.HasStars)
        {
            owner!.HasStars = true;
        }

        // Figures count stars from 1 but this class from 0, so star 2 asks for 3.
        return FigureKeys.TemplateOf(figure, figure.HasStars ? star + 1 : 1);
    }

    /// <summary>
    /// Rounds to the nearest frame, but a positive time keeps at least one. If a frame lasted 50
    /// ms, 120 would become 100, 130 would become 150 and 10 would become 50. Zero and negative
    /// values pass unchanged.
    /// </summary>
    private int InFrames(int ms, SourceEntry entry)
    {
        const int Frame = BaseFrameSynchr.DefaultMsPerFrame;
        int rounded = ms <= 0 ? ms : Math.Max(1, (ms + Frame / 2) / Frame) * Frame;
        if (rounded != ms)
        {
            compiler.Notice(
                entry.Value, $"{entry.Key.Value} of {ms} ms is no whole number of frames ({Frame} ms each); it becomes {rounded} ms.");
        }

        return rounded;
    }

    /// <summary>
    /// The order of the tests matters: lists, then a record written in place of its id, then single
    /// values. What is left is an object with fields of its own. Vector2d and Color have the type
    /// code of objects but are written as one value.
    /// </summary>
    private object Bind(SourceNode node, Type type, SourceField field, object? present, Type? idKind)
    {
        if (RecordLayout.ElementType(type) is { } element)
        {
            return BindList(node, type, element, field, idKind);
        }

        if (type == typeof(uint) && node is SourceMap inline && idKind != null && RecordKind.Of(idKind) is { } kind)
        {
            // The record goes to the compiler as one of its own, and the field keeps only its id.
            return BindRecord(kind, inline, null);
        }

        if (Type.GetTypeCode(type) != TypeCode.Object || type == typeof(Vector2d) || type == typeof(Color))
        {
            return BindValue(AtStar(node, isName: type == typeof(string)), type, field, idKind);
        }

        object nested = present ?? Activator.CreateInstance(type)!;
        node = nested is MetaHolder ? SpellHolder(node) : Selectors.Spell(node, type, field.IsTime);
        Fill(nested, node.AsMap($"A {type.Name}"), idKind);
        return nested;
    }

    /// <summary>A class without values needs only its name, and "not" before a filter turns it round.</summary>
    private static SourceNode SpellHolder(SourceNode node)
    {
        // A lone name first becomes a map with empty content, so "not Foo" is split below just
        // like "not Foo:" with fields: both give Foo, and True set to false.
        SourceMap map = node is SourceText { IsMissing: false } name ? node.Map((name.Value, node.Map())) : node.AsMap("This entry");
        return map with
        {
            Entries = [.. map.Entries.SelectMany(entry => entry.Key.Value.StartsWith(Negation, StringComparison.Ordinal)
                ? entry.Key.Map(
                    (entry.Key.Value[Negation.Length..], entry.Value), (nameof(TargetFilterRes.True), node.Text("false"))).Entries
                : [entry])],
        };
    }

    private IList BindList(SourceNode node, Type type, Type element, SourceField field, Type? idKind)
    {
        // A single value counts as a list of one, and a missing one as an empty list.
        List<SourceNode> items = node switch
        {
            SourceList list => list.Items,
            SourceText { IsMissing: true } => [],
            _ => [node],
        };
        List<object> values = [];
        foreach (SourceNode item in items)
        {
            compiler.Guard(() => values.Add(Bind(item, element, field, null, idKind)));
        }

        // The copy unboxes value types, and the typed array is also what the constructor of a list
        // type takes.
        var array = Array.CreateInstance(element, values.Count);
        Array.Copy(values.ToArray(), array, values.Count);
        return type.IsArray ? array : (IList)Activator.CreateInstance(type, array)!;
    }

    private object BindValue(SourceText text, Type type, SourceField field, Type? idKind)
    {
        // Enums go first: their type code is that of the underlying number, so below they would be
        // read as plain numbers.
        if (type.IsEnum)
        {
            return Units.Enumeration(text, type);
        }

        // A uint that isn't written as a number is taken as the name of a record, which IdOf turns
        // into an id.
        return Type.GetTypeCode(type) switch
        {
            TypeCode.String => text.Value,
            TypeCode.Boolean => Units.Flag(text),
            TypeCode.Int64 => Units.Fixed(text, field.IsAngle),
            TypeCode.Int32 when field.IsTime => Units.Milliseconds(text),
            TypeCode.UInt32 when !Units.IsNumber(text) => compiler.IdOf(text, idKind, owner, star),
            TypeCode.Object when type == typeof(Vector2d) => Units.Vector(text),
            TypeCode.Object =>
                Color.TryParse(text.Value, out Color color) ? color : throw text.Fault("A colour is written as \"#rrggbb\"."),
            _ => Units.Plain(text, type),
        };
    }

    /// <summary>
    /// Picks the value for this star. A single value holds for all stars and leaves the owner
    /// unmarked; of three values, star 1 takes the second and the owner is marked as having stars.
    /// </summary>
    private SourceText AtStar(SourceNode node, bool isName = false)
    {
        SourceText text = node as SourceText ?? throw node.Misfit("A single value must stand here.");
        string[] values = Units.ByStar(text, isName);
        if (values.Length == 1)
        {
            return text;
        }

        (owner ?? throw text.Fault("The configuration has no stars.")).HasStars = true;
        return text with { Value = values[star] };
    }
}
