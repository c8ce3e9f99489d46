/*
 * Binds a reusable figure model to an entity and lets go of it again. OnInitialize allocates the
 * health bar, binds feedback, animations and weapons, and subscribes to the area's state;
 * OnUninitialize undoes this while Entity is still set. In between, state changes of the area
 * switch bar, ring and material, and UpdatePresentation advances the animation and sinks the dead.
 * The animation half of the class shares Entity and the delegates that the constructor creates.
 */
namespace Vexmoor.Client;

/// <summary>The model of a piece, a beast or an avatar: its size, nodes, weapons, materials and health bar.</summary>
public sealed partial class RoleEntityPerformer : EntityPerformer, IEpcHandler<EpcAnim>
{
    private const string ShaderPrefix = "Character/Character_";
    private const float SinksAfter = 3, SinkSpeed = 0.5f, SinkDepth = 3;

    public ActorConfigData? Config;

    private readonly RoleWeapons _weapons;
    private readonly Action<BattleAreaState, BattleAreaState> _onAreaStateChange;
    private UnitFeedback? _feedback;
    private UnitHud? _hud;

    public RoleEntityPerformer()
    {
        _weapons = new RoleWeapons(this);
        _onAreaStateChange = OnAreaStateChange;
        _onMoveEvent = OnMoveEvent;
        _onUnitStateChange = OnUnitStateChange;
        _onAbnormityChange = (_, _) => RefreshDizziness();
    }

    public ActorModelBinder Actor => field ??= SceneObject.GetOrAddComponent<ActorModelBinder>();

    public RendererMaterialCtrl Rmc { get; } = new();

    /// <summary>The star that the model's name tells.</summary>
    public int PrefabLvl => ActorConfigData.GetLvlByModelName(Name);

    /// <summary>
    /// The level comes from the entity's kind, or from the model's name while there is no entity. A
    /// missing config or level falls back to the default.
    /// </summary>
    public ActorLvlConfig LvlConfig =>
        Config?.GetLvlConfig(Entity == null ? PrefabLvl : (int)ChessmanCardRes.EntityResIdToCardLvl(Entity.ResID))
        ?? ActorLvlConfig.Default;

    public override float SceneScale => LvlConfig.SceneScale;

    public override float BaseSceneScale => (Config?.GetLvlConfig(1) ?? ActorLvlConfig.Default).SceneScale;

    /// <summary>A node of any model, with or without a binder. The foot is the model itself.</summary>
    public static Transform? GetAttachNode(Transform? node, EffectAttachPos attachPos) =>
        attachPos == EffectAttachPos.Foot ? node : AttachNodes.Find(node, attachPos);

    /// <summary>
    /// The tip of a separately loaded weapon model wins over the figure's own node. Index 0 and 1
    /// count the loaded models; with too few of them the binder's node is used.
    /// </summary>
    public override Transform? GetAttachNode(EffectAttachPos pos) => pos switch
    {
        EffectAttachPos.WeaponEft1 => _weapons.TipOf(0),
        EffectAttachPos.WeaponEft2 => _weapons.TipOf(1),
        _ => null,
    } ?? AttachNodes.Of(Actor, pos);

    public override void UpdatePresentation()
    {
        Animation?.Update();
        if (Entity!.Unit is not { UnitState: UnitState.Dead } unit)
        {
            return;
        }

        float secondsDead = Entity.BattleArea.Context.FrameSynchr.SmoothTime - unit.CurrentUnitStateStartTimeMs / 1000f;
        if (secondsDead > SinksAfter)
        {
            // After 5 s of death the height is (3 - 5) * 0.5 = -1. The floor of -3 is reached
            // after 9 s, and the figure stays there.
            Transform.LocalPosition = new Vector3(0, Math.Max(-SinkDepth, (SinksAfter - secondsDead) * SinkSpeed), 0);
        }
    }

    public override void Warmup() => Warmupper.WarmupArtRes(UnitHud.Key, 0, UnitHud.UsualCount);

    /// <summary>
    /// Without an entity no state matches, so bar and ring are hidden.
    /// </summary>
    public void RefreshHudState()
    {
        bool isFight = Entity?.BattleArea.State is BattleAreaState.Fighting or BattleAreaState.FightOver or BattleAreaState.Finish;
        _hud?.SceneObject.SetActive(isFight);
        _feedback?.ShowRing(isFight);
    }

    protected override void OnCreate()
    {
        _feedback = GetComponent<UnitFeedback>();
        RoleAnimator?.OnEvent.Add(OnAnimationAction);
        Rmc.Init(SceneObject, ShaderPrefix);
    }

    // The names of heroes' models begin with "h".
    protected override void OnQualityLevelChange()
    {
        // Without a pool key there is no path to derive the material from; then, or when none is
        // found, the present default stays.
        if (Name.StartsWith('h') && GameObjectPool.GetPoolKeyByGo(SceneObject) is { Length: > 0 } key
            && ChessmanModels.GetChessmanMaterial(key, QualityLevel) is { } material)
        {
            Rmc.SetDefaultMaterial(material);
        }
    }

    protected override void OnDestroy() => Rmc.Uninit();

    protected override void OnInitialize()
    {
        Entity entity = Entity!;

        // On a board that was not watched before, its skills have still some seconds to load.
        Warmupper.WarmupEntity(entity.ResID, entity.SkinId);
        Rmc.Init(SceneObject, ShaderPrefix);
        Rmc.ClearModify();
        _feedback = GetComponent<UnitFeedback>();
        if (entity.Unit != null)
        {
            _hud = UnitHud.Alloc(entity);
            _feedback?.Bind(this);
        }

        // Runs after the bar is allocated and the feedback is bound, since the ring needs a living
        // bound unit to be shown.
        RefreshHudState();
        StartAnimating(entity);
        _weapons.Bind(entity.WeaponCtrl);
        SetModelAppearance(entity.BattleArea.State);
        entity.BattleArea.StateChangeCallback += _onAreaStateChange;
    }

    /// <summary>
    /// StopAnimating and the feedback's Unbind both reach their callbacks through Entity, so it
    /// must not be cleared before this has run. The bar's reference is dropped once it is recycled,
    /// so a later refresh cannot touch a bar that serves another unit.
    /// </summary>
    protected override void OnUninitialize()
    {
        Entity!.BattleArea.StateChangeCallback -= _onAreaStateChange;
        _weapons.Bind(null);
        StopAnimating(Entity);
        _feedback?.Unbind();
        UnitHud.Recycle(_hud);
        _hud = null;
        Rmc.ClearModify();
    }

    private void OnAreaStateChange(BattleAreaState old, BattleAreaState state)
    {
        SetModelAppearance(state);
        RefreshHudState();
    }

    /// <summary>A piece that a teammate lends is translucent until the fight begins.</summary>
    private void SetModelAppearance(BattleAreaState state)
    {
        // Only these two phases set a look: Prepare makes a lent piece translucent and FightInit
        // ends that. Later states keep what was set last.
        if (state is not (BattleAreaState.Prepare or BattleAreaState.FightInit))
        {
            return;
        }

        if (Entity!.BattleArea.GetBattleCardByEntity(Entity)?.Data is { State: ChessmanCardState.InBattle, Tag: ChessmanCardTag.Share })
        {
            Rmc.TmpModify(state == BattleAreaState.Prepare ? RmmAlpha.Default : RmmScene.Default);
        }
    }
}
