namespace Vexmoor.Client;

// The model: loading, replacing and releasing it, and the commands that wait for it.
public sealed partial class EntityPerformerCtrl
{
    private const float TouchRadius = 0.36f;

    private static readonly Quaternion HalfTurn = Quaternion.Euler(0, 180, 0);

    /// <summary>Highest priority first.</summary>
    private readonly List<PerformerChangeNode> _changes = [];
    private readonly List<EntityPerformerCommand> _commands = new(4);
    private readonly Action _onModelReady;
    private PoolGameobjectRequest? _modelRequest;
    private bool _looksBackwards;
    private bool _facesPlayer;

    public string? DefaultPerformerRes { get; private set; }

    public string? CurPerformerRes => _changes is [var first, ..] ? first.Res : DefaultPerformerRes;

    /// <summary>Also true for an entity that is known to have no model.</summary>
    public bool ModelInited { get; private set; }

    public bool HasModel => Model != null;

    /// <summary>The model if it is there; asking loads nothing.</summary>
    public SceneObject? Model { get; private set; }

    /// <summary>The model's performer if it is there; asking loads nothing.</summary>
    public EntityPerformer? Performer { get; private set; }

    /// <summary>The model, loaded now if need be.</summary>
    public SceneObject? ModelObj
    {
        get
        {
            InitModel();
            return Model;
        }
    }

    /// <summary>The performer, its model loaded now if need be.</summary>
    public EntityPerformer? PerformerObj => ModelObj == null ? null : Performer;

    public float PerformerSceneScale { get; private set; } = 1;

    public float PerformerBaseScale { get; private set; } = 1;

    private Quaternion ModelRotation => (_facesPlayer ? HalfTurn : FrameRot) * (_looksBackwards ? HalfTurn : Quaternion.Identity);

    /// <summary>Pieces show their faces while they are being placed, and turn to the enemy when the fight begins.</summary>
    private bool IsBeingPlaced => Entity is { Unit.UnitFlag: UnitTypeFlag.Chessman, BattleArea.State: BattleAreaState.Prepare };

    public void InitModel()
    {
        if (!ModelInited)
        {
            SetUpModel();
        }
    }

    /// <summary>False as long as the model is on its way.</summary>
    public bool InitModelAsync()
    {
        if (ModelInited || _modelRequest != null)
        {
            return ModelInited;
        }

        if (string.IsNullOrEmpty(CurPerformerRes)
            || GameObjectPoolMgr.GetPool(CurPerformerRes) is { FreeObjCount: > 0 } or { UsingCount: > 0 })
        {
            SetUpModel();
        }
        else
        {
            _modelRequest = GameObjectPoolMgr.Instance.AllocAsync(CurPerformerRes, _onModelReady);
        }

        return ModelInited;
    }

    public void DetachModel()
    {
        Guarded.Call(static ctrl => ctrl.LetModelLinger(), this);
        UninitModel(destroy: true);
    }

    public void ChangePerformerRes(PerformerChangeNode change)
    {
        string? old = CurPerformerRes;
        int place = 0;
        while (place < _changes.Count && _changes[place].Priority > change.Priority)
        {
            place++;
        }

        _changes.Insert(place, change);
        DropModelUnless(old);
    }

    public void RevertPerformerRes(PerformerChangeNode change)
    {
        string? old = CurPerformerRes;
        _changes.Remove(change);
        DropModelUnless(old);
    }

    public void PlayAnim(string anim, int priority, float animSeconds, float commandSeconds) =>
        AddAnimCommand(EpcAnimType.Play, anim, priority, animSeconds, commandSeconds);

    public void StopAnim(string anim) => AddAnimCommand(EpcAnimType.Stop, anim, 0, 0, 0);

    /// <summary>Carries the command out, now or when the model is there, and gives it back to its pool.</summary>
    public void AddCommand(EntityPerformerCommand command)
    {
        for (int i = _commands.Count - 1; i >= 0; i--)
        {
            if (!_commands[i].IsExpired)
            {
                continue;
            }

            _commands[i].Recycle();
            _commands.RemoveAt(i);
        }

        _commands.Add(command);
        if (IsActive && ModelInited)
        {
            RunCommands();
        }
    }

