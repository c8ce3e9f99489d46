/*
 * Random records of every kind are made by reflection and a small battle is fought under them.
 * Fight registers five records per kind, creates six units in two camps, gives them buffs and
 * sequences, and steps 100 frames. Make produces a value for a type and Fill sets the fields of a
 * record; they call each other until the depth limit ends the descent. All choices come from
 * _random, which is seeded per test, so a failing seed can be repeated alone.
 */
using System.Collections;
using System.Reflection;

namespace Vexmoor.Simulation.Tests;

/// <summary>Fights under records that are made up at random from every class, which name and set off each other freely.</summary>
public sealed class RandomRecordTests
{
    private const uint FirstId = 100;
    private const int OfEachKind = 5;
    /// <summary>
    /// Past this depth lists stay empty and nested metas keep their defaults, which is what ends
    /// the recursion between Make and Fill.
    /// </summary>
    private const int MaxDepth = 6;

    private static readonly Type[] Outfits = [typeof(ComPhysics2D), typeof(ComChessmanUnit), typeof(ComSkill), typeof(ComWeaponCtrl)];
    private static readonly Type[] Extras = [typeof(ComTimer), typeof(ComTrigger), typeof(ComBuff), typeof(ComBinder), typeof(ComAuras),
        typeof(ComInitFunction), typeof(ComDestroyTrigger), typeof(ComCollisionFunction), typeof(ComAttachOwner)];

    private static readonly Type[] Bullets =
        [typeof(ComDirBullet), typeof(ComTraceBullet), typeof(ComBounceBullet), typeof(ComNavigationBullet), typeof(ComNoTargetBullet)];

    private static readonly EntityAbnormityType[] Flags = Enum.GetValues<EntityAbnormityType>()[..^1];

    private Random _random;

    public static TheoryData<int> Seeds => [.. Enumerable.Range(0, 150)];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void NoRecordsThrowKeepAFrameFromEndingOrTakeAFlagTooMany(int seed)
    {
        _random = new Random(seed);
        using var board = new TestBoard();

        // Running into a limit is allowed, so its one line is spent beforehand; whatever else is logged fails the test.
        board.Area.ReportLimit("nothing yet");
        board.TakeErrors();
        Fight(board);
    }

    private void Fight(TestBoard board)
    {
        for (uint id = FirstId; id < FirstId + OfEachKind; id++)
        {
            // Entity records are left out here because they need components that fit together;
            // they are put together below.
            foreach (RecordKind kind in RecordKind.All.Where(kind => kind.Type != typeof(EntityRes)))
            {
                object record = Make(kind.Type, null, 0);
                // The id is written after the random filling, which may have put another number in
                // that field.
                kind.Type.GetField(kind.IdField).SetValue(record, id);
                board.Add(record);
            }

            // Ids 100 and 101 become units and 102 to 104 become bullets, so the units created
            // below can rely on the first two.
            Type[] parts = id < FirstId + 2 ? Outfits : [typeof(ComPhysics2D), Any(Bullets)];
            Type[] classes = [typeof(ComTransform), typeof(ComGridOccupy), .. parts, Any(Extras)];
            board.Add(new EntityRes { ResID = id, ComMetas = [.. classes.Select(Component)] });
        }

        for (uint i = 0; i < 6; i++)
        {
            // Units alternate between the two unit records, three per camp. For i = 4 that is
            // record 100, camp 2, at (3.5, 4.5).
            var info = new EntityCreateInfo { ResId = FirstId + i % 2, CampId = 1 + i / 3, Pos = Vec(2.5 + i % 3, 3.5 + i / 3) };
            Entity unit = board.Area.EntityMgr.CreateEntity(info);
            // For the last unit the buff and sequence id is 105, one past the registered range, so
            // a missing record is tried as well.
            unit?.Buff.AddBuff(FirstId + i, 0, unit, 1, 0);
            board.Area.FuncSeqMgr.ExecFunctionSeq(FirstId + i, FsParam.Allocate(unit, board.Area.UnitList.FirstOrDefault()?.Entity), 0);
        }

        for (int frame = 0; frame < 100; frame++)
        {
            board.Step();
            foreach (ComUnit unit in board.Area.UnitList)
            {
                // Flags are counted, so a value below zero means that one was taken off more often
                // than it was put on.
                Assert.DoesNotContain(Flags, flag => unit.Entity.Abnormity.Get(flag) < 0);
            }
        }

        // Clearing the board while effects are still running puts the removal code under the same
        // random records.
        board.Area.DestroyAllEntities();
    }

