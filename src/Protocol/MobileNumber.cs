using System.Text.RegularExpressions;

namespace Vexmoor.Protocol;

/// <summary>The phone numbers that can be bound to an account.</summary>
public static partial class MobileNumber
{
    public const int Length = 11;

    private const int MaskStart = 3;
    private const string Mask = "XXXX";

    [GeneratedRegex(@"^(13[0-9]|14[57]|15[0-35-9]|17[035-8]|18[0-9]|166|198|199)[0-9]{8}\z")]
    private static partial Regex Pattern { get; }

    public static bool IsValid(string number) => Pattern.IsMatch(number);

    /// <summary>Hides the fourth to seventh digit, wherever they occur. A number too short for that is not shown at all.</summary>
    public static string Masked(string number) =>
        number.Length < MaskStart + Mask.Length ? "" : number.Replace(number.Substring(MaskStart, Mask.Length), Mask);
}
