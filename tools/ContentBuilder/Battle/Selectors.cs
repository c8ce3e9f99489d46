/*
 * Turns the short ways of writing a clip's selector into the map that the long form uses. Spell
 * picks an arm by the parameter type and by the words of the text, and Of builds the map, with one
 * entry for the kind and one for the value or index. Text that matches no keyword is taken as a
 * fixed value. FormOf gives the matching hints and has to change together with the arms of Spell.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>The short ways to write a clip's selectors: a plain value, "slot 5", "entity 1", "from 0 to 1".</summary>
internal static class Selectors
{
    private const string Index = nameof(FsIntParam.Index1);

    /// <summary>What is written for a selector in short; null for any other class.</summary>
    public static string? FormOf(Type type, bool isTime, string record) => type.Name switch
    {
        nameof(FsLengthParam) => "number, slot 5",
        nameof(FsIntParam) => isTime ? "time, slot 5" : "whole number, slot 5",
        nameof(FsRadParam) => "angle, slot 5",
        nameof(FsIdParam) => $"{record}, entity 1",
        nameof(FsVecParam) => "point, slot 5, entity 1",
        nameof(FsDirParam) => "angle, slot 5, entity 1, from 0 to 1",
        _ => null,
    };

    /// <summary>The long form of a selector; any other node as it is.</summary>
    public static SourceNode Spell(SourceNode node, Type type, bool isTime)
    {
        // An id may also be a whole record written in place. A map that has Index1 is taken as the
        // long form already and passes through below.
        if (type == typeof(FsIdParam) && node is SourceMap record && record[Index] == null)
        {
            return Of(node, IdParamType.FixedId, nameof(FsIdParam.Id), record);
        }

        if (node is not SourceText text)
        {
            return node;
        }

        // The split is on single spaces and the patterns count the words, so "slot 5" becomes
        // SelectedLong with Index1 5 for a length, while "slot 5 6" lands in the fixed arm.
        // Keyword arms must stay above the catch-all arm of their type.
        return (type.Name, text.Value.Split(' ')) switch
        {
            (nameof(FsLengthParam), ["slot", var slot]) => Of(node, LengthParamType.SelectedLong, Index, node.Text(slot)),
            (nameof(FsLengthParam), _) => Of(node, LengthParamType.FixedLong, nameof(FsLengthParam.Len), text),
            (nameof(FsIntParam), ["slot", var slot]) => Of(node, IntParamType.SelectedInt, Index, node.Text(slot)),
            (nameof(FsIntParam), _) => Of(node, IntParamType.FixedInt, nameof(FsIntParam.Int), isTime ? InMilliseconds(text) : text),
            (nameof(FsRadParam), ["slot", var slot]) => Of(node, RadParamType.SelectedRad, Index, node.Text(slot)),
            (nameof(FsRadParam), _) => Of(node, RadParamType.FixedRad, nameof(FsRadParam.Rad), text),
            (nameof(FsIdParam), ["entity", var slot]) => Of(node, IdParamType.SelectedEntityResId, Index, node.Text(slot)),
            (nameof(FsIdParam), _) => Of(node, IdParamType.FixedId, nameof(FsIdParam.Id), text),
            (nameof(FsVecParam), ["slot", var slot]) => Of(node, VecParamType.SelectedVec, Index, node.Text(slot)),
            (nameof(FsVecParam), ["entity", var slot]) => Of(node, VecParamType.SelectedEntityPos, Index, node.Text(slot)),
            (nameof(FsVecParam), _) => Of(node, VecParamType.Fixed, nameof(FsVecParam.Fixed), text),
            (nameof(FsDirParam), ["slot", var slot]) => Of(node, DirParamType.SelectedVector, Index, node.Text(slot)),
            (nameof(FsDirParam), ["entity", var slot]) => Of(node, DirParamType.SelectedEntityDir, Index, node.Text(slot)),
            (nameof(FsDirParam), ["from", var from, "to", var to]) => node.Map(
                (nameof(Type), node.Text(nameof(DirParamType.Select1Select2Offset))),
                (Index, node.Text(from)),
                (nameof(FsDirParam.Index2), node.Text(to))),
            (nameof(FsDirParam), _) => Of(node, DirParamType.FixedDir, nameof(FsDirParam.Angle), text),
            _ => node,
        };
    }

    private static SourceMap Of(SourceNode place, Enum kind, string field, SourceNode value) =>
        place.Map((nameof(Type), place.Text(kind.ToString())), (field, value));

    /// <summary>
    /// Converts here because the target field holds bare numbers. "1/2/3 s" becomes
    /// "1000/2000/3000": ByStar lends the last unit to the others, and the slashes are put back so
    /// that the text still holds one value for each star.
    /// </summary>
    private static SourceText InMilliseconds(SourceText text) =>
        text with { Value = string.Join('/', Units.ByStar(text).Select(value => Units.Milliseconds(text.Text(value)))) };
}
