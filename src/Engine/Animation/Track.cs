namespace Vexmoor.Engine;

/// <summary>A key frame: a time in seconds, a value, and the easing towards it.</summary>
public readonly record struct TrackKey(float Time, Vector4 Value, Ease Ease);

/// <summary>The keys of one field of the object at <c>path</c> below the animator; the empty path is the animator's own object.</summary>
public sealed class Track(string path, string fieldName, TrackKey[] keys)
{
    public string Path => path;

    public string Field => fieldName;

    public Vector4 Evaluate(float time)
    {
        for (int i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
            {
                return Vector4.Lerp(keys[i - 1].Value, keys[i].Value,
                    keys[i].Ease.At(Mathf.InverseLerp(keys[i - 1].Time, keys[i].Time, time)));
            }
        }
        return keys[^1].Value;
    }
}
