/*
 * Keeps the simulation's records and finds them by id. OnReload turns each public list into a
 * dictionary through Index, which also enters the table in _lookups under its record type, so the
 * typed getters and GetRes read the same dictionaries. Until OnReload has run they are empty, and
 * a later change to a list is not seen before the next reload.
 */
namespace Vexmoor.Simulation;

/// <summary>The records of the simulation, by id. A lookup of an unknown id gives null; of two equal ids the later counts.</summary>
[AutoCreateSingleton]
[ResourceConfig("Config/global/BattleMetas.bin", false)]
public sealed class BattleMetas : ResMetaSingleton<BattleMetas>
{
    public List<EntityRes> EntityList = [];
    public List<WeaponRes> WeaponList = [];
    public List<EquipmentRes> EquipmentList = [];
    public List<BuffRes> BuffList = [];
    public List<FunctionSeqRes> FunctionSeqList = [];
    public List<IdentityRes> IdentityList = [];
    public List<SkillRes> SkillList = [];

    private readonly Dictionary<Type, Func<uint, object?>> _lookups = [];
    private Dictionary<uint, EntityRes> _entities = [];
    private Dictionary<uint, WeaponRes> _weapons = [];
    private Dictionary<uint, EquipmentRes> _equipment = [];
    private Dictionary<uint, BuffRes> _buffs = [];
    private Dictionary<uint, FunctionSeqRes> _sequences = [];
    private Dictionary<uint, IdentityRes> _identities = [];
    private Dictionary<uint, SkillRes> _skills = [];

    /// <summary>Raised whenever the tables have been read or replaced.</summary>
    [ThreadStatic]
    public static Callbacks<Action> ReloadCallback;

    public EntityRes? GetEntityRes(uint id) => _entities.GetValueOrDefault(id);

    public WeaponRes? GetWeaponRes(uint id) => _weapons.GetValueOrDefault(id);

    public EquipmentRes? GetEquipmentRes(uint id) => _equipment.GetValueOrDefault(id);

    public BuffRes? GetBuffRes(uint id) => _buffs.GetValueOrDefault(id);

    public FunctionSeqRes? GetFunctionSeqRes(uint id) => _sequences.GetValueOrDefault(id);

    public IdentityRes? GetIdentityRes(uint id) => _identities.GetValueOrDefault(id);

    public SkillRes? GetSkillRes(uint id) => _skills.GetValueOrDefault(id);

    /// <summary>
    /// Matches the exact record type: a base class, or a type without a table, gives null.
    /// </summary>
    public object? GetRes(Type type, uint id) => type == null ? null : _lookups.GetValueOrDefault(type)?.Invoke(id);

    public T? GetRes<T>(uint id) where T : class => GetRes(typeof(T), id) as T;

    /// <summary>The class of a table's records, as in "BuffRes"; null for any other name.</summary>
    public Type? GetResType(string className) => _lookups.Keys.FirstOrDefault(type => type.Name == className);

    protected override void OnReload()
    {
        _entities = Index(EntityList, res => res.ResID);
        _weapons = Index(WeaponList, res => res.ResId);
        _equipment = Index(EquipmentList, res => res.ResId);
        _buffs = Index(BuffList, res => res.ResId);
        _sequences = Index(FunctionSeqList, res => res.ResId);
        _identities = Index(IdentityList, res => res.ResId);
        _skills = Index(SkillList, res => res.ResId);
        // The tables must be filled before this point: cards are built through GetEntityRes, and
        // listeners to ReloadCallback would otherwise still find the old records.
        ChessmanCardResManager.Invalidate();
        RecordRules.LogProblems(this);
        ReloadCallback.Invoke();
    }

    private Dictionary<uint, T> Index<T>(List<T> records, Func<T, uint> idOf) where T : class
    {
        var byId = new Dictionary<uint, T>();
        foreach (T record in records)
        {
            // Assigned, not added, so a repeated id replaces the earlier record instead of
            // throwing.
            byId[idOf(record)] = record;
        }

        // The lambda holds this very dictionary, so each reload has to enter a new one; otherwise
        // GetRes would go on serving the old records while the typed getters gave the new.
        _lookups[typeof(T)] = id => byId.GetValueOrDefault(id);
        return byId;
    }
}
