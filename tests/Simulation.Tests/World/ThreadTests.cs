/*
 * Reads the static fields of the simulation by reflection and fails when matches on different
 * threads could disturb each other. Statics gathers the fields once; the first test compares those
 * that threads share with the list in Shared, and the second looks for per-thread fields that a
 * static constructor fills. IsConstant and IsSetAtStart make these two judgements from the field
 * types and from the constructor's code.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vexmoor.Simulation.Tests;

/// <summary>Several threads may each compute their matches, so each has its own pools, singletons and scratch lists.</summary>
public sealed class ThreadTests
{
    /// <summary>
    /// Only fields declared by the type itself are asked for, so a base class's field is not
    /// reported again for each derived class.
    /// </summary>
    private const BindingFlags Own = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private const byte StoreStatic = 0x80;

    /// <summary>What all threads share, by the reason why they may.</summary>
    private static readonly Dictionary<string, string[]> Shared = new()
    {
        ["only read once it is made"] =
        [
            "Arg.RealTypes", "BattleConst.GridDistTable", "CollisionTester.Tests", "ComTransform.DefaultMeta", "DataTypeUtil.TaggedTypes",
            "EmptyArray2D.Get", "EntityCreateInfo.Null", "FrameCommandHelper.Classes", "GridSearch.Directions", "JsonMapper.Compact",
            "MathUtility.PrimAry", "PlayerRoundAiConfig.Default", "PlayerRoundHpAiConfig.Default", "RecordKind.All",
            "SerializableMemberCache.DrawablePrimitives", "Weapon.AttackAnims",
        ],
        ["filled before a second thread starts"] =
            ["TypeFactory.CreatorTable", "TypeFactory.RegisterTable", "TypeFactory.Scanned", "TypeFactory.TypeNameTable"],
        ["set by a program for the local matches that it then makes"] =
        [
            "BattleCreateInfo.GuideBattleConfigIdx", "BattleCreateInfo.OfflineBattleConfigIdx", "BattleCreateInfo.OfflineBattleId",
            "BattleCreateInfo.OfflineMmr", "BattleCreateInfo.OfflinePlayerCnt",
        ],
        ["set by an editing tool at its start"] = ["ResourceAttribute.DataFolder"],
        ["the process's log, to which any thread may write"] = ["Log.Filter", "Log.Output", "Log.Written", "Missing.Reported"],
    };

    /// <summary>
    /// Constants are left out because they have no storage that a thread could change, and so are
    /// types whose name starts with '&lt;'.
    /// </summary>
    private static readonly FieldInfo[] Statics =
    [
        .. new[] { typeof(TypeFactory), typeof(BattleContext) }.SelectMany(type => type.Assembly.GetTypes())
            .Where(type => !type.Name.StartsWith('<'))
            .SelectMany(type => type.GetFields(BindingFlags.Static | Own))
            .Where(field => !field.IsLiteral),
    ];

    [Fact]
    public void NoThreadChangesWhatAnotherReads()
    {
        // A field needs no entry if it belongs to one thread, or if it is readonly and its type is
        // constant all the way down. Readonly alone is not enough, since a readonly list can still
        // be filled.
        string[] shared = [.. Statics.Where(field => !IsOfOneThread(field) && !(field.IsInitOnly && IsConstant(field.FieldType))).Select(NameOf)];
        string[] listed = [.. Shared.Values.SelectMany(names => names)];

        string[] forgotten = [.. shared.Except(listed)];
        Assert.True(forgotten is [], $"{string.Join(", ", forgotten)}: all threads share this, so one match could change another. "
            + "Give each thread its own, as in '[field: ThreadStatic] private static List<Entity> Cells => field ??= [];', "
            + $"or list it in {nameof(ThreadTests)}.{nameof(Shared)} with the reason why sharing it is safe.");
        // An entry whose field is gone, renamed or no longer shared fails as well, so the list
        // stays exact.
        Assert.Empty(listed.Except(shared));
    }

    [Fact]
    public void WhatEachThreadHasIsMadeAtItsFirstUse()
    {
        string[] initialised = [.. Statics.Where(field => IsOfOneThread(field) && IsSetAtStart(field)).Select(NameOf)];

        Assert.True(initialised is [], $"{string.Join(", ", initialised)}: an initialiser runs on one thread only, and the others find "
            + "nothing there. Make it at its first use, as in 'Cells => field ??= [];'.");
    }

    /// <summary>
    /// The field behind a property is named like &lt;Cells&gt;k__BackingField and becomes Cells;
    /// the `1 of a generic class is cut off.
    /// </summary>
    private static string NameOf(FieldInfo field)
    {
        string name = field.Name.StartsWith('<') ? field.Name[1..field.Name.IndexOf('>')] : field.Name;
        return $"{field.DeclaringType!.Name.Split('`')[0]}.{name}";
    }

    private static bool IsOfOneThread(FieldInfo field) => field.IsDefined(typeof(ThreadStaticAttribute));

    /// <summary>Nobody can write to such an object, or all threads may.</summary>
    private static bool IsConstant(Type type)
    {
        if (type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Type) || type.IsAssignableTo(typeof(Delegate)))
        {
            return true;
        }

        // The elements of an array can always be replaced, and an abstract type or a type
        // parameter does not tell which object is really there.
        if (type.IsArray || type.IsAbstract || type.IsGenericParameter)
        {
            return false;
        }

        // A concurrent dictionary passes whatever it holds. In a class each field must be
        // readonly, but a struct's fields need not be, because the readonly field that holds the
        // struct protects them too. The types of the fields are then judged in the same way.
        return (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(ConcurrentDictionary<,>))
            || FieldsOf(type).All(field => (field.IsInitOnly || type.IsValueType) && IsConstant(field.FieldType));
    }

    /// <summary>
    /// Reflection on a derived type does not return the private fields of its base classes, so the
    /// chain is walked up to its end.
    /// </summary>
    private static IEnumerable<FieldInfo> FieldsOf(Type? type) =>
        type == null ? [] : type.GetFields(BindingFlags.Instance | Own).Concat(FieldsOf(type.BaseType));

    /// <summary>Whether the static constructor of its class, which initialisers are part of, stores into it.</summary>
    private static bool IsSetAtStart(FieldInfo field)
    {
        Type owner = field.DeclaringType!;
        // A class without a static constructor gives empty code, and the answer is then false.
        byte[] code = owner.TypeInitializer?.GetMethodBody()?.GetILAsByteArray() ?? [];
        // A store is one byte followed by a token of four, so the loop stops while five bytes are
        // still left. The code is scanned byte by byte, and the token's last byte is checked first
        // because ResolveField throws on a token that names no field. The type arguments are
        // needed to resolve fields of generic classes.
        for (int i = 0; i < code.Length - sizeof(int); i++)
        {
            // Such a token names a field of this assembly, or one of a generic class.
            if (code[i] == StoreStatic && code[i + sizeof(int)] is 0x04 or 0x0A
                && owner.Module.ResolveField(BitConverter.ToInt32(code, i + 1), owner.GetGenericArguments(), null)!.Name == field.Name)
            {
                return true;
            }
        }

        return false;
    }
}
