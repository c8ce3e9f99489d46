/*
 * Turns requests for effects and sounds into objects on one board. The public overloads translate
 * a config, a skill's metadata or a plain point into an EffectSpot, which says where the effect
 * hangs, how large it is and whom it belongs to, and pass it to the private Show. That one checks
 * Visible, creates the object and hands it to _effects with its lifetime; UpdatePresentation
 * advances that list in drawn frames and hiding the board clears it. Kept effects and auras are
 * built by their own classes but are given the same list.
 */
namespace Vexmoor.Client;

// Effects that play once. A hidden board shows none.
public sealed partial class BattleAreaArt
{
    /// <summary>
    /// Shared by passing effects, kept effects and auras, so that hiding the board can end them in
    /// one place.
    /// </summary>
    private readonly BoardEffects _effects = new();

    /// <summary>
    /// The cast is a precondition: the view has to be an EntityPerformerCtrl, or the call throws.
    /// PlaySound and PlayLineEffect also take other views and fall back to a position.
    /// </summary>
    public void ShowEffect(PlayEffectConfig? config, IEntityView performer) => ShowEffect(config, (EntityPerformerCtrl)performer, null);

    public void ShowEffect(PlayEffectConfig? config, IEntityView performer, long facing) =>
        ShowEffect(config, (EntityPerformerCtrl)performer, EntityPerformerCtrl.RotationOf(facing));

    public void ShowEffect(PlayEffectConfig? config, EntityPerformerCtrl ctrl, Quaternion? direction)
    {
        // Leaves before the spot is worked out, so a hidden board looks up no attach nodes.
        if (!Visible || config == null)
        {
            return;
        }

        EffectSpot spot = config.Attach
            ? EffectSpot.On(ctrl, config.AttachPos, config.Scale, ctrl.RootNode)
            : EffectSpot.Beside(ctrl, config.AttachPos, config.Scale);
        Show(config, spot with { Direction = direction });
    }

    /// <summary>Shows the effect on a model, or on any object, that has no entity.</summary>
    public void ShowEffect(PlayEffectConfig? config, Transform parentNode)
    {
        if (!Visible || config == null)
        {
            return;
        }

        // Falls back to the given transform when the model has no such node, so the effect still
        // appears.
        Transform node = RoleEntityPerformer.GetAttachNode(parentNode, config.AttachPos) ?? parentNode;
        float size = config.Scale == EffectScaleMode.Global ? node.WorldScale.X : 1;
        // An attached effect becomes a child of the node and moves with it. Otherwise it stays on
        // the board where the node is now, and in Global mode takes the node's size: a world scale
        // of 2 gives an effect of scale 2.
        Show(config, config.Attach
            ? new EffectSpot(node, default, EffectSpot.Inverse(size))
            : new EffectSpot(ArtRoot, node.Position - ArtRoot.Position, size));
    }

    public void ShowEffect(PlayEffectConfig? config, Vector3 pos)
    {
        if (config != null)
        {
            Show(config, new EffectSpot(ArtRoot, pos));
        }
    }

    /// <summary>Without a parent it stands in the board's own space. None when nothing is shown.</summary>
    public SceneObject? ShowEffect(string? resPath, float effectTime, Transform? parentNode, float scale = 1, Vector3 pos = default) =>
        Show(resPath, 0, new EffectSpot(parentNode ?? ArtRoot, pos, scale), effectTime);

    public void ShowEffect(FnPlayEffectMeta effect, Entity entity, uint skinId)
    {
        // GroundPos leaves the anchor out, so the effect stands at the entity's present position
        // and does not depend on its performer. Height and scale are turned into fixed-point
        // numbers, the form that EffectPlacement holds.
        var placement = new EffectPlacement
        {
            Anchor = effect.PosMode == EffectPosMode.GroundPos ? null : entity.PerformerCtrl,
            Attached = effect.PosMode == EffectPosMode.Attach,
            AttachPos = effect.AttachPos,
            Pos = entity.Trans.Pos,
            Height = FixedMath.FloatToFix(effect.HeightOffset),
            Scale = FixedMath.FloatToFix(effect.Scale),
            ScaleMode = effect.ScaleMode,
        };
        Show(effect.Res, skinId, EffectSpot.Of(placement, ArtRoot) with { Owner = entity }, effect.EffectTime);
    }

