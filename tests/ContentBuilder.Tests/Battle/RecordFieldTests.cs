/*
 * Checks that each instance field a designer can set in the battle records is read somewhere in
 * the game's code, unless it is marked with NoEffectAttribute or is a record's name. One side
 * scans the IL of three assemblies through FieldsReadBy and gathers the fields loaded there. The
 * other side walks the record types from BattleMetas and BattleConfig through AddParts. The test
 * then reports each stored field that is missing from the first set.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Vexmoor.ContentBuilder.Tests;

public sealed class RecordFieldTests
{
    private const BindingFlags Declared =
        BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Keyed by the unsigned value, because two-byte opcodes are negative as a short: ceq is
    /// 0xFE01.
    /// </summary>
    private static readonly Dictionary<ushort, OpCode> Instructions = typeof(OpCodes).GetFields()
        .Select(field => (OpCode)field.GetValue(null)!).ToDictionary(instruction => (ushort)instruction.Value);

    /// <summary>
    /// Fields are compared by module and metadata token, since a token is unique only within its
    /// module and FieldInfo objects for one field can differ by the type they were reached through.
    /// </summary>
    [Fact]
    public void WhatADesignerSetsIsReadByTheGameOrMarkedAsWithoutEffect()
    {
        // What the compiler writes for a "record" names every field.
        HashSet<(Module, int)> read =
        [
            .. from assembly in (Assembly[])[typeof(CurveLine).Assembly, typeof(BattleConfig).Assembly, typeof(UIBattleHelper).Assembly]
               from type in assembly.GetTypes()
               from method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared))
               where method.Name is not (nameof(Equals) or nameof(GetHashCode) or "PrintMembers")
               from field in FieldsReadBy(method)
               select (field.Module, field.MetadataToken),
        ];
        HashSet<Type> parts = [];
        AddParts(typeof(BattleMetas), parts);
        AddParts(typeof(BattleConfig), parts);

        // A record's name is for the tools.
        Assert.Empty(
            from part in parts
            from stored in RecordLayout.Fields(part).ToArray()
            let field = stored.Field
            where !read.Contains((field.Module, field.MetadataToken)) && !field.IsDefined(typeof(NoEffectAttribute))
                && !(field.Name == nameof(BuffRes.Name) && RecordKind.Of(part) != null)
            select $"{part.Name}.{field.Name}");
    }

    /// <summary>
    /// Adds the type and, by recursion, whatever its fields can hold. Lists are unwrapped to their
    /// innermost element first.
    /// </summary>
    private static void AddParts(Type type, HashSet<Type> parts)
    {
        while (RecordLayout.ElementType(type) is { } element)
        {
            type = element;
        }

        // Numbers, strings and enums have type codes of their own and end the walk here. A type
        // that was added before ends it too, so records that contain each other do not recurse for
        // ever.
        if (Type.GetTypeCode(type) != TypeCode.Object || !parts.Add(type))
        {
            return;
        }

        // A holder's field type does not tell which records it may carry, so an instance is asked
        // for the type behind each key. This needs a parameterless constructor.
        IEnumerable<Type?> parameters = Activator.CreateInstance(type) switch
        {
            SerializableMeta holder => TypeFactory.GetTypes(holder.TypeKey).Select(holder.GetMetaType),
            SerializableEnumMeta holder => Enum.GetValues(holder.TypeKey).Cast<int>().Select(value =>
            {
                // The holder is changed for each value, so MetaType must be read before the next
                // SetType.
                holder.SetType(value);
                return holder.MetaType;
            }),
            _ => [],
        };
        IEnumerable<Type> nested = RecordLayout.Fields(type).ToArray().Select(stored => stored.Field.FieldType);
        foreach (Type part in nested.Concat(parameters.OfType<Type>()))
        {
            AddParts(part, parts);
        }
    }

    /// <summary>
    /// Walks the IL one instruction at a time. Stores do not count, so a field that is only written
    /// is still unread. Methods without a body yield nothing.
    /// </summary>
    private static IEnumerable<FieldInfo> FieldsReadBy(MethodBase method)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        // A token inside generic code can refer to type parameters, which ResolveField can only
        // resolve with these arguments.
        Type[]? ofType = method.DeclaringType!.IsGenericType ? method.DeclaringType.GetGenericArguments() : null;
        Type[]? ofMethod = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int at = 0; at < code.Length;)
        {
            OpCode instruction = Instructions[code[at] == 0xFE ? (ushort)(0xFE00 | code[at + 1]) : code[at]];
            at += instruction.Size;
            if (instruction == OpCodes.Ldfld || instruction == OpCodes.Ldflda)
            {
                yield return method.Module.ResolveField(BitConverter.ToInt32(code, at), ofType, ofMethod)!;
            }

            // Skips the operand, as a wrong length would make the next operand byte pass for an
            // opcode. A switch has a count and then one target of four bytes each: 3 targets take
            // 4 + 4 * 3 = 16 bytes.
            at += instruction.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, at),
                _ => 4,
            };
        }
    }
}
