/*
 * Keeps scene nodes in step with a simulated entity. PreInitialize ties them to the entity and its
 * board, Initialize takes over the transform, UpdatePresentation carries the picture on, and
 * Uninitialize followed by PostUninitialize lets go before the next life. When the simulation has
 * stepped, TakeTransform compares the entity's version numbers with the stored ones and sets new
 * targets, which Move and Turn approach between steps. RootNode carries the position, ScaleNode
 * the scale and the model the rotation. Switching IsActive sets up or tears down what depends on a
 * shown board.
 */
namespace Vexmoor.Client;

/// <summary>
/// The picture of one entity: it follows the entity's transform smoothly and owns its model, the commands that wait for the model
/// and the effects of its buffs. It stays with a pooled entity object through all its lives, and never changes the simulation.
/// </summary>
public sealed partial class EntityPerformerCtrl : IEntityView
{
    private const float TurnSeconds = 0.15f;
    private const EntityAbnormityTypeMask Helpless =
        EntityAbnormityTypeMask.ForbidMove | EntityAbnormityTypeMask.ForbidAttack | EntityAbnormityTypeMask.ForbidSkill;

    /// <summary>
    /// Kept in a field so that OnDeactive removes the very delegate that OnActive added; a new
    /// lambda there would remove nothing.
    /// </summary>
    private readonly Action<EntityAbnormityType, bool> _onAbnormityChange;
    /// <summary>
    /// The versions last taken from the transform. They are compared only for being different, so a
    /// counter that wraps to 0 still counts as a change.
    /// </summary>
    private ushort _posVer;
    private byte _scaleVer;
    private byte _dirVer;
    private float _turnSecondsLeft;

    public EntityPerformerCtrl()
    {
        RootNode = new SceneObject("Entity", BattleWorld.Instance.DynRoot).Transform;
        ScaleNode = new SceneObject("Scale", RootNode).Transform;
        RootNode.ReserveChildren(ActorModelBinder.UsualEffectsOfANode);
        ScaleNode.ReserveChildren(ActorModelBinder.UsualEffectsOfANode);
        _onAbnormityChange = (_, _) => RefreshVisable();
        _onAddBuff = OnAddBuff;
        _onRemoveBuff = OnRemoveBuff;
        _onModelReady = OnModelReady;
    }

    /// <summary>Null while the entity lies in its pool.</summary>
    public Entity Entity { get; private set; } = null!;

    public BattleAreaArt Art { get; private set; } = null!;

    public Transform RootNode { get; }

    public Transform ScaleNode { get; }

    /// <summary>The match's frame in which the entity was made.</summary>
    public int CreateCtxFrame { get; private set; }

    public Vector3 CurPos { get; private set; }

    public Vector3 DestPos { get; private set; }

    public float FrameScale { get; private set; }

    public Quaternion FrameRot { get; private set; }

    public float LocalHeight { get; private set; }

    public float Height => LocalHeight * FrameScale;

    public float HudHeight => 2 * FrameScale;

    /// <summary>In the space of the board's art. Setting it moves the picture there at once.</summary>
    public Vector3 Pos
    {
        get => IsVisable ? CurPos : DestPos;
        set => RootNode.LocalPosition = CurPos = DestPos = value;
    }

    public Vector3 GroundPos => Pos with { Y = 0 };

    /// <summary>Its board is shown.</summary>
    public bool IsActive
    {
        get;
        set
        {
            // Without this guard a repeated true would subscribe to the abnormity event twice, as
            // OnActive and OnDeactive would no longer alternate.
            if (value == field)
            {
                return;
            }

            field = value;
            if (value)
            {
                OnActive();
            }
            else
            {
                OnDeactive();
            }
        }
    }

    /// <summary>Nothing hides it from this client.</summary>
    public bool IsVisable { get; private set; }

    /// <summary>It can do nothing of its own will.</summary>
    public bool IsHelpless => (Entity.Abnormity.Mask & (uint)Helpless) == (uint)Helpless && !Entity.Abnormity.CheckCanAttack();

    public bool IsActiveAndVisable => IsActive && IsVisable;

    /// <summary>The turn of something that looks along z, for a heading of the simulation in fixed-point radians.</summary>
    public static Quaternion RotationOf(long angle, long pitch = 0) =>
        Quaternion.Euler(-float.RadiansToDegrees(FixedMath.FixToFloat(pitch)), 90 - float.RadiansToDegrees(FixedMath.FixToFloat(angle)), 0);