    public void PlayEffect(string resPath, in EffectPlacement placement, long? facing, float seconds)
    {
        Quaternion? direction = facing is { } angle ? EntityPerformerCtrl.RotationOf(angle) : null;
        SceneObject? effect = Show(resPath, 0, EffectSpot.Of(placement, ArtRoot) with { Direction = direction }, seconds);
        // Of the effects played here, just those with a direction and no anchor are bound to the
        // board's edge; an anchored one goes where its performer goes.
        if (effect != null && direction != null && placement.Anchor == null)
        {
            KeepOnBoard(effect);
        }
    }

    public void ShowLineEffect(FnPlayLineEffectMeta effect, IEntityView from, IEntityView to, uint skinId) =>
        PlayLineEffect(effect.Res, skinId, new(from, effect.AttachPos, default), new(to, effect.TgtAttachPos, default),
            FixedMath.One, effect.EffectTime);

    /// <summary>
    /// Each end is a performer's attach point or, without a performer, a fixed point in the board's
    /// coordinates.
    /// </summary>
    public void PlayLineEffect(string resPath, uint skinId, in LineEnd start, in LineEnd end, long scale, float seconds)
    {
        (EntityPerformerCtrl? from, EntityPerformerCtrl? to) = (start.Anchor as EntityPerformerCtrl, end.Anchor as EntityPerformerCtrl);
        // The start is local to ArtRoot, which is the line's parent, whereas the goal below is in
        // world space. Mixing the two would shift the line by the board's place in the scene.
        var spot = new EffectSpot(ArtRoot, from?.GetAttachPos(start.AttachPos) ?? start.Pos.ToVector3Xzy(), FixedMath.FixToFloat(scale));
        if (Show(resPath, skinId, spot with { Owner = from?.Entity, Other = to?.Entity }, seconds) is not { } line)
        {
            return;
        }

        Vector3 goal = to?.GetAttachGlobalPos(end.AttachPos) ?? ArtRoot.TransformPoint(end.Pos.ToVector3Xzy());
        line.GetComponent<EffectPlayer>()?.TargetPoint = goal;
        // An effect without a LineRenderer gets by with TargetPoint; a drawn line also needs its
        // two ends bound to the nodes so that it can follow them.
        if (line.GetComponentInChildren<LineRenderer>() != null)
        {
            BindLine(line, from?.GetAttachNode(start.AttachPos, from.RootNode), to?.GetAttachNode(end.AttachPos, to.RootNode), goal);
        }
    }

    public PreCastEffect ShowPreCastEffect(SkillPreCastEffectItem item, IEntityView performer, uint skinId)
    {
        var ctrl = (EntityPerformerCtrl)performer;
        EffectSpot spot = item.Attach
            ? EffectSpot.On(ctrl, item.AttachPos, EffectScaleMode.Default, ctrl.RootNode)
            : EffectSpot.Beside(ctrl, item.AttachPos, EffectScaleMode.Global);
        uint sound = PlaySound(item.AudioRes, performer, skinId);
        // A picture that has to vanish when the cast breaks gets no end of its own and lasts until
        // EndPreCastEffect. Otherwise ShowTime ends it.
        SceneObject? shown = Show(item.Res, skinId, spot, item.RemoveOnBreak ? float.PositiveInfinity : item.ShowTime);
        // On a hidden board shown is null and sound is 0, and the caller still gets a
        // PreCastEffect that it can hand back.
        return new PreCastEffect(_effects.TicketOf(shown), sound);
    }

    /// <summary>
    /// Ends the picture alone; a sound is stopped separately, by passing its handle to StopSound.
    /// </summary>
    public void EndPreCastEffect(PreCastEffect effect, float seconds) => _effects.EndAfter(effect.Picture, seconds);

    /// <summary>
    /// The call itself starts the load, so asking ahead of time warms the asset up, and asking
    /// again tells whether the load is still going on.
    /// </summary>
    public bool PrepareEffect(string resPath, uint skinId) =>
        !EngineResLoader.LoadAssetAsync<Template>(SkinUtility.GetSkinnedResPath(resPath, skinId)).IsLoading;

    public IEffectObject? CreateEffect(string resPath, uint skinId, in EffectPlacement placement, long? depthScale) =>
        KeptEffect.Create(resPath, skinId, placement, depthScale, ArtRoot, _effects);

