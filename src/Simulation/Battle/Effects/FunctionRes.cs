namespace Vexmoor.Simulation;

/// <summary>One entry of a function list.</summary>
[SerializableMeta(typeof(Function))]
public sealed class FunctionRes : SharedClassRes<Function>
{
    public Function? FnInstance => Instance;
}
