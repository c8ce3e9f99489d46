namespace Vexmoor.Client;

/// <summary>Ties the effect on its object to the pieces that it is about, and plays the effect's sound.</summary>
public sealed class BattleEffect : Component, ILateUpdate, IWarmuppable
{
    private const float RushSeconds = 0.1f;

    /// <summary>
    /// Seconds until it strikes, when the damage is done as it begins. That part is rushed, so that both are seen as one.
    /// </summary>
    public float RunUp;

    /// <summary>As wide as the board: it stands across its row, wherever in the row it is placed.</summary>
    public bool IsRail;

    /// <summary>Heard when it is aimed; empty for none.</summary>
    public string Sound = "";

    private EffectPlayer _player = null!;
    private PoolObjectHandle<Entity> _source;
    private PoolObjectHandle<Entity> _target;

    /// <summary>Pieces of the board's own camp have the own colour, whoever watches.</summary>
    public static EffectSide SideOf(Entity entity) => entity.CampId == entity.BattleArea.CampId ? EffectSide.Own : EffectSide.Other;

    /// <summary>Call it for each effect object once it is in place. The effect plays on <paramref name="at"/>, towards the other.</summary>
    public static void Aim(SceneObject effect, Entity? at, Entity? other = null)
    {
        Tie(effect, at, other);
        if (effect.ActiveInHierarchy)
        {
            SkinUtility.PlaySound(effect.GetComponent<BattleEffect>()?.Sound, 0, effect.Transform.Position);
        }
    }

    /// <summary>Like <see cref="Aim"/>, for an effect that has been heard already.</summary>
    public static void Tie(SceneObject effect, Entity? at, Entity? other = null) =>
        effect.GetComponent<BattleEffect>()?.Begin(at, other == at ? null : other);

    /// <summary>Gives an effect object back to its pool; one that is still seen fades out first.</summary>
    public static void Release(SceneObject? effect)
    {
        if (effect?.GetComponent<EffectPlayer>() is not { IsPlaying: true, Effect: { } recipe } player)
        {
            GameObjectPoolMgr.Recycle(effect);
            return;
        }

        player.Stop();
        effect.Transform.SetParent(null, keepWorld: true);
        float fade = recipe.Timing.FadeOut > 0 ? recipe.Timing.FadeOut : recipe.Duration;
        AutoDestroyManager.Instance.Add(effect, recipe.Timing.Loops ? fade : recipe.Duration - player.State.Age);
    }

    public void Warmup() => Warmupper.WarmupAudio(Sound);

    // Each frame, because a piece may change its model or leave the board, and its model then serves another.
    public void LateUpdate()
    {
        if (RunUp > 0)
        {
            _player.Speed = Math.Clamp((RunUp - _player.State.Age) / Math.Max(Time.Delta, 1e-4f), 1, Math.Max(1, RunUp / RushSeconds));
        }

        _player.Source = FigureOf(_source.Value);
        _player.Target = FigureOf(_target.Value);
        if (_player.Target is { } target)
        {
            _player.TargetPoint = target.Position;
        }
    }

    protected override void OnCreate() => _player = GetComponent<EffectPlayer>()!;

    private static Transform? FigureOf(Entity? entity) => entity?.PerformerCtrl is { } view ? view.Model?.Transform ?? view.RootNode : null;

    private void Begin(Entity? at, Entity? other)
    {
        _player = GetComponent<EffectPlayer>()!;
        _player.Side = at == null ? EffectSide.Own : SideOf(at);
        _player.TargetPoint = null;

        // What was put on the ground stays there, even when its piece moves on.
        bool staysPut = at != null && other == null && _player.Effect?.Anchor == EffectNode.Foot
            && !Transform.IsChildOf(at.PerformerCtrl.RootNode);
        _source = at?.Unit == null || staysPut ? null : at;
        _target = other;
        if (at != null && Transform.LocalRotation.IsIdentity)
        {
            Transform.Rotation = at.PerformerCtrl.FrameRot;
        }

        LateUpdate();
    }
}
