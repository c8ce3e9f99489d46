using System.Globalization;

namespace Vexmoor.Client;

/// <summary>Writes a list of values into its texts. Surplus values and surplus texts are left alone.</summary>
[NeedsRect]
public sealed class UITextValueElement : Component
{
    public List<Text> Texts = [];

    public void SetValue(params ReadOnlySpan<object> args)
    {
        for (int i = 0; i < args.Length && i < Texts.Count; i++)
        {
            Texts[i].Value = Convert.ToString(args[i], CultureInfo.InvariantCulture)!;
        }
    }
}
