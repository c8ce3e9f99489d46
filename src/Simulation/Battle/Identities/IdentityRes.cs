namespace Vexmoor.Simulation;

/// <summary>Where a piece must be for its identity to count.</summary>
[Flags]
public enum IdentityState
{
    None = 0,
    InBattle = 2,
    InHand = 4,
}

public enum IdentityType
{
    Profession,
    Race,
}

/// <summary>A race or profession, and the levels of the synergy that enough different pieces of it give.</summary>
[Resource("Config/Metas/IdentityRes", ".bin", ResStorageType.Editor)]
public sealed class IdentityRes
{
    public uint ResId;
    public string Name;
    [NoEffect("texts")] public string Desc;
    public IdentityState IdentityState = IdentityState.InBattle;
    public IdentityType IdentityType;
    [ResourcePath] public string SelectEffect;
    public IdentityEffectRes[] Effects = [];

    public string LocalizedName => BattleServices.Texts.GetText($"Identity_{ResId}_Name");

    public string LocalizedDesc => BattleServices.Texts.GetText($"Identity_{ResId}_Desc");

    public string GetLocalizedEffectDesc(int idx) => Effects.ElementAtOrDefault(idx)?.GetLocalizedDesc(ResId, idx) ?? "";

    public string GetLocalizedEffectDesc2(int idx) => Effects.ElementAtOrDefault(idx)?.GetLocalizedDesc2(ResId, idx) ?? "";
}
