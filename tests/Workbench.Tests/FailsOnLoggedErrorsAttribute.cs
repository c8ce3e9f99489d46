using System.Reflection;
using Xunit.Sdk;

namespace Vexmoor.Workbench.Tests;

/// <summary>For the tests that run the client or the server in this process: an error in the log fails the test that caused it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class FailsOnLoggedErrorsAttribute : BeforeAfterTestAttribute
{
    private LoggedErrors _errors = null!;

    public override void Before(MethodInfo methodUnderTest) => _errors = new LoggedErrors();

    public override void After(MethodInfo methodUnderTest)
    {
        _errors.Dispose();
        string[] logged = _errors.Take();
        Assert.True(logged is [], $"Errors were logged:\n{string.Join('\n', logged)}");
    }
}
