namespace Vexmoor.Simulation;

/// <summary>Follows a target chosen at run time; binding and releasing run the first effect whose filter accepts it.</summary>
[ResMeta(typeof(ResMetaBinder))]
public sealed class ComBinder : ComFollower
{
    private ResMetaBinder _meta;
    private BindConditionEffect _effect;

    public Entity? Target
    {
        get => Leader;
        set
        {
            if (value == Leader)
            {
                return;
            }

            Unbind();
            if (value?.Trans != null && Entity.Initialized)
            {
                Bind(value);
            }
        }
    }

    protected override void OnInitialize(object resMeta, EntityCreateInfo createInfo) => _meta = (ResMetaBinder)resMeta;

    protected override void OnUninitialize() => Unbind();

    protected override void OnLeaderDestroy() => Unbind();

    private void Bind(Entity target)
    {
        LetGo(); // The last target's functions may have bound another.
        Follow(target, new Grip(_meta.PosOffset, _meta.Rotate, _meta.AngleOffset, _meta.Anchor, _meta.Tt));
        _effect = null;
        for (int i = 0; _effect == null && i < _meta.Effects.Length; i++)
        {
            if (TargetFilter.Check(_meta.Effects[i].Filter, BattleArea, Entity, target))
            {
                _effect = _meta.Effects[i];
            }
        }

        Function.ExecFunction(_effect?.BindFn, BattleArea, Entity, target);
    }

    private void Unbind()
    {
        if (Leader is not { } target)
        {
            return;
        }

        LetGo();
        Function.ExecFunction(_effect?.UnbindFn, BattleArea, Entity, target);
        Entity.Trans.HeightPos = 0;
    }
}

public sealed class ResMetaBinder
{
    /// <summary>How far beside its target it stands, in cells.</summary>
    public Vector2d PosOffset;

    /// <summary>The kind of the moves with which it follows.</summary>
    public TransformType Tt = TransformType.Lock;

    /// <summary>Turns the offset with the target and takes the target's angle once.</summary>
    public bool Rotate;

    /// <summary>Added to the target's angle when <see cref="Rotate"/> takes that over.</summary>
    [FixedRad] public long AngleOffset;

    /// <summary>The share of the target's body height at which it sits.</summary>
    [FixedNumber] public long Anchor;

    /// <summary>What binding and letting go bring. The first entry whose filters accept the target counts.</summary>
    public BindConditionEffect[] Effects = [];
}

/// <summary>What happens when a binder takes hold of a target and lets go.</summary>
public sealed class BindConditionEffect
{
    /// <summary>The target must pass all of these.</summary>
    public TargetFilterRes[] Filter = [];

    /// <summary>Run on the target when it is bound.</summary>
    public FunctionRes[] BindFn = [];

    /// <summary>Run on it when it is let go.</summary>
    public FunctionRes[] UnbindFn = [];
}
