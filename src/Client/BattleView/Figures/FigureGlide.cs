namespace Vexmoor.Client;

/// <summary>The way of a figure that has changed its place, from where it stood before: a short, low hop.</summary>
internal struct FigureGlide
{
    private const float Seconds = 0.25f, HopPerUnit = 0.12f, HighestHop = 0.5f;

    private Vector3 _way;
    private float _secondsLeft;

    public FigureGlide(Vector3 from, Vector3 to)
    {
        _way = from - to;
        _secondsLeft = _way == Vector3.Zero ? 0 : Seconds;
    }

    public readonly bool IsOver => _secondsLeft <= 0;

    /// <summary>How far from its new place the figure is still to be shown.</summary>
    public readonly Vector3 Offset
    {
        get
        {
            if (IsOver)
            {
                return Vector3.Zero;
            }

            float left = _secondsLeft / Seconds;
            float hop = Math.Min(HighestHop, _way.Length() * HopPerUnit) * 4 * left * (1 - left);
            return _way * (left * left * (3 - 2 * left)) + Vector3.UnitY * hop;
        }
    }

    public void Advance(float seconds) => _secondsLeft = Math.Max(0, _secondsLeft - seconds);
}
