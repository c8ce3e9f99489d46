namespace Vexmoor.Simulation;

public sealed class FcSwitchArurasMeta
{
    /// <summary>The entity's slot.</summary>
    public FsParamIndex Target;

    /// <summary>Which of its auras, from 0 on.</summary>
    public int Index;

    /// <summary>Go back to the earlier one when the clip stops.</summary>
    public bool ResetOnEnd = true;
}

/// <summary>Selects another of an entity's auras.</summary>
[ResMeta(typeof(FcSwitchArurasMeta))]
public sealed class FcSwitchAruras : EntityClip<FcSwitchArurasMeta>
{
    private int _oldIndex;

    protected override FsParamIndex Slot => Meta.Target;

    protected override void Attach(Entity entity)
    {
        if (entity.GetComponent<ComAuras>() is { } auras)
        {
            _oldIndex = auras.CurAurasIndex;
            auras.CurAurasIndex = Meta.Index;
        }
    }

    protected override void Detach(Entity entity)
    {
        if (Meta.ResetOnEnd && entity.GetComponent<ComAuras>() is { } auras)
        {
            auras.CurAurasIndex = _oldIndex;
        }
    }
}
