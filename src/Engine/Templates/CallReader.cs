/*
 * Turns the text of an event attribute into calls stored on a signal. Bind splits it at
 * semicolons, and Read resolves each part against MethodsAbove, which lists candidates lazily from
 * the given object up to the root, so the nearest fitting method wins. Words become arguments
 * through the MemberReader; a part that fits no method throws a FormatException.
 */
using System.Reflection;

namespace Vexmoor.Engine;

/// <summary>Binds <c>onClick="Buy(2); Close()"</c> to public methods of the nearest components, here or above, that have them.</summary>
internal static class CallReader
{
    public static void Bind(SignalBase signal, string text, SceneObject from, MemberReader values)
    {
        string[] calls = text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);
        // The array is assigned only after all parts are read, so a faulty call leaves the signal
        // unchanged.
        signal.Authored = [.. signal.Authored, .. calls.Select(call => Read(call, signal.ValueType, from, values))];
    }

    private static AuthoredCall Read(string call, Type? valueType, SceneObject from, MemberReader values)
    {
        // "Buy(2)" gives the name Buy and the word 2; "Close()" and "Close" both give no words.
        string[] parts = call.TrimEnd(')').Split('(', 2, StringSplitOptions.TrimEntries);
        string[] words = parts is [_, { Length: > 0 } list] ? list.Split(',', StringSplitOptions.TrimEntries) : [];
        foreach ((Component target, MethodInfo method) in MethodsAbove(from).Where(candidate => candidate.Method.Name == parts[0]))
        {
            ParameterInfo[] parameters = method.GetParameters();
            if (parameters.Length == words.Length)
            {
                return new AuthoredCall(target, method,
                    [.. parameters.Zip(words, (parameter, word) => values.Read(parameter.ParameterType, word))]);
            }

            // With no words written, a lone parameter of the signal's value type fits too. Null
            // arguments set this apart from a call with an empty list.
            if (words is [] && parameters is [var only] && only.ParameterType == valueType)
            {
                return new AuthoredCall(target, method, Arguments: null);
            }
        }

        string[] names = [.. MethodsAbove(from).Select(candidate => candidate.Method.Name)];
        throw new FormatException(names.Contains(parts[0])
            ? $"'{parts[0]}' does not take {words.Length} values."
            : Spelling.Unknown("method", parts[0], names));
    }

    private static IEnumerable<(Component Target, MethodInfo Method)> MethodsAbove(SceneObject from)
    {
        for (Transform? node = from.Transform; node != null; node = node.Parent)
        {
            foreach (Component component in node.SceneObject.Components.ToArray())
            {
                foreach (MethodInfo method in component.GetType().GetMethods(BindingFlags.Public | BindingFlags.Instance))
                {
                    // Leaves out property and event accessors, and whatever Component itself or
                    // its bases declare.
                    if (!method.IsSpecialName && !method.IsGenericMethod && method.DeclaringType!.IsSubclassOf(typeof(Component)))
                    {
                        yield return (component, method);
                    }
                }
            }
        }
    }
}
