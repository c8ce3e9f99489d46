namespace Vexmoor.Client;

/// <summary>What kind of value a shader takes.</summary>
public enum MatPropertyType
{
    Float,
    Color,
    Vector,
}

public sealed class BecChangeMatPropertyMeta
{
    /// <summary>What kind of value it is.</summary>
    public MatPropertyType PropType;

    /// <summary>The value's name in the shader, such as _MainColor.</summary>
    public string PropertyKey = "";

    /// <summary>The value follows the curves over the buff's life; a buff without an end stays at their start.</summary>
    public bool Curve;

    /// <summary>The colour, without a curve.</summary>
    public Color ColorVal = Color.White;

    /// <summary>The number, without a curve.</summary>
    public float FloatVal;

    /// <summary>The vector, without a curve.</summary>
    public Vector4 VecVal;

    /// <summary>The colour over the buff's life.</summary>
    public Gradient ColorCurve = new();

    /// <summary>The number over the buff's life, or the first part of a vector.</summary>
    public AnimationCurve FloatCurve = new();

    /// <summary>The second part of a vector.</summary>
    public AnimationCurve FloatCurve1 = new();

    /// <summary>The third part.</summary>
    public AnimationCurve FloatCurve2 = new();

    /// <summary>The fourth part.</summary>
    public AnimationCurve FloatCurve3 = new();
}

/// <summary>Overrides one value of the owner's figure shaders, such as its tint.</summary>
[ResMeta(typeof(BecChangeMatPropertyMeta))]
public sealed class BecChangeMatProperty : BuffEffectCtrl<BecChangeMatProperty, BecChangeMatPropertyMeta>, IPresentationUpdator
{
    private static readonly PropertyBlock Values = new();

    private readonly List<Renderer> _renderers = [];

    public void UpdatePresentation(float deltaSeconds) =>
        Write(ValueAt(Buff.LifeTimeMs > 0 ? (float)Buff.LastTimeMs / Buff.LifeTimeMs : 0));

    protected override void OnInitModel()
    {
        View.Model!.GetComponentsInChildren(_renderers)
            .RemoveAll(static renderer => renderer.SharedMaterial?.Shader.Name.StartsWith("Character", StringComparison.Ordinal) != true);
        UpdatePresentation(0);
        if (Meta.Curve)
        {
            View.Art.AddPresentationUpdator(this);
        }
    }

    protected override void OnUninitModel()
    {
        View.Art.RemovePresentationUpdator(this);
        Write(null);
        _renderers.Clear();
    }

    private Vector4 ValueAt(float t) => (Meta.PropType, Meta.Curve) switch
    {
        (MatPropertyType.Float, false) => new Vector4(Meta.FloatVal),
        (MatPropertyType.Float, true) => new Vector4(Meta.FloatCurve.Evaluate(t)),
        (MatPropertyType.Color, false) => Meta.ColorVal.ToVector(),
        (MatPropertyType.Color, true) => Meta.ColorCurve.Evaluate(t).ToVector(),
        (_, false) => Meta.VecVal,
        _ => new Vector4(Meta.FloatCurve.Evaluate(t), Meta.FloatCurve1.Evaluate(t), Meta.FloatCurve2.Evaluate(t),
            Meta.FloatCurve3.Evaluate(t)),
    };

    /// <summary>None takes the value away. What others have overridden on the renderers stays.</summary>
    private void Write(Vector4? value)
    {
        foreach (Renderer renderer in _renderers)
        {
            renderer.GetPropertyBlock(Values);
            if (value is not { } set)
            {
                Values.Remove(Meta.PropertyKey);
            }
            else if (Meta.PropType == MatPropertyType.Float)
            {
                Values.SetFloat(Meta.PropertyKey, set.X);
            }
            else
            {
                Values.SetVector(Meta.PropertyKey, set);
            }

            renderer.SetPropertyBlock(Values);
        }
    }
}
