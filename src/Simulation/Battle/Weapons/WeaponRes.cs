namespace Vexmoor.Simulation;

/// <summary>A model that a unit shows while it holds a weapon.</summary>
public sealed class WeaponAttachRes
{
    [ResourcePath] public string Res;
    public EffectAttachPos AttachPos;
}

/// <summary>The record of a weapon: its kind, that kind's parameters, and what all kinds share.</summary>
[Resource("Config/Metas/WeaponRes", ".bin", ResStorageType.Editor)]
[SerializableMeta(typeof(Weapon))]
public sealed class WeaponRes : SerializableMeta
{
    public uint ResId;
    public string Name;
    [NoEffect] public string Desc;
    public WeaponAttachRes[] WeaponArtRes = [];
    [NoEffect] public TargetFilterRes[] Filter = [];
    [ResId(typeof(BuffRes))] public uint EquipBuff;
    [NoEffect] public bool AutoChangeTarget = true;

    /// <summary>The most by which an attack is weaker or stronger than the unit's attack point.</summary>
    [FixedNumber] public long AtkPointHalfRange;

    /// <summary>0: the weapon needs no ammunition.</summary>
    public int ClipItemCount;

    /// <summary>Weapons of one unit with the same id other than 0 share a clip.</summary>
    public uint ClipId;
    public int ConsumePerAtk = 1;
    public int RecoverTimeMs = 2000;
    [NoEffect, ResourcePath] public string ReloadClipAudio;
}
