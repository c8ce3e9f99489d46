using System.Diagnostics.CodeAnalysis;
using Google.Protobuf;

namespace Vexmoor.Server;

/// <summary>Ends a request: all that it did is undone, and the answer is the code.</summary>
public static class Refuse
{
    public static void If([DoesNotReturnIf(true)] bool isWrong, RESULT code = RESULT.FAIL)
    {
        if (isWrong)
        {
            throw new Refusal(code);
        }
    }

    public static void Unless([DoesNotReturnIf(false)] bool holds, RESULT code = RESULT.FAIL) => If(!holds, code);

    public static T IfMissing<T>(T? value, RESULT code = RESULT.FAIL) where T : class => value ?? throw new Refusal(code);
}

/// <param name="reason">For the operator's console; no client sees it.</param>
public sealed class Refusal(RESULT code, string? reason = null) : Exception(reason ?? $"Refused with {code}.")
{
    public RESULT Code => code;

    /// <summary>The answer's <c>ErrMsg</c>, which some screens show.</summary>
    public string Text { get; init; } = "";

    /// <summary>What failed, where nothing was refused.</summary>
    public Exception? Cause { get; init; }

    /// <summary>Only for a code that the client reads a body with: most callers take any body for a success.</summary>
    public IMessage? Body { get; init; }
}