    public void PreInitialize(Entity entity, EntityRes res, EntityCreateInfo createInfo)
    {
        Entity = entity;
        Art = entity.BattleArea.Art;
        CreateCtxFrame = entity.BattleArea.Context.FrameSynchr.CurrentFrame;
        RootNode.SetParent(Art.ArtRoot);
        Pos = createInfo.Pos.ToVector3Xzy(FixedMath.FixToFloat(createInfo.HeightPos));
        // Only the first component meta is looked at: if it is a ResMetaTransform, its scale
        // multiplies the one from createInfo, so 1.5 and 2 give 3. Otherwise the factor is 1.
        FrameScale = FixedMath.FixToFloat(createInfo.Scale)
            * (res.ComMetas is [{ Meta: ResMetaTransform own }, ..] ? FixedMath.FixToFloat(own.Scale) : 1);
        PerformerSceneScale = PerformerBaseScale = 1;
        ScaleNode.LocalScale = new Vector3(FrameScale);
        DefaultPerformerRes = createInfo.GetMeta<DynPerformerResData>()?.ResPath ?? res.PerformerRes.ResPath;
        // The node keeps its layer from the last life, and RefreshVisable writes the layer only on
        // a change, so the flag has to start out agreeing with it.
        IsVisable = RootNode.SceneObject.Layer == Layers.Default;
        _isNew = true;
        _card = null;
        _glide = default;
    }

    public void Initialize()
    {
        LocalHeight = FixedMath.FixToFloat(Entity.Trans.LocalHeight);
        SnapToTransform();
        RefreshActive();
    }

    public void Uninitialize()
    {
        UninitBuff();
        Depart();
    }

    public void PostUninitialize()
    {
        // Goes first, as OnDeactive needs Entity to unsubscribe. UninitModel follows for a picture
        // that was already inactive, where the setter returns early. Art is cleared last because
        // RecycleChildren hands the children back through it.
        IsActive = false;
        UninitModel(destroy: true);
        RecycleChildren(RootNode);
        RecycleChildren(ScaleNode);
        ForgetRequests();
        Entity = null!;
        Art = null!;
    }

    public void RefreshActive() => IsActive = Art.Visible;

    public void UpdatePresentation()
    {
        if (IsVisable)
        {
            InitModelAsync();
        }

        if (BattleStuff.FrameChanged)
        {
            TakeTransform();
        }

        if (_facesPlayer != IsBeingPlaced)
        {
            _facesPlayer = IsBeingPlaced;
            _turnSecondsLeft = TurnSeconds;
        }

        if (_isNew && HasModel)
        {
            Arrive();
        }

        Move();
        Turn();
        Performer?.UpdatePresentation();
    }

    public void PlaceAt(Vector2d pos)
    {
        // Read before Pos is set, since the setter overwrites LocalPosition. With a model, the
        // picture then sets out from the old place although CurPos and DestPos already hold the
        // new one.
        Vector3 before = HeldPlace ?? RootNode.LocalPosition;
        Pos = pos.ToVector3Xzy();
        if (HasModel)
        {
            SetOutFrom(before);
        }
    }

    /// <summary>Turns only the picture, until the entity itself turns again.</summary>
    public void TurnTo(Quaternion rotation)
    {
        // Marks the present direction as taken. Otherwise a change not yet seen by TakeTransform
        // would replace this rotation at the next simulated frame.
        _dirVer = Entity.Trans.DirVersion;
        FrameRot = rotation;
        _turnSecondsLeft = TurnSeconds;
    }

    public IAuraView? ShowAura(string resPath, uint skinId, long radius, uint campId) =>
        Art.ShowAura(resPath, skinId, new EffectSpot(RootNode, Vector3.Zero) { Owner = Entity }, radius, campId);

    public Transform GetAttachNode(EffectAttachPos pos, Transform defaultNode) => Performer?.GetAttachNode(pos) ?? defaultNode;

    /// <summary>In the space of the board's art.</summary>
    public Vector3 GetAttachPos(EffectAttachPos pos) => GetAttachGlobalPos(pos) - Art.ArtRoot.Position;

    public Vector3 GetAttachGlobalPos(EffectAttachPos pos) => GetAttachNode(pos, RootNode).Position;

    private void OnActive()
    {
        SnapToTransform();
        RefreshVisable();
        Entity.Abnormity.AbnormityChangeDelg += _onAbnormityChange;
        if (ModelInited)
        {
            RunCommands();
        }
    }

    private void OnDeactive()
    {
        UninitModel(destroy: true);
        Entity.Abnormity.AbnormityChangeDelg -= _onAbnormityChange;
    }

