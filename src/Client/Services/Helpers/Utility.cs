using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Vexmoor.Client;

public enum BoolModifyType
{
    Keep = 0,
    Inverse = 1,
    True = 2,
    False = 3,
}

/// <summary>The client's small helpers. Those of one theme stand in that theme's folder; here are bits, lists and copies.</summary>
public static partial class Utility
{
    public static bool Modify(bool val, BoolModifyType modifyType) => Modify(val ? 1u : 0u, 1u, modifyType) != 0;

    public static uint Modify(uint val, uint flag, BoolModifyType modifyType) => modifyType switch
    {
        BoolModifyType.True => val | flag,
        BoolModifyType.False => val & ~flag,
        BoolModifyType.Inverse => val ^ flag,
        _ => val,
    };

    public static uint ModifyBit(uint val, int bit, BoolModifyType modifyType) => Modify(val, 1u << bit, modifyType);

    /// <summary>Here and in its siblings the index counts modulo the mask's width.</summary>
    public static void SetBitTrue<T>(ref T mask, int bitIndex)
        where T : IBinaryInteger<T> => mask |= T.One << bitIndex;

    public static void SetBitFalse<T>(ref T mask, int bitIndex)
        where T : IBinaryInteger<T> => mask &= ~(T.One << bitIndex);

    public static bool GetBitTrue<T>(T mask, int bitIndex)
        where T : IBinaryInteger<T> => CheckFlag(mask, T.One << bitIndex);

    public static bool GetBitFalse<T>(T mask, int bitIndex)
        where T : IBinaryInteger<T> => !GetBitTrue(mask, bitIndex);

    /// <summary>Whether they share a bit.</summary>
    public static bool CheckFlag<T>(T mask, T flag)
        where T : IBinaryInteger<T> => (mask & flag) != T.Zero;

    public static void Clear(Array array) => Array.Clear(array);

    /// <summary>Copies the elements from <paramref name="min"/> up to before <paramref name="max"/> that far along.</summary>
    public static void Shift(Array array, int min, int max, int shiftAmount) => Array.Copy(array, min, array, min + shiftAmount, max - min);

    public static void Swap<T>(ref T first, ref T second) => (first, second) = (second, first);

    public static bool RefEquals(object? obj, object? other) => ReferenceEquals(obj, other);

    /// <summary>For a reference of any kind: a destroyed engine object is missing too.</summary>
    public static bool IsNull([NotNullWhen(false)] object? obj) => obj is null or EngineObject { IsAlive: false };

    public static bool IsNotNull([NotNullWhen(true)] object? obj) => !IsNull(obj);

    /// <summary>Whether both hold the very same objects in the same order.</summary>
    public static bool SequenceEqual<T>(IReadOnlyList<T> list1, IReadOnlyList<T> list2)
        where T : class => list1.SequenceEqual(list2, ReferenceEqualityComparer.Instance);

    /// <summary>Whether every one of the combined predicates agrees.</summary>
    public static bool CheckAll<T>(Predicate<T>? filter, T param) => !AnyAnswers(filter, param, false);

    public static bool CheckAny<T>(Predicate<T>? filter, T param) => AnyAnswers(filter, param, true);

    /// <summary>A deep copy of a record's stored fields.</summary>
    public static object? JsonCopyObject(object? obj) =>
        obj is null or string || obj.GetType().IsPrimitive ? obj : JsonMapper.FromJson(JsonMapper.ToJson(obj), obj.GetType());

    public static T JsonCopy<T>(T obj) => (T)JsonCopyObject(obj)!;

    public static T[]? JsonCopy<T>(T[]? array) => array == null ? null : Array.ConvertAll(array, element => JsonCopy(element));

    /// <summary>A JSON object of key, value, key, value…; a value that is no text, flag or exact number is written as its text.</summary>
    public static string KeyValueToJson(params object?[] datas)
    {
        var members = new OrderedDictionary<string, object?>();
        for (int i = 0; i + 1 < datas.Length; i += 2)
        {
            members[$"{datas[i]}"] = datas[i + 1] is null or int or uint or long or ulong or double or decimal or bool
                ? datas[i + 1]
                : $"{datas[i + 1]}";
        }

        return JsonSerializer.Serialize(members);
    }

    private static bool AnyAnswers<T>(Predicate<T>? filter, T param, bool answer)
    {
        foreach (Predicate<T> predicate in Delegate.EnumerateInvocationList(filter))
        {
            if (predicate(param) == answer)
            {
                return true;
            }
        }

        return false;
    }
}
