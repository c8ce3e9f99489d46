namespace Vexmoor.Simulation;

/// <summary>Components that a record must list before this one. Creation neither adds nor checks them.</summary>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class RequireComAttribute(params Type[] requireTypes) : Attribute
{
    public Type[] RequireTypes { get; } = requireTypes;
}
