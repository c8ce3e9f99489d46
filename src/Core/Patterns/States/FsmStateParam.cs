namespace Vexmoor.Core;

/// <summary>A state's name with its argument. Arguments compare by identity: two boxed numbers are never the same.</summary>
public record struct FsmStateParam(string? Name, object? Param)
{
    public static FsmStateParam Empty => default;

    public void Clear() => this = Empty;

    public readonly bool Equals(FsmStateParam other) => Name == other.Name && ReferenceEquals(Param, other.Param);

    public override readonly int GetHashCode() => HashCode.Combine(Name);
}
