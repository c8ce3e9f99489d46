/*
 * Ties a command class to its wire type, which FrameCommandHelper reads to find the class for
 * incoming data.
 */
using System.Reflection;

namespace Vexmoor.Simulation;

/// <summary>The wire type of a command class.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CommandTypeAttribute(SEQTYPE commandType) : Attribute
{
    /// <summary>
    /// Marks classes without the attribute, which FrameCommandHelper leaves out.
    /// </summary>
    public const SEQTYPE None = (SEQTYPE)(-1);

    public SEQTYPE CommandType { get; } = commandType;

    public static SEQTYPE Get(Type type) => type.GetCustomAttribute<CommandTypeAttribute>(true)?.CommandType ?? None;
}
