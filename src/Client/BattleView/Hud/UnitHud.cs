/*
 * Draws the bars and stars of one entity from a pooled object. Alloc fetches the object and binds
 * it through Initialize; from then on LateUpdate pulls the unit's figures each frame and passes
 * them to the Show methods, until Recycle unbinds it. While enabled, the hud is registered with
 * HudManager, which turns bars and stars to the camera. The last drawn figures are kept, so that
 * bars are rewritten only when something has changed.
 */
namespace Vexmoor.Client;

/// <summary>The bars over a piece in a fight (health, shield, mana, cooldown) and the stars on its plinth.</summary>
[ResourceConfig(Key)]
public sealed class UnitHud : Component, IHud, ILateUpdate
{
    public const string Key = "UI/Prefabs/Battle/Common/UnitHud";

    /// <summary>How many a fight needs.</summary>
    public const int UsualCount = 24;

    /// <summary>
    /// At scale 1, a model whose top is at 0.5 gets its bars at 0.65 + 0.24 = 0.89, and one that
    /// reaches 1.2 at 1.44.
    /// </summary>
    private const float LeastHeight = 0.65f, HeadRoom = 0.24f;

    /// <summary>Holds the bars.</summary>
    public SceneObject ObjRoot = null!;

    /// <summary>For the board's own camp and for the other.</summary>
    public Sprite[] HpSprites = [];

    public Sprite[] AchromatopsiaHpSprites = [];
    public Mesh3DSprite SpriteHp = null!;
    public Mesh3DSprite SpriteShield = null!;
    public Mesh3DSprite SpriteMp = null!;
    public Mesh3DSprite SpriteBG = null!;
    public HudDecValueAnim DecHpBase = null!;
    public HudDecValueAnim DecCD = null!;
    public HudDividers Dividers = null!;

    /// <summary>Its children show one, two and three stars.</summary>
    public Transform StarPoint = null!;

    /// <summary>How much of the background's height is left without a mana bar.</summary>
    public float NoMpBGWidth = 0.55f;

    private Entity? _entity;
    private Skill? _skill;
    private uint _skillId;
    /// <summary>
    /// Null means that nothing has been drawn for this entity yet: the next ShowValues then writes
    /// every bar, and the trailing bar jumps instead of sliding.
    /// </summary>
    private UnitHudValues? _shown;

    /// <summary>How high above its place the bars of an entity stand: clear of its head, and still while it moves.</summary>
    public static float HeightOf(EntityPerformerCtrl view) =>
        Math.Max(LeastHeight,
            (view.Model?.GetComponent<ModelRenderer>()?.Model?.Bounds.Max.Y ?? 1) * view.FrameScale * view.PerformerSceneScale)
        + HeadRoom;

    public static UnitHud? Alloc(Entity entity)
    {
        Transform root = entity.PerformerCtrl.RootNode;
        UnitHud? hud = GameObjectPoolMgr.Alloc(Key, root)?.GetComponent<UnitHud>();
        // The layer has to be set before Initialize, which draws at once: HudDividers gives its
        // ticks the layer of its own object while drawing.
        hud?.SceneObject.SetLayerRecursively(root.SceneObject.Layer);
        hud?.Initialize(entity);
        return hud;
    }

    public static void Recycle(UnitHud? hud)
    {
        if (hud == null)
        {
            return;
        }

        // Without an entity LateUpdate returns early, so a pooled hud that is enabled again shows
        // nothing of its former piece before Initialize binds the new one.
        hud._entity = null;
        hud._skill = null;
        GameObjectPoolMgr.Recycle(hud.SceneObject);
    }

    public void RefreshDirection(Transform cameraTrans) => ObjRoot.Transform.Rotation = StarPoint.Rotation = cameraTrans.Rotation;

    public void ShowHeight(float height) => ObjRoot.Transform.LocalPosition = new Vector3(0, height, 0);

    public void ShowStars(int stars)
    {
        for (int i = 0; i < StarPoint.ChildCount; i++)
        {
            // Two stars switch on the child at index 1 alone; zero, or more stars than there are
            // children, leaves all of them off.
            StarPoint.GetChild(i).SceneObject.SetActive(i == stars - 1);
        }
    }

