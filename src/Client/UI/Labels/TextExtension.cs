namespace Vexmoor.Client;

/// <summary>Fits plain text into a label.</summary>
public static class TextExtension
{
    /// <summary>
    /// Cuts the value two characters before the end of the room. A label whose overflow is "Ellipsis" shortens only what it draws.
    /// </summary>
    public static void SetTextWithEllipsis(this Text text, string value)
    {
        int visible = text.Measure(value, text.RectTransform.Rect.Size).VisibleCharacters;
        if (visible >= value.Length)
        {
            text.Value = value;
            return;
        }

        text.Value = Utility.Beginning(value, Math.Max(0, visible - 2)) + "…";
    }
}
