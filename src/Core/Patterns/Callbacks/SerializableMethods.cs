namespace Vexmoor.Core;

/// <summary>Several stored calls of one target or class.</summary>
public sealed class SerializableMethods
{
    public object? target;
    public string? typeName;
    public List<MethodInvokeInfo> methods = [];
}

public sealed class MethodInvokeInfo
{
    public string? MethodName;
    public bool Dynamic;
    public Arg[] Args = [];
}
