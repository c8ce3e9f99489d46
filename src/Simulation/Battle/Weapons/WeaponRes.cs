namespace Vexmoor.Simulation;

/// <summary>A model that a unit shows while it holds a weapon.</summary>
public sealed class WeaponAttachRes
{
    /// <summary>The model's key.</summary>
    [ResourcePath] public string Res;

    /// <summary>Where on the figure.</summary>
    public EffectAttachPos AttachPos;
}

/// <summary>The record of a weapon: its kind, that kind's parameters, and what all kinds share.</summary>
[Resource("Config/Metas/WeaponRes", ".bin", ResStorageType.Editor)]
[SerializableMeta(typeof(Weapon))]
public sealed class WeaponRes : SerializableMeta
{
    /// <summary>The weapon's number; the build hands one out.</summary>
    public uint ResId;

    /// <summary>For people only.</summary>
    public string Name;

    [NoEffect] public string Desc;

    /// <summary>The models that a unit shows while it holds the weapon.</summary>
    public WeaponAttachRes[] WeaponArtRes = [];

    [NoEffect] public TargetFilterRes[] Filter = [];

    /// <summary>The buff that a unit has while it holds the weapon.</summary>
    [ResId(typeof(BuffRes))] public uint EquipBuff;

    [NoEffect] public bool AutoChangeTarget = true;

    /// <summary>By how many points an attack can be weaker or stronger than the unit's attack point.</summary>
    [FixedNumber] public long AtkPointHalfRange;

    /// <summary>How much ammunition it holds. 0: it needs none.</summary>
    public int ClipItemCount;

    /// <summary>Weapons of one unit with the same number here, other than 0, share their ammunition.</summary>
    public uint ClipId;

    /// <summary>How much ammunition an attack takes.</summary>
    public int ConsumePerAtk = 1;

    /// <summary>The time in which the ammunition is reloaded.</summary>
    public int RecoverTimeMs = 2000;

    [NoEffect, ResourcePath] public string ReloadClipAudio;
}