    /// <summary>
    /// Bodies and units get fixed values instead of random ones: matching layers let them meet, and
    /// mana and attack let them act. Other components are filled at random.
    /// </summary>
    private ComResData Component(Type type)
    {
        ComResData entry = Typed<ComResData>(type);
        if (entry.Meta is ResMetaPhysics2D body)
        {
            (body.Mask, body.TargetMask) = (PhysicsLayer.Unit, PhysicsLayer.Unit);
        }
        else if (entry.Meta is ResMetaUnit unit)
        {
            (unit.MpRecover, unit.AttackPoint) = (Fix(200), Fix(20));
        }
        else if (entry.Meta != null)
        {
            Fill(entry.Meta, 0);
        }

        return entry;
    }

    private object Make(Type type, FieldInfo field, int depth)
    {
        if (RecordLayout.ElementType(type) is { } element)
        {
            // A filter list gets one entry in a quarter of the cases and is otherwise empty, so
            // most effects still find targets. Other lists hold 1 to 3 items at the top two
            // levels; deeper ones may be empty and grow shorter, 0 to 2 at depth 3.
            int length = element == typeof(TargetFilterRes) ? _random.Next(4) / 3 : _random.Next(depth < 2 ? 1 : 0, 4 - depth / 3);
            var items = Array.CreateInstance(element, depth > MaxDepth ? 0 : length);
            for (int i = 0; i < items.Length; i++)
            {
                items.SetValue(Make(element, field, depth), i);
            }

            return type.IsArray ? items : (IList)Activator.CreateInstance(type, items);
        }

        if (type == typeof(FsParamIndex))
        {
            return (FsParamIndex)_random.Next(-1, 3);
        }

        if (type == typeof(SkillEntityRes))
        {
            // This points at id 104, the last of the bullet entities.
            return new SkillEntityRes { ResId = FirstId + OfEachKind - 1 };
        }

        if (type.IsEnum)
        {
            return Any(Enum.GetValues(type).Cast<object>().Where(value => value.ToString() != "Count").ToArray());
        }

        if (type == typeof(Vector2d))
        {
            return Vec(_random.Next(-2, 9), _random.Next(-2, 9));
        }

        // The field's name and type steer the value. Times favour 75, listed twice among six. Ids
        // run from 100 to 105, the last of which does not exist. Long fields are taken as
        // fixed-point numbers and strings as component names.
        return Type.GetTypeCode(type) switch
        {
            TypeCode.Boolean => _random.Next(2) == 0,
            TypeCode.Int32 => field.Name.EndsWith("Ms") ? Any([-1, 0, 75, 75, 150, 600]) : _random.Next(-1, 4),
            TypeCode.UInt32 => field.Name == "GroupId" ? 0 : FirstId + (uint)_random.Next(OfEachKind + 1),
            TypeCode.Int64 => Fix(Any([-1, 0, 0.5, 1, 3, 9])),
            TypeCode.Single => 1f,
            TypeCode.String => Any([.. Outfits, .. Extras, typeof(ComTransform), typeof(ComGridOccupy)]).Name,
            _ => Fill(Activator.CreateInstance(type), depth + 1),
        };
    }

    /// <summary>
    /// A holder first gets a random class for its key and has that class's meta filled; then the
    /// record's own fields follow.
    /// </summary>
    private object Fill(object record, int depth)
    {
        if (record is SerializableMeta holder && TypeFactory.GetTypes(holder.TypeKey).ToArray() is { Length: > 0 } classes)
        {
            holder.SetType(Any(classes));
            if (holder.Meta != null && depth <= MaxDepth)
            {
                Fill(holder.Meta, depth);
            }
        }

        foreach (FieldInfo field in RecordLayout.Fields(record.GetType()).ToArray().Select(stored => stored.Field))
        {
            // Lists and record ids are always filled so that records keep leading to each other.
            // Other fields keep their default half of the time.
            bool leadsOn = RecordLayout.ElementType(field.FieldType) != null || field.IsDefined(typeof(ResIdAttribute));
            if (field.IsPublic && field.FieldType != typeof(CurveLine) && (leadsOn || _random.Next(2) == 0))
            {
                field.SetValue(record, Make(field.FieldType, field, depth));
            }
        }

        return record;
    }

    /// <summary>
    /// The array must not be empty, or the index fails.
    /// </summary>
    private T Any<T>(T[] values) => values[_random.Next(values.Length)];
}
