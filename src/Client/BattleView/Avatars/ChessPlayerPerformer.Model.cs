/*
 * Keeps an avatar's pooled model in step with the visibility of its board. The board's callback
 * ends in OnAreaVisibleChange, which builds the model through InitModel or gives it back through
 * UninitModel. Position, state and the effects in _cacheEffect outlive the model, so a board that
 * is shown again gets them back. Model, ModelBinder, _role and _animator are filled and cleared
 * together, and a null Model stands for hidden. Animations go through SafePlayAnim, which moves
 * the animator's flag from the old name to the new one.
 */
namespace Vexmoor.Client;

// The avatar's model, which is there while its board is shown, and the effects that it wears.
public sealed partial class ChessPlayerPerformer
{
    private const int UnknownAnimMs = 1000, AvatarLevel = 2;
    private const float FadeShare = 0.2f;

    /// <summary>The share of its size that a figure has at a board: fully grown, it still fits between the rail and the panels.</summary>
    private const float BoardSize = 0.68f;

    private readonly Dictionary<uint, ChessPlayerEffect> _cacheEffect = [];
    private RoleEntityPerformer? _role;
    private Animator? _animator;
    /// <summary>
    /// The animation whose flag is set. Null on a fresh model, so that SetFlag has nothing to
    /// clear.
    /// </summary>
    private string? _curAnim;

    /// <summary>None while the board is hidden.</summary>
    public SceneObject? Model { get; private set; }

    public ActorModelBinder? ModelBinder { get; private set; }

    /// <summary>Figures are built looking to -z.</summary>
    private Quaternion Facing => Quaternion.LookRotation(_curDir.IsZero() ? Vector3.UnitZ : -_curDir.ToVector3Xzy());

    /// <summary>
    /// Foot answers the avatar's root node instead of a node looked up on the model. Null while
    /// there is no binder, so callers need a fallback.
    /// </summary>
    public Transform? GetAttachNode(EffectAttachPos pos) =>
        ModelBinder == null ? null : pos == EffectAttachPos.Foot ? _rootNode : AttachNodes.Of(ModelBinder, pos);

    /// <summary>An id keeps the record that it was first given.</summary>
    public void AddEffectRes(uint id, ChessmanPlayerEffectResMeta effect)
    {
        if (!_cacheEffect.TryGetValue(id, out ChessPlayerEffect? worn))
        {
            _cacheEffect[id] = worn = new ChessPlayerEffect(effect);
        }

        // Without a model the record just waits in _cacheEffect until InitModel shows it.
        if (Model != null)
        {
            worn.Show(this, Art.ArtRoot);
        }
    }

    public void RemoveEffectRes(uint id)
    {
        if (_cacheEffect.Remove(id, out ChessPlayerEffect? worn))
        {
            worn.Hide();
        }
    }

    private void OnAreaVisibleChange(bool isVisible)
    {
        if (isVisible && Model == null)
        {
            InitModel();
        }
        else if (!isVisible)
        {
            UninitModel();
        }

        PlaceModel();
    }

    private void InitModel()
    {
        Model = GameObjectPoolMgr.Alloc(AvatarOutfit.ModelOf(Player), _rootNode);
        if (Model == null)
        {
            return;
        }

        Model.SetLayerRecursively(Layers.Default);
        _role = Model.GetComponent<RoleEntityPerformer>();
        _animator = Model.GetComponentInChildren<Animator>();
        _curAnim = null;
        ModelBinder = Model.GetComponent<ActorModelBinder>();
        PlaceModel();
        SafePlayAnim(_state == ChessPlayerState.ForceMove ? RunAnim : IdleAnim);
        if (_state == ChessPlayerState.Death && _next == Step.None)
        {
            // A loser with no step left to play is put straight at the end of the clip (normalized
            // time 1), so showing the board again does not replay the defeat.
            _animator?.Play(LoseAnim, normalizedTime: 1);
        }

        foreach (ChessPlayerEffect worn in _cacheEffect.Values)
        {
            worn.Show(this, Art.ArtRoot);
        }
    }

    private void UninitModel()
    {
        foreach (ChessPlayerEffect worn in _cacheEffect.Values)
        {
            worn.Hide();
        }

        ChessPlayerHud.Recycle(_hud);
        // Has to come before the model is recycled, and before Uninitizlie destroys the root node:
        // effects still hanging there move over to the board and play out.
        Art.TakeEffectsOff(_rootNode);
        GameObjectPoolMgr.Recycle(Model);
        Model = null;
        ModelBinder = null;
        _role = null;
        _animator = null;
        _hud = null;
    }

    private void PlaceModel()
    {
        _rootNode.LocalPosition = _curPos.ToVector3Xzy();
        Model?.Transform.LocalRotation = Facing;
        RefreshModelScale();
    }

    private void RefreshModelScale()
    {
        // With Scale 1 and a SceneScale of 1.5 the figure gets 0.68 * 1 * 1.5 = 1.02. Without a
        // role or its config the last factor is 1.
        Model?.Transform.LocalScale = new Vector3(BoardSize * Scale * (_role?.Config?.GetLvlConfig(AvatarLevel).SceneScale ?? 1));
        // A new size moves the head, so the HUD takes over its height and keeps its own X and Z.
        if (_hud != null && GetAttachNode(EffectAttachPos.Hud) is { } overHead)
        {
            _hud.Transform.Position = _hud.Transform.Position with { Y = overHead.Position.Y };
        }
    }

    private void ShowOnModel(PlayEffectConfig? effect)
    {
        if (Model != null)
        {
            Art.ShowEffect(effect, _rootNode);
        }
    }

    /// <summary>
    /// A clip of 1.25 seconds gives 1250; a name that the animator lacks gives UnknownAnimMs.
    /// </summary>
    private int GetAnimLenth(string name) =>
        RoleAnimInfo.Get(_animator)[name] is { } state ? (int)(state.ClipLength * 1000) : UnknownAnimMs;

    private void SafePlayAnim(string name)
    {
        // Leaving here keeps the running animation and its flag as they are.
        if (_animator == null || RoleAnimInfo.Get(_animator)[name] == null)
        {
            return;
        }

        SetFlag(_curAnim, false);
        // Idle that already plays runs on undisturbed; any other animation is faded in again even
        // if it is the current one.
        if (_animator.CurrentState?.Name != name || name != IdleAnim)
        {
            _animator.CrossFade(name, FadeShare);
        }

        SetFlag(_curAnim = name, true);
    }

    private void SetFlag(string? name, bool value)
    {
        if (name != null && AnimatorUtil.CheckExitParam(_animator, name))
        {
            _animator!.SetBool(name, value);
        }
    }
}