    /// <summary>
    /// The spot carries just the place, as AuraView sets the scale to twice the radius: a reach of
    /// 3 gives a ring of scale 6.
    /// </summary>
    public IAuraView? ShowAura(string resPath, uint skinId, Vector2d pos, long radius, uint campId) =>
        ShowAura(resPath, skinId, new EffectSpot(ArtRoot, pos.ToVector3Xzy()), radius, campId);

    /// <summary>
    /// Answers the handle for StopSound, or 0 when the board is hidden or no path is given.
    /// </summary>
    public uint PlaySound(string? audioPath, IEntityView? performer, uint skinId = 0, float volume = 1,
        bool follow = false, bool loop = false)
    {
        if (!Visible || string.IsNullOrEmpty(audioPath))
        {
            return 0;
        }

        // Without a performer the sound is placed at the listener itself. The node is handed on
        // for following just when follow is set; otherwise the sound stays at the position taken
        // now.
        Transform node = (performer as EntityPerformerCtrl)?.RootNode ?? AudioManager.Instance.AudioListenerNode;
        return SkinUtility.PlaySound(audioPath, skinId, follow ? node : null, node.Position, loop, volume, AudioGroupType.Effect);
    }

    public void StopSound(uint handle) => AudioManager.Instance.StopSound(handle);

    internal IAuraView? ShowAura(string resPath, uint skinId, EffectSpot spot, long radius, uint campId) =>
        AuraView.Create(resPath, skinId, spot, radius, campId, _effects);

    /// <summary>Lets the effects that hang below an object which is about to go play out where they are.</summary>
    internal void TakeEffectsOff(Transform holder) => _effects.MoveOff(holder, ArtRoot);

    /// <summary>Frees an entity's node of an object: a passing effect plays out, anything else goes back to its pool.</summary>
    internal void TakeBack(SceneObject child)
    {
        // What MoveOff has taken over is still playing below ArtRoot, so it must not go back to
        // the pool here.
        if (!_effects.MoveOff(child.Transform, ArtRoot))
        {
            GameObjectPoolMgr.Recycle(child);
        }
    }

    /// <summary>Ends an effect that runs along the ground at the board's edge.</summary>
    private void KeepOnBoard(SceneObject effect)
    {
        // The field is a rectangle on the ground in world space: it starts at ArtRoot, the board's
        // corner, and its second axis is z.
        effect.GetComponent<EffectPlayer>()?.Field =
            new Rect(ArtRoot.Position.X, ArtRoot.Position.Z, BattleArea.AreaWidth, BattleArea.AreaHeight);
        if (effect.GetComponent<BattleEffect>() is { IsRail: true })
        {
            Transform rail = effect.Transform;
            // A rail is centred across the board, so a width of 8 puts it at x 4, whatever place
            // it was created at.
            rail.LocalPosition = rail.LocalPosition with { X = BattleArea.AreaWidth / 2f };
            // Snaps the heading to straight ahead or straight back: a forward z of 0.3 gives 0
            // degrees, one of -0.3 gives 180.
            rail.Rotation = Quaternion.Euler(0, rail.Forward.Z >= 0 ? 0 : 180, 0);
        }
    }

    private static void BindLine(SceneObject line, Transform? start, Transform? end, Vector3 goal)
    {
        // The line may already carry a binder, so both ends are set anew on each call. A node is
        // null where that end has no performer, and the point then describes the end.
        LineRendererBinder binder = line.GetOrAddComponent<LineRendererBinder>();
        binder.SetStart(line.Transform.Position);
        binder.SetStart(start);
        binder.SetEnd(goal);
        binder.SetEnd(end);
    }

    private void Show(PlayEffectConfig config, in EffectSpot spot)
    {
        Show(config.Res, 0, spot, config.EffectTime);
        // The sound does not depend on the picture having been created, so visibility is asked
        // again here.
        if (Visible && !string.IsNullOrEmpty(config.AudioRes))
        {
            SkinUtility.PlaySound(config.AudioRes, 0, spot.Parent.TransformPoint(spot.Position), false, 1);
        }
    }

    private SceneObject? Show(string? resPath, uint skinId, in EffectSpot spot, float seconds)
    {
        // The check comes first so that a hidden board creates nothing. A null answer also covers
        // a spot that yields no object.
        if (!Visible || spot.Create(resPath, skinId) is not { } shown)
        {
            return null;
        }

        // Registration is what gives the object an end; a lifetime of PositiveInfinity leaves that
        // to whoever ends it, or to the board being hidden.
        _effects.Add(shown, seconds);
        return shown;
    }
}
