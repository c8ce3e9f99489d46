/*
 * Shows one piece at a time on a stand found by name in the scene, and lets it speak, act and
 * turn. InitModel finds the stand and hands over to InitUI, which recycles the old figure, builds
 * the new one and recolors it if it is locked. Taps and the idle timer in Update both end in Act,
 * which share one cooldown. Changes made for the locked look are recorded, and must be undone
 * before the model goes back to its pool.
 */
namespace Vexmoor.Client;

/// <summary>The stand on which the book shows one piece.</summary>
public sealed class CityPicModel : Component, IUpdate
{
    public const string LockShaderName = "Character/Character_Lock";

    private const string RootName = "ModelRoot";
    private const float RestYaw = -30;
    private const float IdleSeconds = 20;
    private const float CooldownMs = 8000;
    private const float FadeSeconds = 0.4f;

    /// <summary>The states that a piece plays by itself and when it is touched.</summary>
    public string[] CfgAnimNames = [];

    /// <summary>Whether drags turn the piece.</summary>
    public bool IsRotate = true;

    // What the locked look has changed, to be put back before the model returns to its pool.
    private readonly List<(Renderer Renderer, Material Material)> _recolored = [];
    private readonly List<Drawable> _hidden = [];
    private CityFigure? _figure;
    private float _idleTime;

    /// <summary>None while no scene with a stand is loaded.</summary>
    public static CityPicModel? Instance { get; private set; }

    /// <summary>The entity record of the piece that is shown; 0 for none.</summary>
    public uint ResId { get; private set; }

    public SceneObject? CharacterObj => _figure?.Model;

    /// <summary>False when no scene has the stand's object.</summary>
    public static bool CreateModelRoot() =>
        Instance != null || (SceneObject.Find(RootName) is { IsDestroying: false } root && root.GetOrAddComponent<CityPicModel>() != null);

    public static void InitModel(uint resId, bool isUnlock)
    {
        if (CreateModelRoot())
        {
            Instance?.InitUI(resId, isUnlock);
        }
    }

    public static void OnPointerClick() => Instance?.PointerClick();

    /// <summary>Turns the piece by these angles.</summary>
    public static void OnDrag(Vector3 angles)
    {
        if (Instance is { IsRotate: true } stand)
        {
            stand.CharacterObj?.Transform.Rotate(angles);
        }
    }

    /// <summary>The piece that is shown already keeps its look.</summary>
    public void InitUI(uint resId, bool isUnlock)
    {
        if (resId == 0 || resId == ResId)
        {
            return;
        }

        ResId = resId;
        // Has to come before the new figure is built, as the recorded materials and hidden parts
        // belong to the old one.
        RecycleFigure();
        _figure = ChessmanModels.CreateChessmanObj(resId, Transform, isHighQuality: true) is { } model
            ? new CityFigure(model, CityBackModel.SceneLayer, CfgAnimNames)
            : null;
        SceneObject.SetActive(_figure != null);
        if (_figure == null)
        {
            return;
        }

        float[] scales = BattleConfig.Instance.BookActorScales;
        // Levels count from 1 and the scales from 0. With three scales, level 1 takes the first
        // and level 5 the last; a model without a performer counts as level 1.
        _figure.Place(RestYaw, scales[Math.Clamp((_figure.Performer?.PrefabLvl ?? 1) - 1, 0, scales.Length - 1)]);
        _figure.Speak(showUp: true);
        _figure.FadeIn(FadeSeconds);
        if (!isUnlock)
        {
            ShowAsLocked(_figure.Model);
        }
    }

    /// <summary>
    /// The timer restarts even when the cooldown refuses the act, so the next try is a full 20
    /// seconds away. A tap that plays an act at 15 seconds moves the next automatic one to 35.
    /// </summary>
    public void Update()
    {
        _idleTime += Time.Delta;
        if (_idleTime >= IdleSeconds)
        {
            Act();
            _idleTime = 0;
        }
    }

    protected override void OnCreate() => Instance = this;

    protected override void OnDisable()
    {
        _figure?.Hush();
        _idleTime = 0;
    }

    protected override void OnDestroy()
    {
        RecycleFigure();
        // Another stand may have taken the place already, and must keep it.
        if (Instance == this)
        {
            Instance = null;
        }
    }

    private void ShowAsLocked(SceneObject model)
    {
        foreach (Drawable drawable in model.GetComponentsInChildren<Drawable>(includeInactive: true))
        {
            // Parts with a character shader get the locked look; the rest are hidden. Parts that
            // were disabled before are not recorded, so restoring leaves them disabled.
            if (drawable is Renderer { SharedMaterial: { } material } renderer
                && material.Shader.Name.StartsWith("Character", StringComparison.Ordinal))
            {
                _recolored.Add((renderer, material));
                renderer.SharedMaterial = LockedVariantOf(material);
            }
            else if (drawable.Enabled)
            {
                _hidden.Add(drawable);
                drawable.Enabled = false;
            }
        }
    }

    /// <summary>
    /// Returns a separate material for the renderer to point to, so other models that use the given
    /// one keep their look.
    /// </summary>
    private static Material LockedVariantOf(Material material)
    {
        if (SharedMaterialMapper.GetOrCreateMat(material, LockShaderName, out Material? variant))
        {
            variant.Shader = Shader.Find(LockShaderName)!;
        }

        return variant!;
    }

    /// <summary>
    /// Undoes the locked look while the model is still held, then gives it back. Clearing the lists
    /// keeps a later call from changing parts of a model that has left the stand. Without a figure
    /// it does nothing.
    /// </summary>
    private void RecycleFigure()
    {
        _recolored.ForEach(part => part.Renderer.SharedMaterial = part.Material);
        _hidden.ForEach(drawable => drawable.IfAlive()?.Enabled = true);
        _recolored.Clear();
        _hidden.Clear();
        _figure?.Recycle();
        _figure = null;
    }

    private void PointerClick()
    {
        if (_figure == null)
        {
            return;
        }

        // Voice and act have separate cooldown keys, so either can answer a tap while the other is
        // refused.
        if (Util.OperateCD.IsOperate("PicVoiceAudio", CooldownMs))
        {
            _figure.Speak(showUp: true);
        }

        Act();
    }

    private void Act()
    {
        // The key does not depend on the piece, so changing pieces brings no fresh cooldown.
        if (Util.OperateCD.IsOperate("isPicPlay", CooldownMs))
        {
            // Without a name the figure picks among the configured states that its model has, and
            // stays as it is if there are none.
            _figure?.Act(null, CityFigure.CrossFadeSeconds);
            _idleTime = 0;
        }
    }
}