    private void AddAnimCommand(EpcAnimType type, string anim, int priority, float animSeconds, float commandSeconds)
    {
        var command = EpcAnim.Alloc();
        command.AnimType = type;
        command.Anim = anim;
        command.Priority = priority;
        command.AnimDuration = animSeconds;
        command.Duration = commandSeconds;

        // The game's clock stands nearly still while the match catches up, so a passing command would never expire.
        if (BattleStuff.IsSpeedUpMode && commandSeconds > 0)
        {
            command.Recycle();
        }
        else
        {
            AddCommand(command);
        }
    }

    private void RunCommands()
    {
        while (_commands is [var command, ..])
        {
            _commands.RemoveAt(0);
            if (Performer != null && !command.IsExpired)
            {
                Guarded.Call(static pair => pair.command.Exec(pair.Performer), (command, Performer));
            }

            command.Recycle();
        }
    }

    private void ForgetRequests()
    {
        _commands.ForEach(static command => command.Recycle());
        _commands.Clear();
        _changes.Clear();
    }

    private void DropModelUnless(string? key)
    {
        if (CurPerformerRes != key)
        {
            UninitModel(destroy: true);
        }
    }

    private void OnModelReady()
    {
        _modelRequest = null;
        SetUpModel();
    }

    // The rules call in here in the middle of a step. A fault of a model must not end that step on this client alone.
    private void SetUpModel()
    {
        ModelInited = true;
        CancelModelRequest();
        Guarded.Call(static ctrl => ctrl.TakeModel(), this);
    }

    private void TakeModel()
    {
        Model = string.IsNullOrEmpty(CurPerformerRes) ? null : GameObjectPoolMgr.Alloc(CurPerformerRes, ScaleNode);
        if (Model != null)
        {
            Mount(Model);
        }

        if (Entity.Res.PerformerRes.Raycast)
        {
            float height = Model?.GetComponent<ModelRenderer>()?.Model?.Bounds.Max.Y ?? LocalHeight;
            ChessmanRaycastCollider.Mount(ScaleNode.SceneObject, Entity, TouchRadius, height);
        }

        Performer?.UpdatePresentation();
        foreach (BuffEffect effect in _buffEffects)
        {
            effect.InitModel();
        }

        // A buff that changes the model releases this one again.
        InitBuff();
        if (IsActive && ModelInited)
        {
            RunCommands();
        }
    }

    private void Mount(SceneObject model)
    {
        // Figures are built looking to -z.
        _looksBackwards = model.GetComponent<ModelRenderer>() != null;
        model.Transform.LocalRotation = ModelRotation;
        model.SetLayerRecursively(RootNode.SceneObject.Layer);
        Performer = model.GetComponent<EntityPerformer>();
        if (Performer == null)
        {
            return;
        }

        if ((Performer.Flag & PerformerFlag.NoScale) != 0)
        {
            model.Transform.SetParent(RootNode);
        }

        Performer.QualityLevel = (int)RenderLevelManager.Instance.CurLevel;
        Performer.Initialize(Entity);
        PerformerSceneScale = Performer.SceneScale;
        PerformerBaseScale = Performer.BaseSceneScale;
        ScaleNode.LocalScale = new Vector3(FrameScale * PerformerSceneScale);
    }

    private void UninitModel(bool destroy)
    {
        CancelModelRequest();
        if (!ModelInited)
        {
            return;
        }

        ModelInited = false;
        ChessmanRaycastCollider.Unmount(ScaleNode.SceneObject);
        foreach (BuffEffect effect in _buffEffects)
        {
            Guarded.Call(static effect => effect.UninitModel(), effect);
        }

        Guarded.Call(static performer => performer?.Uninitialize(), Performer);
        SceneObject? model = Model;
        Model = null;
        Performer = null;
        if (model == null)
        {
            return;
        }

        model.SetLayerRecursively(Layers.Default);
        if (!destroy)
        {
            return;
        }

        Art.TakeEffectsOff(model.Transform);
        GameObjectPoolMgr.Recycle(model);
    }

    private void LetModelLinger()
    {
        if (Performer?.OnDetachEntity() == true)
        {
            LeaveModel();
        }
    }

    /// <summary>The model stays on the board without its entity. Whoever takes it over recycles it.</summary>
    private SceneObject LeaveModel()
    {
        SceneObject model = Model!;
        model.Transform.SetParent(Art.ArtRoot, keepWorld: true);
        UninitModel(destroy: false);
        return model;
    }

    private void CancelModelRequest()
    {
        _modelRequest?.Cancel();
        _modelRequest = null;
    }
}
