namespace Vexmoor.Simulation;

/// <summary>Per-instance records kept in configuration data, stored as pairs of class name and JSON text.</summary>
public class EntityDynMeta : ISerializationHooks
{
    [NonSerialized] public DynMeta[] Metas;

    [Stored] private string[] _s;

    /// <summary>Keeps or makes one record for each per-instance class that the kind's components declare.</summary>
    public void Refresh(EntityRes res)
    {
        DynMeta[] old = Metas ?? [];
        Metas = (res?.ComMetas ?? [])
            .SelectMany(entry => MetaHelper.GetDynMetaTypes(entry.Type) ?? [])
            .Select(type => old.FirstOrDefault(meta => meta?.GetType() == type) ?? (DynMeta)TypeFactory.CreateInstance(type))
            .ToArray();
    }

    public void OnBeforeSerialize() =>
        _s = Metas?.SelectMany(meta => meta == null ? ["", ""] : new[] { meta.GetType().Name, JsonMapper.ToJson(meta) }).ToArray();

    public void OnAfterDeserialize()
    {
        if (_s == null)
        {
            return;
        }

        Metas = new DynMeta[_s.Length / 2];
        for (int i = 0; i < Metas.Length; i++)
        {
            Metas[i] = TypeFactory.CreateInstance(_s[2 * i]) as DynMeta;
            if (Metas[i] != null && !string.IsNullOrEmpty(_s[2 * i + 1]))
            {
                JsonMapper.FromJsonOverwrite(_s[2 * i + 1], Metas[i]);
            }
        }

        _s = null;
    }
}

/// <summary>An entity kind together with per-instance records for it.</summary>
public sealed class DynamicEntityData : EntityDynMeta
{
    [ResId(typeof(EntityRes))] public uint ResId;

    public void Refresh() => Refresh(ResId == 0 ? null : BattleMetas.Instance.GetEntityRes(ResId));
}
