namespace Vexmoor.Engine;

/// <summary>A trail along the path of its object. It starts empty whenever it is enabled.</summary>
public sealed class TrailRenderer : StripRenderer, ILateUpdate
{
    private const int Steps = 24;

    /// <summary>How many seconds of the path it shows.</summary>
    public float Seconds = 0.3f;

    private readonly PathHistory _path = new();
    private float _age;

    public void Clear()
    {
        _path.Clear();
        _age = 0;
    }

    public void LateUpdate() => _path.Add(_age += Time.Delta, Transform.Position, Seconds);

    protected override void OnEnable()
    {
        base.OnEnable();
        Clear();
    }

    private protected override void Trace(GrowingArray<Vector3> line)
    {
        // The object may have moved again after its late update.
        _path.Add(_age, Transform.Position, Seconds);
        Span<Vector3> points = line.Append(Steps + 1);
        for (int i = 0; i <= Steps; i++)
        {
            points[i] = _path.At(_age - (Seconds * i / Steps));
        }
    }
}
