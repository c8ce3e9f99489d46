/*
 * Holds a callback argument in a field of its own type, and maps between such types and their
 * kinds.
 */
namespace Vexmoor.Core;

/// <summary>One stored argument of a callback: its kind says which field holds the value.</summary>
public struct Arg
{
    /// <summary>
    /// Indexed by ArgType, so both must keep the same order.
    /// </summary>
    private static readonly Type?[] RealTypes =
        [null, typeof(bool), typeof(int), typeof(uint), typeof(long), typeof(float), typeof(string), typeof(object)];

    public bool boolValue;
    public int intValue;
    public uint uintValue;
    public long longValue;
    public float floatValue;
    public string? stringValue;
    public object? objectValue;
    public ArgType argType;

    public enum ArgType
    {
        Unsupported,
        Bool,
        Int,
        Uint,
        Long,
        Float,
        String,
        Object,
    }

    /// <summary>
    /// Null for Unsupported and for a number outside the table.
    /// </summary>
    public static Type? RealType(ArgType kind) => RealTypes.ElementAtOrDefault((int)kind);

    /// <summary>
    /// Only exact types match: a class other than string or object gives -1, raised to 0,
    /// Unsupported.
    /// </summary>
    public static ArgType FromRealType(Type type) => (ArgType)Math.Max(0, Array.IndexOf(RealTypes, type));

    public static bool IsSupported(Type type) => FromRealType(type) != ArgType.Unsupported;

    public readonly object? GetValue() => GetValue(argType);

    /// <summary>
    /// Reads the field of the given kind without converting; a kind other than argType yields
    /// whatever that field holds.
    /// </summary>
    public readonly object? GetValue(ArgType kind) => kind switch
    {
        ArgType.Bool => boolValue,
        ArgType.Int => intValue,
        ArgType.Uint => uintValue,
        ArgType.Long => longValue,
        ArgType.Float => floatValue,
        ArgType.String => stringValue,
        ArgType.Object => objectValue,
        _ => null,
    };
}
