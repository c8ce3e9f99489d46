/*
 * Collects what is wrong in the battle records instead of stopping at the first problem. Check
 * first gathers the ids of the tables, then walks each record and passes its parts to CheckPart,
 * which tests links, faults and doubts and hands some classes on to checks of their own. Loops
 * between sequences come last, from SequenceLoops. LogProblems runs the same check on the tables
 * alone and writes what is no doubt to the error log.
 */
namespace Vexmoor.Simulation;

/// <summary>Something wrong in a part of a record. A doubt is legal, but seldom what was meant.</summary>
public sealed record RecordProblem(object Record, object Part, string Message, bool IsDoubt);

/// <summary>
/// The rules that battle records must keep. The content build checks them, and so does every load, since records can be downloaded.
/// </summary>
public sealed class RecordRules
{
    private const int MaxTricks = 5;
    private const int MostEquipment = 6;

    /// <summary>Health follows a change of its maximum through a product of the two, in points, which wraps above this.</summary>
    private const long MaxHealthProduct = long.MaxValue / FixedMath.One / FixedMath.One;

    /// <summary>
    /// Ids are kept with their class, since a buff and a skill may share a number. The set must be
    /// full before the first part is checked, because a record can name one from a later table.
    /// </summary>
    private readonly HashSet<(Type Kind, uint Id)> _known = [];
    private readonly List<RecordProblem> _problems = [];
    private readonly long _mostHealth;
    /// <summary>
    /// The record being walked. Visit passes on only the part, so Check must set this before each
    /// walk for problems to name the right record.
    /// </summary>
    private object _record;

    private RecordRules(BattleMetas metas)
    {
        // Whole points of the healthiest unit flagged None or Chessman. Other entities give null,
        // which Max skips; with no such unit at all the result is 0.
        _mostHealth = metas.EntityList.Select(ComBase.GetComMeta<ResMetaChessmanUnit>)
            .Max(unit => unit is { UnitFlag: UnitTypeFlag.None or UnitTypeFlag.Chessman } ? unit.MaxHp / FixedMath.One : (long?)null) ?? 0;
        foreach (RecordKind kind in RecordKind.All)
        {
            _known.UnionWith(kind.TableOf(metas).Cast<object>().Select(record => (kind.Type, kind.IdOf(record))));
        }
    }

    /// <summary>Checks all tables, and further records (the battle configuration) that name entries of them.</summary>
    public static List<RecordProblem> Check(BattleMetas metas, params object[] others)
    {
        var rules = new RecordRules(metas);
        foreach (object record in RecordKind.All.SelectMany(kind => kind.TableOf(metas).Cast<object>()).Concat(others))
        {
            rules._record = record;
            RecordWalk.Visit(record, rules.CheckPart);
        }
        // Loops need the whole list of sequences at once, so they can't be found part by part.
        return [.. rules._problems, .. SequenceLoops.Find(metas.FunctionSeqList)];
    }

    internal static void LogProblems(BattleMetas metas)
    {
        foreach (RecordProblem problem in Check(metas).Where(problem => !problem.IsDoubt))
        {
            // Check gets no further records here, so each problem's record comes from a table,
            // which is what makes its kind and id available.
            var kind = RecordKind.Of(problem.Record.GetType());
            Log.Error($"Battle record {kind.Word} {kind.IdOf(problem.Record)}: {problem.Message}");
        }
    }

    private void CheckPart(object part)
    {
        foreach ((Type kind, uint id) in RecordWalk.Links(part))
        {
            // A link to a class outside the tables in RecordKind.All is reported too, as its pairs
            // are never in the set.
            if (!_known.Contains((kind, id)))
            {
                Report(part, $"There is no {RecordKind.Of(kind)?.Word} with the id {id}.");
            }
        }

        if (FaultOf(part) is { } fault)
        {
            Report(part, fault);
        }

        if (DoubtAbout(part) is { } doubt)
        {
            // Added directly, since Report marks what it adds as no doubt.
            _problems.Add(new RecordProblem(_record, part, doubt, IsDoubt: true));
        }

        if (part is EntityRes entity)
        {
            CheckComponents(entity);
        }

        if (part is EquipmentAttrItem { Attr: AttrType.MaxHp } gift)
        {
            CheckHealth(gift);
        }

        if (part is BattleModeConfigBase mode)
        {
            CheckCards(mode);
        }
    }