    public void ShowSide(EffectSide side, bool isColorBlind)
    {
        Sprite picture = (isColorBlind ? AchromatopsiaHpSprites : HpSprites)[side == EffectSide.Own ? 0 : 1];
        if (SpriteHp.Sprite == picture)
        {
            return;
        }

        SpriteHp.Sprite = picture;
        SpriteHp.Rebuild();
    }

    /// <summary>Lost health stays on a trailing bar for a moment.</summary>
    public void ShowValues(in UnitHudValues values, float hpPerDivision)
    {
        // Compares the figures by value. A different hpPerDivision alone redraws nothing; it takes
        // effect with the next change of the figures.
        if (_shown == values)
        {
            return;
        }

        ObjRoot.SetActive(values.Hp > 0);
        StarPoint.SceneObject.SetActive(values.Hp > 0);
        SpriteBG.SetValue(values.MaxMp > 0 ? 1 : NoMpBGWidth, false);
        SpriteHp.SetValue(values.HpFill, true);
        SpriteShield.SceneObject.SetActive(values.Shield > 0);
        SpriteShield.SetValue(values.ShieldFill, true);
        SpriteMp.SceneObject.SetActive(values.MaxMp > 0);
        SpriteMp.SetValue(values.MpFill, true);
        Dividers.Show(values.MaxHp, hpPerDivision, values.HpFill);
        // A drop from 0.8 to 0.6 moves the health bar at once, while the trailing bar slides down
        // behind it. A rise above the trailing bar lifts that immediately, or it would lag hidden
        // behind the health.
        if (_shown == null || values.HpFill > DecHpBase.Sprite.GetValue())
        {
            DecHpBase.SetValue(values.HpFill);
        }
        else
        {
            DecHpBase.FreshValue(values.HpFill);
        }

        _shown = values;
    }

    /// <summary>The bar fills while the skill cools down, and is empty again once it is full.</summary>
    public void ShowCooldown(int leftMs, int totalMs)
    {
        // With 2000 of 8000 ms left the bar heads for 0.75. At 0 ms left a partly filled bar still
        // runs on to 1; only the call after it has arrived there empties it.
        if (totalMs > 0 && (leftMs > 0 || DecCD.Sprite.GetValue() is > 0 and < 1))
        {
            DecCD.FreshValue(1 - (float)leftMs / totalMs);
        }
        else
        {
            DecCD.SetValue(0);
        }
    }

    public void LateUpdate()
    {
        if (_entity?.Unit is not { } unit)
        {
            return;
        }

        ShowHeight(HeightOf(_entity.PerformerCtrl));
        ShowSide(BattleEffect.SideOf(_entity), GameSettings.Instance.AchromatopsiaOn);
        var values = UnitHudValues.Of(unit);
        // A dead unit counts as having no health whatever its attribute says, which hides bars and
        // stars.
        ShowValues(unit.IsAlive ? values : values with { Hp = 0 }, FixedMath.FixToFloat(BattleConfig.Instance.HudHpValueUtil));
        // The cooldown is read only while the skill still belongs to this entity and has the id
        // found at binding.
        if (_skill?.Entity == _entity && _skill.Res.ResId == _skillId)
        {
            ShowCooldown(_skill.CdLeftTimeMs, _skill.TotalCdTimeMs);
        }
    }

    protected override void OnEnable()
    {
        _shown = null;
        HudManager.Add(this);
        LateUpdate();
    }

    protected override void OnDisable() => HudManager.Remove(this);

    private void Initialize(Entity entity)
    {
        ChessmanCardRes? card = ChessmanCardResManager.Instance.GetResByEntityId(entity.ResID);
        _skillId = card is { SkillRes: { } skill, IsPassiveSkill: false } ? skill.ResId : 0;
        _entity = entity;
        _skill = entity.Skill?.GetSkillById(_skillId);
        _shown = null;
        // Must come before LateUpdate: a partial fill left by the former piece would otherwise be
        // taken for a cooldown about to finish, and run to full.
        DecCD.SetValue(0);
        ShowStars(card?.Stars ?? 0);
        LateUpdate();
    }
}
