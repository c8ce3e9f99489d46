namespace Vexmoor.Simulation;

/// <summary>Where a piece must be for its identity to count.</summary>
[Flags]
public enum IdentityState
{
    None = 0,

    /// <summary>On the board.</summary>
    InBattle = 2,

    /// <summary>On the bench.</summary>
    InHand = 4,
}

/// <summary>The two kinds of synergies.</summary>
public enum IdentityType
{
    Profession,
    Race,
}

/// <summary>A race or profession, and the levels of the synergy that enough different pieces of it give.</summary>
[Resource("Config/Metas/IdentityRes", ".bin", ResStorageType.Editor)]
public sealed class IdentityRes
{
    /// <summary>Its number, which the build gives it unless it is written here. Pictures rely on it.</summary>
    public uint ResId;

    /// <summary>What the tools call it; players read its texts.</summary>
    public string Name;

    [NoEffect("texts")] public string Desc;

    /// <summary>Which pieces count: those on the board, those on the bench, or both.</summary>
    public IdentityState IdentityState = IdentityState.InBattle;

    /// <summary>Whether it is a race or a profession.</summary>
    public IdentityType IdentityType;

    /// <summary>The mark under its pieces while a player looks at the synergy.</summary>
    [ResourcePath] public string SelectEffect;

    /// <summary>Its levels.</summary>
    public IdentityEffectRes[] Effects = [];

    public string LocalizedName => BattleServices.Texts.GetText($"Identity_{ResId}_Name");

    public string LocalizedDesc => BattleServices.Texts.GetText($"Identity_{ResId}_Desc");

    public string GetLocalizedEffectDesc(int idx) => Effects.ElementAtOrDefault(idx)?.GetLocalizedDesc(ResId, idx) ?? "";

    public string GetLocalizedEffectDesc2(int idx) => Effects.ElementAtOrDefault(idx)?.GetLocalizedDesc2(ResId, idx) ?? "";
}
