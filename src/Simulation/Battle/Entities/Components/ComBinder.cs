namespace Vexmoor.Simulation;

/// <summary>Follows a target chosen at run time; binding and releasing run the first effect whose filter accepts it.</summary>
[ResMeta(typeof(ResMetaBinder))]
public sealed class ComBinder : ComFollower
{
    private ResMetaBinder _meta;
    private BindConditionEffect _effect;

    public Entity Target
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
    public Vector2d PosOffset;

    /// <summary>The kind of the moves with which it follows.</summary>
    public TransformType Tt = TransformType.Lock;

    public bool Rotate;
    [FixedRad] public long AngleOffset;
    [FixedNumber] public long Anchor;
    public BindConditionEffect[] Effects = [];
}

public sealed class BindConditionEffect
{
    public TargetFilterRes[] Filter = [];
    public FunctionRes[] BindFn = [];
    public FunctionRes[] UnbindFn = [];
}
