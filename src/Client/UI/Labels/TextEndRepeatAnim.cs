namespace Vexmoor.Client;

/// <summary>Counts dots up at the end of the text on its object, again and again.</summary>
public sealed class TextEndRepeatAnim : Component
{
    public char EndChar = '.';
    public int MinDotCnt = 1;
    public int MaxDotCnt = 3;

    /// <summary>Seconds from one dot to the next.</summary>
    public float AnimRate = 0.5f;

    public void IncDot()
    {
        if (GetComponent<Text>() is not { } text)
        {
            return;
        }

        string words = text.Value.TrimEnd(EndChar);
        int dots = text.Value.Length - words.Length;
        text.Value = words + new string(EndChar, dots >= MaxDotCnt ? Math.Max(0, MinDotCnt) : dots + 1);
    }

    protected override void OnEnable() => InvokeRepeating(IncDot, AnimRate, AnimRate);

    protected override void OnDisable() => CancelInvoke();
}
