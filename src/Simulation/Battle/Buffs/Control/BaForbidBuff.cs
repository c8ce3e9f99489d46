namespace Vexmoor.Simulation;

/// <summary>Cleanses the owner and keeps removable buffs away. A buff with this action must not be removable itself.</summary>
public sealed class BaForbidBuff : BuffAction
{
    private bool _isForbidding;

    protected override void OnStart()
    {
        uint version = VersionId;
        Owner.Buff.ClearRemovableBuffs();
        if (version == VersionId)
        {
            _isForbidding = true;
            Owner.Abnormity.Add(EntityAbnormityType.ForbidNormalBuff);
        }
    }

    protected override void OnStop()
    {
        if (_isForbidding)
        {
            _isForbidding = false;
            Owner.Abnormity.Remove(EntityAbnormityType.ForbidNormalBuff);
        }
    }
}
