namespace Vexmoor.Simulation;

public sealed class FcCreateSensorMeta
{
    /// <summary>The slot of the entity that carries the sensor.</summary>
    public FsParamIndex Ent;

    /// <summary>Its radius, in cells.</summary>
    public FsLengthParam Radius = FsLengthParam.FromSlot(FsParamIndex.Param0);

    /// <summary>The layers detected; without any, nothing is.</summary>
    public PhysicsLayer Mask;

    /// <summary>Whose bodies it detects, seen from the carrier.</summary>
    public CampCheckType Cct = CampCheckType.All;

    /// <summary>What a detected entity must pass, seen from the carrier.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>The slot that gets the detected entity, for the action.</summary>
    public FsParamIndex EntStoreIdx = FsParamIndex.Invalid;

    /// <summary>What is done for each.</summary>
    public FsAction Action = new();

    /// <summary>Act at intervals on everything inside; otherwise once on each that enters.</summary>
    public bool Loop;

    /// <summary>The time from one look to the next, when Loop is on.</summary>
    public int LoopItvlMs = 100;
}

/// <summary>Puts a round sensor on an entity and runs an action for what it detects.</summary>
[ResMeta(typeof(FcCreateSensorMeta))]
public sealed class FcCreateSensor : EntityClip<FcCreateSensorMeta>
{
    private readonly Action<SimCollider, SimCollider, CollisionPair> _onContact;
    private readonly List<Entity> _inside = [];
    private SimCollider _sensor;
    private int _timerMs;

    public FcCreateSensor() => _onContact = OnContact;

    protected override FsParamIndex Slot => Meta.Ent;

    protected override void Attach(Entity entity)
    {
        _sensor = entity.Physics2D?.AddSensor(Meta.Radius.GetLength(Param), (uint)Meta.Mask, Meta.Cct, true);
        _timerMs = Meta.LoopItvlMs - 1;
        if (_sensor != null && !Meta.Loop)
        {
            _sensor.EventHandler += _onContact;
        }
    }

    protected override void OnUpdate(int timeMs)
    {
        if (!Meta.Loop || Subject?.Physics2D == null || (_timerMs += Area.MsPerFrame) < Meta.LoopItvlMs)
        {
            return;
        }

        _timerMs = Meta.LoopItvlMs < 1 ? 0 : _timerMs % Meta.LoopItvlMs;

        // The contacts are noted first, since an action can end contacts or remove the sensor.
        for (CollisionInfo contact = _sensor.CollisionList; contact != null; contact = contact.Next)
        {
            if (contact.Pair.InCollision && contact.Other.UserData is Entity entity)
            {
                _inside.Add(entity);
            }
        }

        foreach (Entity entity in _inside)
        {
            Detect(entity);
        }

        _inside.Clear();
    }

    protected override void Detach(Entity entity)
    {
        if (entity.Physics2D is { } physics)
        {
            _sensor.EventHandler -= _onContact;
            physics.RemoveSensor(_sensor);
        }

        _sensor = null;
    }

    private void OnContact(SimCollider sensor, SimCollider other, CollisionPair pair)
    {
        if (pair.Status == CollisionStatus.Enter && other.UserData is Entity entity)
        {
            Detect(entity);
        }
    }

    private void Detect(Entity entity)
    {
        if (IsRunning && TargetFilter.Check(Meta.Filter, Area, Subject, entity))
        {
            Param.SetEntity(Meta.EntStoreIdx, entity);
            Meta.Action.DoAction(this);
        }
    }
}
