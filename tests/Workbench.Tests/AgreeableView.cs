using System.Reflection;

namespace Vexmoor.Workbench.Tests;

/// <summary>Stands in for any interface of the presentation: all is visible, and whatever is asked for is there.</summary>
public class AgreeableView : DispatchProxy
{
    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args) => targetMethod!.ReturnType switch
    {
        var type when type == typeof(bool) => true,
        var type when type == typeof(Vector2d) => new Vector2d(Random.Shared.Next(), Random.Shared.Next()),
        { IsInterface: true } type => Create(type, typeof(AgreeableView)),
        { IsValueType: true } type when type != typeof(void) => Activator.CreateInstance(type),
        _ => null,
    };
}
