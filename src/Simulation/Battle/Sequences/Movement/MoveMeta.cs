namespace Vexmoor.Simulation;

/// <summary>What the clips that carry an entity along have in common.</summary>
public abstract class MoveMeta
{
    /// <summary>The slot of the entity, or of the first of several.</summary>
    public FsParamIndex Ent = FsParamIndex.Invalid;

    /// <summary>The kind of move that this counts as.</summary>
    public TransformType TransType = TransformType.Move;

    /// <summary>Face the way of the movement.</summary>
    public bool AdjustDir;

    /// <summary>A vector slot that is kept at the entity's position.</summary>
    public FsParamIndex StorePos = FsParamIndex.Invalid;

    public void Face(Entity entity, Vector2d dir)
    {
        if (AdjustDir)
        {
            entity.Trans.SetDirection(dir, null);
        }
    }

    public void Store(FsParam param, Entity entity, int index = 0)
    {
        if (StorePos != FsParamIndex.Invalid)
        {
            param.SetVector(StorePos + index, entity.Trans.Pos);
        }
    }
}
