/*
 * Puts an entity's shapes into the collision manager and keeps them in step with its ComTransform,
 * which must be initialized first. Shapes are built switched off; enabling moves them to the
 * current place, turns them on and subscribes to the transform's frame callback. Contacts come
 * back through one handler, which passes them to the two collision events. Changes to the detected
 * layers are kept in a list, from which the main collider's masks are worked out anew each time.
 */
namespace Vexmoor.Simulation;

/// <summary>An entity's body in the collision world. Its colliders follow the transform once a frame.</summary>
[ResMeta(typeof(ResMetaPhysics2D))]
[RequireCom(typeof(ComTransform))]
public sealed class ComPhysics2D : ComBase, ISimTransform
{
    public Callbacks<Action> TransformChangeCallback;

    /// <summary>
    /// Raised with the other collider for every contact of the body: once on entering, each frame while staying, once on leaving.
    /// </summary>
    public Callbacks<Action<SimCollider, CollisionPair>> CollisionEvent;

    /// <summary>The same for contacts whose other side is an entity.</summary>
    public Callbacks<Action<Entity, CollisionPair>> EntityCollisionEvent;

    // The main collider, the extra shapes, then the sensors.
    private readonly List<SimCollider> _colliders = [];
    /// <summary>
    /// A list and not a set: two sources may make the same change, and it holds until both have
    /// taken it back.
    /// </summary>
    private readonly List<(bool Add, uint Mask)> _layerChanges = [];
    private readonly Action<SimCollider, SimCollider, CollisionPair> _onCollision;
    private readonly Action<Entity, uint> _onCampChange;
    private readonly Action _updateTransform;
    private ComTransform _trans;

    public ComPhysics2D()
    {
        _onCollision = OnCollision;
        _onCampChange = OnCampChange;
        _updateTransform = UpdateTransform;
    }

    public ResMetaPhysics2D? Meta { get; private set; }

    /// <summary>
    /// Without a resource the list may still hold sensors, so index 0 counts as the main collider
    /// only when Meta is set.
    /// </summary>
    public SimCollider? MainCollider => Meta == null ? null : _colliders[0];

    public long Radius => MainCollider?.Shape.BoundRaidus ?? 0;

    public bool IsColliderEnable => MainCollider is { IsEnable: true };

    public Vector2d Pos
    {
        get => _trans.Pos;
        // Goes through the transform as a collision move, so its listeners can tell it from other
        // moves. The colliders follow at the next frame callback.
        set => _trans.SetPosition(value, TransformType.Collision, this);
    }

    public long Angle
    {
        get => _trans.Angle;
        set => _trans.SetAngle(value, this);
    }

    public long Scale => _trans.Scale;

    private uint RecordTargets => Meta == null ? 0 : PhysicsUtility.GetMask(Meta.TargetMask, Meta.TargetCMask);

    /// <summary>
    /// Worked out from the resource alone, so neither the scale given at creation nor later scale
    /// changes count. Without a shape it is 0.
    /// </summary>
    public static long GetPhysicsRadius(uint resId) => Scaled(resId, ShapeOf(resId)?.ShapeRadius);

    public static long GetPhysicsWidth(uint resId) => Scaled(resId, ShapeOf(resId)?.ShapeWidth);

    public static long GetPhysicsHeight(uint resId) => Scaled(resId, ShapeOf(resId)?.ShapeHeight);

    /// <summary>
    /// The cast turns a negative index into a huge one (-1 becomes 4294967295), so one comparison
    /// rejects both ends.
    /// </summary>
    public SimCollider? GetCollider(int index) => (uint)index < _colliders.Count ? _colliders[index] : null;

    /// <summary>Whether the two main colliders touch.</summary>
    public bool CheckContract(ComPhysics2D other) => MainCollider?.CheckContract(other?.MainCollider) == true;

    /// <summary>A circle that follows the entity and detects others, but is neither solid nor detected.</summary>
    public SimCollider AddSensor(long radius, uint mask, CampCheckType cct, bool ignoreScale)
    {
        SimCollider sensor = NewCollider(ignoreScale ? ColliderFlag.IgnoreScale : 0, cct);
        sensor.TargetMask = mask;
        // On a disabled component the sensor stays off until OnEnable switches on the whole list.
        sensor.IsEnable = Enabled;
        sensor.SetCircle(radius, false);
        sensor.Ready();
        return sensor;
    }

    public void RemoveSensor(SimCollider sensor)
    {
        // Only a collider that is still in the list is handed back, so removing the same sensor
        // twice does nothing the second time.
        if (_colliders.Remove(sensor))
        {
            BattleArea.CollisionMgr.RemoveCollider(sensor);
        }
    }

    /// <summary>Adds or removes layers that the main collider detects. Removals win, whatever the order.</summary>
    public void ModifyTargetMask(bool add, uint mask)
    {
        _layerChanges.Add((add, mask));
        RefreshTargetMask();
    }

    public void RevertTargetMask(bool add, uint mask)
    {
        // Takes away one entry with the same direction and mask. A mask that differs in any bit
        // from the one added finds nothing.
        if (_layerChanges.Remove((add, mask)))
        {
            RefreshTargetMask();
        }
    }

