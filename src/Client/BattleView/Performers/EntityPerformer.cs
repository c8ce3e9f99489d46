namespace Vexmoor.Client;

[Flags]
public enum PerformerFlag
{
    None = 0,

    /// <summary>The model ignores its entity's scale.</summary>
    NoScale = 1,
}

/// <summary>The model's side of an entity's picture; it sits on the root of the model's template.</summary>
public class EntityPerformer : Component
{
    public PerformerFlag Flag;

    private int _animPauseCnt;

    /// <summary>None while the model lies in its pool, lingers, or stands somewhere without an entity.</summary>
    public Entity? Entity { get; private set; }

    public virtual float BaseSceneScale => 1f;

    public virtual float SceneScale => 1f;

    /// <summary>Counted: every true wants a false.</summary>
    [Runtime]
    public bool AnimPause
    {
        get => _animPauseCnt > 0;
        set
        {
            _animPauseCnt += value ? 1 : -1;
            if (_animPauseCnt == (value ? 1 : 0))
            {
                OnAnimPause(value);
            }
        }
    }

    [Runtime]
    public int QualityLevel
    {
        get;
        set
        {
            if (value == field)
            {
                return;
            }

            field = value;
            OnQualityLevelChange();
        }
    } = -1;

    public void Initialize(Entity entity)
    {
        _animPauseCnt = 0;
        Entity = entity;
        OnInitialize();
    }

    public void Uninitialize()
    {
        OnUninitialize();
        Entity = null;
    }

    public virtual void UpdatePresentation()
    {
    }

    public virtual void Warmup()
    {
    }

    /// <summary>True when the model stays in the scene after its entity and sees to its own end.</summary>
    public virtual bool OnDetachEntity() => false;

    public virtual Transform? GetAttachNode(EffectAttachPos pos) => null;

    protected virtual void OnInitialize()
    {
    }

    protected virtual void OnUninitialize()
    {
    }

    protected virtual void OnAnimPause(bool pause)
    {
    }

    /// <summary>May come before <see cref="OnInitialize"/>.</summary>
    protected virtual void OnQualityLevelChange()
    {
    }
}
