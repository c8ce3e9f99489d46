using System.Reflection;

namespace Vexmoor.Workbench.Tests;

/// <summary>Stands in for any interface of the presentation and throws whenever it is told to do something.</summary>
public class FailingView : DispatchProxy
{
    private static int _questions;

    /// <summary>The interfaces in which a call has failed.</summary>
    public static HashSet<Type> Failed { get; } = [];

    // Most questions are answered, or the rules would never get hold of a view.
    protected override object? Invoke(MethodInfo? targetMethod, object?[]? args)
    {
        Type answer = targetMethod!.ReturnType;
        if ((answer == typeof(bool) || answer.IsInterface) && ++_questions % 7 != 0)
        {
            return answer.IsInterface ? Create(answer, typeof(FailingView)) : true;
        }

        Failed.Add(targetMethod.DeclaringType!);
        throw new InvalidOperationException(targetMethod.Name);
    }
}
