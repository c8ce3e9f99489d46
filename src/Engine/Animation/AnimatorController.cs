namespace Vexmoor.Engine;

public enum AnimatorParameterKind
{
    Bool,
    Int,
    Float,
    Trigger,
}

public sealed record AnimatorParameter(string Name, AnimatorParameterKind Kind, float Default = 0f);

/// <summary>A clip under a name. Its speed is multiplied by the parameter <c>SpeedParameter</c>, where it names one.</summary>
public sealed record AnimatorState(string Name, AnimationClip Clip, float Speed = 1f, string? SpeedParameter = null);

/// <summary>Holds when comparing the parameter with <c>Value</c> gives <c>Sign</c> (-1, 0, 1), or does not when <c>IsNegated</c>.</summary>
public readonly record struct AnimatorCondition(string Parameter, int Sign, float Value, bool IsNegated = false)
{
    /// <summary>For flags and triggers.</summary>
    public static AnimatorCondition Is(string parameter, bool value) => new(parameter, 0, 0f, IsNegated: value);
}

/// <summary>
/// Fades to <c>To</c> over <c>Seconds</c> once all conditions hold and the state has reached the normalised <c>ExitTime</c>.
/// Without <c>From</c> it leaves any other state.
/// </summary>
public sealed record AnimatorTransition(
    string? From, string To, AnimatorCondition[] Conditions, float? ExitTime = null, float Seconds = 0f);

/// <summary>States and their transitions, shared by all animators that use it. The first state is the default.</summary>
public sealed class AnimatorController(AnimatorState[] states, AnimatorParameter[] parameters, AnimatorTransition[] transitions)
    : Asset, IStoredAsset
{
    private readonly Dictionary<string, AnimatorState> _states = states.ToDictionary(state => state.Name);
    private readonly Dictionary<string, int> _parameters = parameters.Index().ToDictionary(entry => entry.Item.Name, entry => entry.Index);

    public AnimatorState[] States => states;

    public AnimatorParameter[] Parameters => parameters;

    public AnimatorTransition[] Transitions => transitions;

    public static Asset Read(BinaryReader reader) =>
        new ControllerReader((line, message) => Log.Error($"Animation controller, line {line}: {message}"))
            .Read(MarkupElement.Read(reader));

    public AnimatorState? FindState(string name) => _states.GetValueOrDefault(name);

    internal int IndexOf(string parameter) => _parameters.GetValueOrDefault(parameter, -1);
}
