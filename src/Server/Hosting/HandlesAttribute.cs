namespace Vexmoor.Server;

/// <summary>
/// The handler of a request. It takes, in any order, what it needs of the sender's <see cref="Player"/>, the <see cref="Line"/> and the
/// request's body. It returns the answer's body, or nothing where that is empty or absent.
/// </summary>
[AttributeUsage(AttributeTargets.Method, AllowMultiple = true)]
public sealed class HandlesAttribute(CSMsgID id) : Attribute
{
    public CSMsgID Id => id;

    /// <summary>Also answered on a line that has not logged in; such a handler takes no player.</summary>
    public bool BeforeLogin { get; init; }
}
