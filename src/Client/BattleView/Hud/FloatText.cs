namespace Vexmoor.Client;

/// <summary>A short text that rises over the board, fades and goes back to its pool. It counts in real time.</summary>
public sealed class FloatText : Component, IHud, IUpdate
{
    private const int UsualCharacters = 8;

    /// <summary>Turned towards the camera.</summary>
    public Transform RotNode = null!;

    /// <summary>Moved by the motion.</summary>
    public Transform FloatNode = null!;

    /// <summary>All show the text; the first takes colour and fade.</summary>
    public Text[] Text = [];

    public float FloatTime = 1;

    /// <summary>Off: the template's own animation moves and fades it.</summary>
    public bool UseScriptAnim;

    public float OffsetX;
    public float OffsetY = 1;
    public AnimationCurve CurveY = new(new Keyframe(0, 0), new Keyframe(1, 1));

    /// <summary>Its size over its life.</summary>
    public AnimationCurve? CurveScale;

    /// <summary>Its last seconds, in which it fades.</summary>
    public float FadeTime = 0.5f;

    private double _startTime;
    private Color? _ownColor;

    /// <summary>Counts its showings, so that whoever keeps it can tell whether it still shows the same.</summary>
    public int Showing { get; private set; }

    public float Age => (float)(Time.Unscaled - _startTime);

    public bool IsFading => Age > FloatTime - FadeTime;

    public static FloatText? Begin(string text, Transform? parent, Vector3 pos, Color? color = null) =>
        Begin(FloatTexts.Taken, text, parent, pos, color);

    public static FloatText? Begin(string resPath, string text, Transform? parent, Vector3 pos, Color? color = null)
    {
        FloatText? shown = GameObjectPoolMgr.Alloc(resPath, parent, pos, Vector3.One, Quaternion.Identity)?.GetComponent<FloatText>();
        shown?.Begin(text, color);
        return shown;
    }

    /// <summary>Starts it anew; without a colour in that of its template.</summary>
    public void Begin(string text, Color? color = null)
    {
        _startTime = Time.Unscaled;
        FloatNode.LocalPosition = Vector3.Zero;
        Showing++;
        foreach (Text label in Text)
        {
            label.Value = text;
        }

        _ownColor ??= Text[0].Color;
        Text[0].Color = color ?? _ownColor.Value;
        Update();
    }

    public void End() => GameObjectPoolMgr.Recycle(SceneObject);

    public void RefreshDirection(Transform cameraTrans) => RotNode.Rotation = cameraTrans.Rotation;

    public void Update()
    {
        if (Age > FloatTime)
        {
            End();
            return;
        }

        if (!UseScriptAnim)
        {
            return;
        }

        float share = FloatTime > 0 ? Age / FloatTime : 1;
        FloatNode.LocalPosition = new Vector3(OffsetX * share, OffsetY * CurveY.Evaluate(share), 0);
        FloatNode.LocalScale = new Vector3(CurveScale?.Evaluate(share) ?? 1);
        Text[0].Alpha = FadeTime > 0 ? Mathf.Clamp01((FloatTime - Age) / FadeTime) : 1;
    }

    protected override void OnCreate()
    {
        _startTime = Time.Unscaled;
        foreach (Text label in Text)
        {
            label.Reserve(UsualCharacters);
        }
    }

    protected override void OnEnable() => HudManager.Add(this);

    protected override void OnDisable()
    {
        Showing++;
        HudManager.Remove(this);
    }
}
