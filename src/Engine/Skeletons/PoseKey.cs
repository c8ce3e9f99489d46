namespace Vexmoor.Engine;

/// <summary>
/// A value at a time, written "time value" or "time x y", and then perhaps the <see cref="Engine.Ease"/> of the way to it.
/// </summary>
public readonly record struct PoseKey(float Time, Vector2 Value, Ease Ease)
{
    public static PoseKey Parse(string text)
    {
        int last = text.LastIndexOf(' ') + 1;
        bool namesEase = last < text.Length && char.IsLetter(text[last]);
        float[] numbers = ValueParser.Numbers(namesEase ? text[..last] : text, 2, 3);
        return new PoseKey(numbers[0], new Vector2(numbers[1], numbers[^1]),
            namesEase ? ValueParser.Parse<Ease>(text[last..]) : Ease.InOutSine);
    }

    /// <summary>Level before the first key and after the last; there must be one.</summary>
    internal static Vector2 Sample(PoseKey[] keys, float time)
    {
        for (int i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
            {
                return Vector2.Lerp(keys[i - 1].Value, keys[i].Value,
                    keys[i].Ease.At(Mathf.InverseLerp(keys[i - 1].Time, keys[i].Time, time)));
            }
        }
        return keys[^1].Value;
    }
}

/// <summary>From when on a slot shows an attachment, written "time name"; without a name it shows nothing.</summary>
public readonly record struct AttachmentKey(float Time, string Name)
{
    public static AttachmentKey Parse(string text)
    {
        string[] words = text.Split(' ', 2);
        return new AttachmentKey(ValueParser.Parse<float>(words[0]), words.Length > 1 ? words[1] : "");
    }
}
