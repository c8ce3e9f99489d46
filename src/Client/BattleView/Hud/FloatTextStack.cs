namespace Vexmoor.Client;

/// <summary>The floating texts of one piece: at most three at once, and those that come in quick succession side by side.</summary>
internal sealed class FloatTextStack
{
    /// <summary>After this share of its life a text has risen out of the way.</summary>
    private const float ClearAfter = 0.7f;

    private static readonly Vector3[] Places = [new(0, 0, 0), new(0.5f, 0.15f, 0), new(-0.5f, 0.15f, 0)];

    private readonly (FloatText? Text, int Showing)[] _shown = new (FloatText?, int)[Places.Length];
    private readonly int[] _placeOf = new int[Places.Length];

    public void Add(string key, string text, Transform parent, Vector3 position)
    {
        int oldest = 0, takenPlaces = 0;
        for (int i = 0; i < _shown.Length; i++)
            oldest = ShareOfLife(i) > ShareOfLife(oldest) ? i : oldest;
        if (ShareOfLife(oldest) <= 1)
            _shown[oldest].Text!.End();
        for (int i = 0; i < _shown.Length; i++)
            takenPlaces |= ShareOfLife(i) < ClearAfter ? 1 << _placeOf[i] : 0;

        int place = BitOperations.TrailingZeroCount(~takenPlaces);
        Vector3 offset = HudManager.CameraNode?.TransformDirection(Places[place]) ?? Places[place];
        FloatText? added = FloatText.Begin(key, text, parent, position + offset);
        (_shown[oldest], _placeOf[oldest]) = ((added, added?.Showing ?? 0), place);
    }

    public void Clear() => Array.Clear(_shown);

    private float ShareOfLife(int index) =>
        _shown[index] is ({ IsAlive: true } text, var showing) && text.Showing == showing
            ? text.Age / text.FloatTime
            : float.PositiveInfinity;
}
