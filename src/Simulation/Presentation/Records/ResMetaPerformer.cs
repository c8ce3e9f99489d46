namespace Vexmoor.Simulation;

/// <summary>The model of an entity kind.</summary>
public sealed class ResMetaPerformer
{
    /// <summary>The model's key.</summary>
    [ResourcePath] public string ResPath = "";

    [NoEffect] public HudType Hud;

    /// <summary>How many figures are made before a match needs them.</summary>
    public int InitCnt = 1;

    /// <summary>Whether the figure can be touched.</summary>
    public bool Raycast;
}

public enum HudType
{
    Default,
    Small,
    Big,
    Lvl,
}

/// <summary>Replaces the model for one entity.</summary>
public sealed class DynPerformerResData : DynMeta
{
    [ResourcePath] public string ResPath = "";
}
