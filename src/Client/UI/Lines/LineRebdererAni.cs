using System.Runtime.InteropServices;

namespace Vexmoor.Client;

/// <summary>
/// A line that runs forward from its object, each point lagging behind the one before, waving and jittering: lightning, tendrils.
/// </summary>
public sealed class LineRebdererAni : Component, ILateUpdate
{
    /// <summary>The number of points.</summary>
    public int lengthOfLineRenderer = 20;

    /// <summary>How far the points jitter each way, along the line's own axes.</summary>
    public Vector3 SuiJi;

    /// <summary>How far the wave swings, along the line's own axes.</summary>
    public Vector3 PingPong;

    /// <summary>How fast a point follows, a second.</summary>
    public float GenSuiSpeed = 3;

    /// <summary>The speed of the wave.</summary>
    public float RaoDongSpeed = 0.1f;

    /// <summary>The line grows with its object.</summary>
    public bool Scale = true;

    /// <summary>The length of the line.</summary>
    public float DingDianJuli = 1;

    private readonly List<Vector3> _points = [];
    private LineRenderer? _line;

    public void LateUpdate()
    {
        if (_line is not { IsVisible: true } && !Transform.HasChanged)
        {
            return;
        }

        Transform.HasChanged = false;
        Refresh();
    }

    public void Refresh()
    {
        if (RaoDongSpeed == 0)
        {
            RaoDongSpeed = 0.001f;
        }

        lengthOfLineRenderer = Math.Max(0, lengthOfLineRenderer);
        float scale = Scale ? Transform.LocalToWorld.Z.AsVector3().Length() : 1;
        Vector3 step = Transform.Forward * DingDianJuli * scale / Math.Max(1, lengthOfLineRenderer - 1);
        Span<Vector3> points = Resize(step);
        var frame = Quaternion.FromTo(Vector3.UnitZ, step);
        float follow = Mathf.Clamp01(Time.Delta * GenSuiSpeed);
        for (int i = 1; i < points.Length; i++)
        {
            Vector3 wave = PingPong * (float)Math.Sin(i + Time.Now * RaoDongSpeed) * MathF.Min(1, scale) * scale;
            Vector3 jitter = SuiJi
                * new Vector3(EngineRandom.Range(-1f, 1f), EngineRandom.Range(-1f, 1f), EngineRandom.Range(-1f, 1f)) * scale;
            points[i] = Vector3.Lerp(points[i], points[i - 1] + step + frame.Rotate(wave), follow) + frame.Rotate(jitter);
        }
        _line?.SetPositions(points);
    }

    protected override void OnCreate()
    {
        _line = GetComponent<LineRenderer>();
        Refresh();
    }

    protected override void OnEnable()
    {
        _points.Clear();
        Transform.HasChanged = true;
    }

    /// <summary>A new line lies straight; points that are added later start at its tip.</summary>
    private Span<Vector3> Resize(Vector3 step)
    {
        bool isNew = _points.Count == 0;
        while (_points.Count < lengthOfLineRenderer)
        {
            _points.Add(isNew ? Transform.Position + step * _points.Count : _points[^1]);
        }

        CollectionsMarshal.SetCount(_points, lengthOfLineRenderer);
        if (_points.Count > 0)
        {
            _points[0] = Transform.Position;
        }

        return CollectionsMarshal.AsSpan(_points);
    }
}