    /// <summary>How many sources make the body detect any of the layers, less those that hide them.</summary>
    public int GetCategoryCount(uint mask)
    {
        // Detected by the resource, added twice and removed once gives 1 + 2 - 1 = 2. An entry
        // counts once, however many of the layers it shares, and removals alone give a negative
        // count.
        int count = (RecordTargets & mask) != 0 ? 1 : 0;
        foreach ((bool add, uint layers) in _layerChanges)
        {
            count += (layers & mask) == 0 ? 0 : add ? 1 : -1;
        }

        return count;
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo)
    {
        Entity.Physics2D = this;
        Entity.CampChangeCallback += _onCampChange;
        _trans = Entity.Trans;
        Meta = resMeta as ResMetaPhysics2D;
        // Listeners from before this point are dropped, so subscribe only after the component is
        // initialized.
        TransformChangeCallback.Clear();
        CollisionEvent.Clear();
        EntityCollisionEvent.Clear();
        if (Meta == null)
        {
            return;
        }

        var ownLayers = new Layers(Meta.Mask, Meta.CMask, Meta.TargetMask, Meta.TargetCMask);
        // Must be added before the other shapes, because MainCollider reads index 0.
        AddShape(Meta.Def, Meta.Offset, ownLayers, Meta.Priority);
        foreach (Physics2DExtraShape extra in Meta.ExtraShapes)
        {
            AddShape(extra.Def, extra.Offset,
                extra.ShareMask ? ownLayers : new(extra.Mask, extra.CMask, extra.TargetMask, extra.TargetCMask), 0);
        }
    }

    protected override void OnUninitialize()
    {
        // Sensors that nobody removed are handed back here too.
        foreach (SimCollider collider in _colliders)
        {
            BattleArea.CollisionMgr.RemoveCollider(collider);
        }

        _colliders.Clear();
        _layerChanges.Clear();
        Meta = null;
        _trans = null;
        Entity.CampChangeCallback -= _onCampChange;
        Entity.Physics2D = null;
    }

    protected override void OnEnable()
    {
        _trans.FrameChangeCallback += _updateTransform;
        // The colliders did not follow while disabled, so they are moved before they are switched
        // on; otherwise they would come alive at an old place.
        UpdateTransform();
        SwitchColliders(true);
    }

    protected override void OnDisable()
    {
        _trans.FrameChangeCallback -= _updateTransform;
        SwitchColliders(false);
    }

    private static IShapeDefine? ShapeOf(uint resId) => GetComMeta<ResMetaPhysics2D>(resId)?.Def?.Define;

    private static long Scaled(uint resId, long? size) => FixedMath.FixMul(size ?? 0, ComTransform.GetEntityScale(resId));

    private SimCollider NewCollider(ColliderFlag flag, CampCheckType cct)
    {
        SimCollider collider = BattleArea.CollisionMgr.AddCollider();
        collider.Flag = flag;
        collider.Cct = cct;
        collider.SetCamp(Entity.CampId);
        collider.Transform = this;
        _colliders.Add(collider);
        return collider;
    }

    private void AddShape(ShapeDefine shape, Vector2d offset, Layers layers, int priority)
    {
        SimCollider collider = NewCollider(Meta.Flag, Meta.Cct);
        collider.Offset = offset;
        // Solid layers go into the plain mask as well as the solid one, on both the own and the
        // target side.
        collider.Mask = PhysicsUtility.GetMask(layers.On, layers.SolidOn);
        collider.CMask = PhysicsUtility.GetMask(layers.SolidOn);
        collider.TargetMask = PhysicsUtility.GetMask(layers.Detects, layers.SolidAgainst);
        collider.TargetCMask = PhysicsUtility.GetMask(layers.SolidAgainst);
        collider.Priority = priority;
        collider.UserData = Entity;
        collider.EventHandler = _onCollision;
        // Stays off until OnEnable has put it in place.
        collider.IsEnable = false;
        collider.SetShape(shape);
        collider.Ready();
    }

    private void SwitchColliders(bool on)
    {
        foreach (SimCollider collider in _colliders)
        {
            if (collider.IsEnable == on)
            {
                continue;
            }

            collider.IsEnable = on;
            collider.SetDirty();
        }
    }

    private void UpdateTransform()
    {
        foreach (SimCollider collider in _colliders)
        {
            collider.UpdateTransform();
            collider.SetDirty();
        }

        // Comes after the loop, so listeners find all colliders already updated.
        TransformChangeCallback.Invoke();
    }

    private void RefreshTargetMask()
    {
        // Resource layers 0011, added 0100 and removed 0001 give 0110. Starting from the resource
        // each time lets a revert restore just what the remaining entries allow.
        uint added = 0;
        uint removed = 0;
        foreach ((bool add, uint layers) in _layerChanges)
        {
            (add ? ref added : ref removed) |= layers;
        }

        uint targets = (RecordTargets | added) & ~removed;
        if (MainCollider is not { } main || main.TargetMask == targets)
        {
            return;
        }

        main.TargetMask = targets;
        // An added layer is only detected, not solid, unless the resource lists it as solid; a
        // removed layer loses both.
        main.TargetCMask = targets & PhysicsUtility.GetMask(Meta.TargetCMask);
        main.SetDirty();
    }

    private void OnCampChange(Entity entity, uint campId)
    {
        foreach (SimCollider collider in _colliders)
        {
            collider.SetCamp(campId);
            collider.SetDirty();
        }
    }

    private void OnCollision(SimCollider self, SimCollider other, CollisionPair pair)
    {
        CollisionEvent.Invoke(other, pair);
        if (other.UserData is Entity entity)
        {
            EntityCollisionEvent.Invoke(entity, pair);
        }
    }

    private readonly record struct Layers(PhysicsLayer On, PhysicsLayer SolidOn, PhysicsLayer Detects, PhysicsLayer SolidAgainst);
}
