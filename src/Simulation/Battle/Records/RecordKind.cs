/*
 * Ties each battle record class to its table, its id field and the word that messages use for it,
 * so that RecordRules can go through the tables in All without a branch for each class.
 */
using System.Collections;

namespace Vexmoor.Simulation;

/// <summary>One of the seven tables of battle records.</summary>
public sealed record RecordKind(string Word, Type Type, string IdField, Func<BattleMetas, IList> TableOf)
{
    public static IReadOnlyList<RecordKind> All { get; } =
    [
        new("entity", typeof(EntityRes), nameof(EntityRes.ResID), metas => metas.EntityList),
        new("weapon", typeof(WeaponRes), nameof(WeaponRes.ResId), metas => metas.WeaponList),
        new("equipment", typeof(EquipmentRes), nameof(EquipmentRes.ResId), metas => metas.EquipmentList),
        new("buff", typeof(BuffRes), nameof(BuffRes.ResId), metas => metas.BuffList),
        new("sequence", typeof(FunctionSeqRes), nameof(FunctionSeqRes.ResId), metas => metas.FunctionSeqList),
        new("identity", typeof(IdentityRes), nameof(IdentityRes.ResId), metas => metas.IdentityList),
        new("skill", typeof(SkillRes), nameof(SkillRes.ResId), metas => metas.SkillList),
    ];

    /// <summary>
    /// Compares the exact class, so a class derived from a listed one gives null.
    /// </summary>
    public static RecordKind? Of(Type type) => All.FirstOrDefault(kind => kind.Type == type);

    /// <summary>
    /// The named field must hold a uint, or the unboxing throws.
    /// </summary>
    public uint IdOf(object record) => (uint)Type.GetField(IdField).GetValue(record);
}
