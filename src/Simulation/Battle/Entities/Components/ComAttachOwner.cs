namespace Vexmoor.Simulation;

/// <summary>Follows the direct owner for the entity's whole life, may hold a buff on it and may go with it.</summary>
[ResMeta(typeof(ResMetaAttachOwner))]
public sealed class ComAttachOwner : ComFollower
{
    private ResMetaAttachOwner _meta;

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        _meta = (ResMetaAttachOwner)resMeta;
        if (Entity.DirectOwner is not { Trans: not null } owner)
        {
            return;
        }

        Follow(owner, new Grip(_meta.PosOffset, _meta.Rotate, _meta.AngleOffset, _meta.Anchor, null));
        if (_meta.BuffId != 0)
        {
            owner.Buff.AddBuff(_meta.BuffId, Entity.SkinId, Entity, 1, 0);
        }
    }

    protected override void OnUninitialize()
    {
        if (_meta.BuffId != 0)
        {
            Leader?.Buff.RemoveBuff(_meta.BuffId, Entity);
        }

        LetGo();
    }

    protected override void OnLeaderDestroy()
    {
        Entity.Trans.HeightPos = 0;
        if (_meta.DestroyWithOwner)
        {
            Entity.DestroySelf();
        }
    }
}

public sealed class ResMetaAttachOwner
{
    /// <summary>How far beside its owner it stands, in cells.</summary>
    public Vector2d PosOffset;

    /// <summary>Turns the offset with the owner and takes the owner's angle once.</summary>
    public bool Rotate;

    /// <summary>Added to the owner's angle when <see cref="Rotate"/> takes that over.</summary>
    [FixedRad] public long AngleOffset;

    /// <summary>The share of the owner's body height at which the entity sits.</summary>
    [FixedNumber] public long Anchor;

    /// <summary>Given to the owner for as long as this entity exists.</summary>
    [ResId(typeof(BuffRes))] public uint BuffId;

    /// <summary>Whether it goes when its owner does.</summary>
    public bool DestroyWithOwner;
}
