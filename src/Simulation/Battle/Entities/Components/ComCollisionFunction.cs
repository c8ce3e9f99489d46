namespace Vexmoor.Simulation;

/// <summary>Runs functions on the entities that the body touches. List it after the physics component.</summary>
[ResMeta(typeof(ResCollisionFunction))]
[RequireCom(typeof(ComPhysics2D))]
public sealed class ComCollisionFunction : UpdatingCom<ResCollisionFunction>
{
    private readonly PoolObjectHandleList<Entity> _served = new();
    private readonly Action<Entity, CollisionPair> _onContact;
    private int _timeMs;

    public ComCollisionFunction() => _onContact = OnContact;

    public override void Warmup(object resMeta, uint skinId)
    {
        foreach (CollisionFunctionItem item in (resMeta as ResCollisionFunction)?.Items ?? [])
        {
            Warmupper.WarmupFunction(item.Fn, skinId);
        }
    }

    /// <summary>Forgets who has been served and serves everybody in touch again.</summary>
    public void ClearTriggerTargets()
    {
        _served.Clear();
        if (Enabled)
        {
            ServeAllContacts();
        }
    }

    public override void UpdateFrame()
    {
        if (!Meta.Repeat || (_timeMs += BattleArea.MsPerFrame) < Meta.RepeatItvlsMs)
        {
            return;
        }

        _timeMs = Meta.RepeatItvlsMs < 1 ? 0 : _timeMs % Meta.RepeatItvlsMs;
        ServeAllContacts();
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        _timeMs = 0;
        _served.Clear();
        Entity.Physics2D.EntityCollisionEvent += _onContact;
        ServeAllContacts();
    }

    protected override void OnDisable()
    {
        base.OnDisable();
        Entity.Physics2D.EntityCollisionEvent -= _onContact;
    }

    private void OnContact(Entity other, CollisionPair pair)
    {
        if (pair.Status != CollisionStatus.Enter)
        {
            return;
        }

        foreach (CollisionFunctionItem item in Meta.Items)
        {
            if (!item.TriggerOnce || !_served.Contains(other))
            {
                Serve(item, other);
            }
        }
    }

    private void ServeAllContacts()
    {
        foreach (CollisionFunctionItem item in Meta.Items)
        {
            for (CollisionInfo contact = Entity.Physics2D.MainCollider?.CollisionList; contact != null; contact = contact.Next)
            {
                if (contact.Pair.Status is CollisionStatus.Enter or CollisionStatus.Stay && contact.Other.UserData is Entity other)
                {
                    Serve(item, other);
                }
            }
        }
    }

    private void Serve(CollisionFunctionItem item, Entity other)
    {
        if (!TargetFilter.Check(item.Filter, BattleArea, Entity, other))
        {
            return;
        }

        if (item.TriggerOnce && !_served.Contains(other))
        {
            _served.Add(other);
        }

        Function.ExecFunction(item.Fn, BattleArea, Entity, other);
    }
}

public sealed class ResCollisionFunction
{
    /// <summary>What runs on whom.</summary>
    public CollisionFunctionItem[] Items = [];

    /// <summary>Whether everybody who still touches the body is served again and again.</summary>
    public bool Repeat;

    /// <summary>How often, if it repeats. 0: each frame.</summary>
    public int RepeatItvlsMs;
}

/// <summary>Functions for those who touch the body.</summary>
public sealed class CollisionFunctionItem
{
    /// <summary>Who is served: those that pass all of these.</summary>
    public TargetFilterRes[] Filter;

    /// <summary>Run on each of them as it begins to touch.</summary>
    public FunctionRes[] Fn;

    /// <summary>An entity that leaves and enters again is not served again.</summary>
    public bool TriggerOnce;
}