    /// <summary>
    /// The first arm that matches decides, so a part gets one fault at most, and a later one shows
    /// only once the earlier is mended. The last arm looks for a field by the name ComType,
    /// whatever class the part has.
    /// </summary>
    private static string? FaultOf(object part) => part switch
    {
        SerializableMeta { Type: null, IsForeign: false } and not (SkillTargetFinderRes or TargetSorterRes) =>
            $"A {part.GetType().Name} names no known class.",
        WeaponMeleeMeta { Tricks.Length: 0 or > MaxTricks } or WeaponBulletMeta { Tricks.Length: 0 or > MaxTricks } =>
            $"A weapon needs 1 to {MaxTricks} Tricks.",
        ResTraceBullet { MoveSpeed: <= 0 } or ResDirBullet { MoveSpeed: <= 0 } => "This bullet never arrives. Give it a MoveSpeed.",
        ResComNavigationBullet { MaxSpeed: <= 0, MinSpeed: <= 0 } => "This bullet never arrives. Give it a MaxSpeed.",
        FnDropEntityMeta drop => WeightFault(drop.RandList.Select(entry => entry.Weight)),
        FnDropEquipmentMeta drop => WeightFault((drop.DropKeys.Length > 0 ? drop.DropKeys : drop.RandList).Select(entry => entry.Weight)),
        DropConfigElement drop => WeightFault(drop.RandList.Select(entry => entry.Weight)),
        IdentityEffectRes { Order: > IdentityBattleHelper.MaxOrder } => $"Order can be {IdentityBattleHelper.MaxOrder} at most.",
        BattleModeConfigBase mode when mode.InitLevel >= mode.PlayerLvlInfos.Length =>
            "PlayerLvlInfos needs a row for each level, from 0 on.",
        BattlePlayerLvlInfo level when level.CardProbByQuality.Sum() != FixedMath.One => "The chances of a level must add up to 100%.",
        BuffRes { Acts: null or [] } => "A buff needs at least one level in Acts.",
        _ => part.GetType().GetField(nameof(FnComCtrlMeta.ComType))?.GetValue(part) is string name ? ComponentFault(name) : null,
    };

    /// <summary>
    /// Here too the first match wins. Lifetimes of 500 and 800 fall into one group and pass, while
    /// 0 and 500 make two and raise the doubt.
    /// </summary>
    private static string? DoubtAbout(object part) => part switch
    {
        SkillRes { MpCost: > 0 } skill when skill.Type?.IsAssignableTo(typeof(PassiveSkill)) == true =>
            "This passive skill takes its MpCost without asking. Set it to 0.",
        BuffRes { Acts: not null } buff when buff.Acts.DistinctBy(level => level.LifeTimeMs > 0).Count() > 1 =>
            "Some levels of this buff end and some don't: an endless one keeps older, timed ones alive.",
        BuffRes { Removable: true, Acts: not null } buff when buff.Acts.Any(level => level.Res.Any(ForbidsBuffs)) =>
            "This buff cleanses itself as it starts. Set Removable to false.",
        _ => null,
    };

    private static bool ForbidsBuffs(BuffActionRes action) => action.Type == typeof(BaForbidBuff);

    /// <summary>
    /// An empty list fails as well, because All is true when there is nothing to test. Weights 0
    /// and 5 pass; 0 and 0 fail, and so do -1 and 5.
    /// </summary>
    private static string? WeightFault(IEnumerable<int> weights) =>
        weights.Any(weight => weight < 0) || weights.All(weight => weight == 0) ? "A drop list needs weights above 0." : null;

    private static string? ComponentFault(string name) => TypeFactory.GetTypeByName(name)?.IsAssignableTo(typeof(ComBase)) == true
        ? null
        : Spelling.Unknown("component", name, TypeFactory.GetTypes(typeof(ComBase)).Select(type => type.Name));

    private void CheckComponents(EntityRes entity)
    {
        // An empty list fails here too, and a class derived from ComTransform doesn't count.
        if (entity.ComMetas.FirstOrDefault()?.Type != typeof(ComTransform))
        {
            Report(entity, $"The first of an entity's ComMetas must be {nameof(ComTransform)}.");
        }

        foreach ((int index, ComResData entry) in entity.ComMetas.Index())
        {
            foreach (Type needed in ComHelper.GetCompoentRequirements(entry?.Type))
            {
                // Only entries before this one count: the entry at index 2 can rely on those at 0
                // and 1. A derived class satisfies a need for its base.
                if (!entity.ComMetas.Take(index).Any(earlier => needed.IsAssignableFrom(earlier?.Type)))
                {
                    Report(entry, $"{entry.Type.Name} needs {needed.Name}. List that before it.");
                }
            }
        }
    }

    private void CheckHealth(EquipmentAttrItem gift)
    {
        // Base and Add1 changes are amounts, turned into whole points here; the others are shares
        // of the highest health.
        long growth = (gift.ChgParam is AttrParam.Base or AttrParam.Add1 ? gift.ChgVal : gift.ChgVal * _mostHealth) / FixedMath.One;
        // Tests the last of six equal gifts, when five have already raised the maximum. With 1000
        // health and a growth of 100 the product is (1000 + 5 * 100) * 100 = 150000.
        if ((_mostHealth + (MostEquipment - 1) * growth) * growth > MaxHealthProduct)
        {
            Report(gift, $"{MostEquipment} of these on a piece of {_mostHealth} health overflow its health. Let it give less.");
        }
    }

    private void CheckCards(BattleModeConfigBase mode)
    {
        foreach (uint card in mode.HeroChessmanIds)
        {
            // The mode lists card ids, but the set holds entity ids, so the card is converted
            // first.
            uint id = ChessmanCardRes.CardIdToEntityResId(card, 1);
            if (!_known.Contains((typeof(EntityRes), id)))
            {
                Report(mode, $"The card {card} has no entity with the id {id}.");
            }
        }
    }

    private void Report(object part, string message) => _problems.Add(new RecordProblem(_record, part, message, IsDoubt: false));
}