    // Only a foe that hides itself is gone. One that was lost in the dusk is still there, as a ghost.
    private void RefreshVisable()
    {
        BattleArea area = Entity.BattleArea;
        // Invisable hides the entity from its own camp too. Hidden has no effect on the entity
        // whose ID is the area's, on the area's camp, or while IsHelpless holds, so a hidden foe
        // shows again once it is helpless.
        bool hides = Entity.Abnormity.Check(EntityAbnormityType.Hidden) && !IsHelpless;
        bool isVisable = !Entity.Abnormity.Check(EntityAbnormityType.Invisable)
            && (!hides || Entity.ID == area.Id || Entity.CampId == area.CampId);
        if (isVisable == IsVisable)
        {
            return;
        }

        IsVisable = isVisable;
        RootNode.SceneObject.SetLayerRecursively(isVisable ? Layers.Default : Layers.Hidden);
    }

    /// <summary>
    /// Jumps to the simulated state. Storing the versions and zeroing the timer keeps TakeTransform
    /// and Turn from animating towards what is already in place.
    /// </summary>
    private void SnapToTransform()
    {
        ComTransform trans = Entity.Trans;
        _posVer = trans.PosVersion;
        _scaleVer = trans.ScaleVersion;
        _dirVer = trans.DirVersion;
        _turnSecondsLeft = 0;
        Pos = trans.ScenePos3D;
        FrameScale = FixedMath.FixToFloat(trans.Scale);
        FrameRot = RotationOf(trans);
        ScaleNode.LocalScale = new Vector3(FrameScale * PerformerSceneScale);
        _facesPlayer = IsBeingPlaced;
        Model?.Transform.LocalRotation = ModelRotation;
    }

    private void TakeTransform()
    {
        ComTransform trans = Entity.Trans;
        if (trans.PosVersion != _posVer)
        {
            // A warp takes CurPos along at once, so that Move does not draw a slide across the
            // board.
            bool isWarp = trans.LastWarpFrame >= BattleStuff.CurrentFrame;
            _posVer = trans.PosVersion;
            DestPos = trans.ScenePos3D;
            CurPos = isWarp ? DestPos : CurPos;
        }
        else
        {
            // No new position came with this step, so the rest of the way is closed here instead
            // of being interpolated further.
            CurPos = DestPos;
        }

        if (trans.ScaleVersion != _scaleVer)
        {
            _scaleVer = trans.ScaleVersion;
            FrameScale = FixedMath.FixToFloat(trans.Scale);
            _turnSecondsLeft = TurnSeconds;
        }

        if (trans.DirVersion != _dirVer)
        {
            _dirVer = trans.DirVersion;
            FrameRot = RotationOf(trans);
            _turnSecondsLeft = TurnSeconds;
        }
    }

    /// <summary>
    /// A chessman stays upright, as its pitch is taken as 0. Heading 0 gives a yaw of 90 degrees; a
    /// quarter turn, pi / 2, gives 0, the model's own look along z.
    /// </summary>
    private Quaternion RotationOf(ComTransform trans) =>
        RotationOf(trans.Angle, Entity.Unit is { UnitFlag: UnitTypeFlag.Chessman } ? 0 : trans.PitchAngle);

    /// <summary>
    /// The newest simulated place is reached when the next one is due. So whoever runs does it at an even pace, one frame behind.
    /// </summary>
    private void Move()
    {
        if (CurPos != DestPos)
        {
            // CurPos is both start and result, so the share applies to the way that is left: from
            // 0 to 10, two shares of 0.5 give 5 and then 7.5.
            CurPos = Vector3.Lerp(CurPos, DestPos, BattleStuff.FrameShare);
        }

        _glide.Advance(Time.Delta);
        RootNode.LocalPosition = CurPos + _glide.Offset;
    }

    private void Turn()
    {
        if (_turnSecondsLeft <= 0)
        {
            return;
        }

        // Dividing by the time left gives an even pace: with 0.15 seconds left and updates of
        // 0.05, the shares are 1/3, 1/2 and 1. Min caps an update that is longer than the rest.
        float share = Math.Min(1, Time.Delta / _turnSecondsLeft);
        _turnSecondsLeft -= Time.Delta;
        ScaleNode.LocalScale = Vector3.Lerp(ScaleNode.LocalScale, new Vector3(FrameScale * PerformerSceneScale), share);
        if (Model?.Transform is { } model)
        {
            model.LocalRotation = Quaternion.Slerp(model.LocalRotation, ModelRotation, share);
        }
    }

    private void RecycleChildren(Transform parent)
    {
        // Counts down so that the indices still to come hold if TakeBack removes the child.
        // ScaleNode is spared, as it serves this object through all its lives.
        for (int i = parent.ChildCount - 1; i >= 0; i--)
        {
            if (parent.GetChild(i) != ScaleNode)
            {
                Art.TakeBack(parent.GetChild(i).SceneObject);
            }
        }
    }
}
