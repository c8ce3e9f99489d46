using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Small changes of look that many screens make.</summary>
public static class UIUtility
{
    /// <summary>Colours every shadow and outline of the object.</summary>
    public static void SetOutlineColor(SceneObject? target, Color color)
    {
        foreach (Component component in target == null ? [] : target.Components)
        {
            (component as Shadow)?.Color = color;
        }
    }

    public static void SetOutlineColor(Component? target, Color color) => SetOutlineColor(target?.SceneObject, color);

    /// <summary>A record that has no such option is left as it is.</summary>
    public static void SetOption(int optIdx, ReadOnlySpan<LookOption> options)
    {
        foreach (LookOption option in options)
        {
            option.Choose(optIdx);
        }
    }

    /// <summary>Reads RRGGBB or RRGGBBAA.</summary>
    /// <exception cref="FormatException">The text is not hexadecimal.</exception>
    public static Color StringToColor(string colStr)
    {
        uint value = uint.Parse(colStr, NumberStyles.HexNumber, CultureInfo.InvariantCulture);
        return Color.FromRgba(colStr.Length < 7 ? value << 8 | 0xFF : value);
    }

    /// <summary>Shows or hides all objects of a template's list.</summary>
    public static void SetActive(this SceneObject?[] nodes, bool active)
    {
        foreach (SceneObject? node in nodes)
        {
            node?.SetActive(active);
        }
    }
}
