using System.Reflection;
using System.Runtime.CompilerServices;

namespace Vexmoor.Client;

/// <summary>
/// Compiles the game's methods on a spare core, once. Each would else be compiled at its first call, and the first star-up or spell
/// calls a hundred new ones in one frame. Compiling runs no static constructor.
/// </summary>
internal static class CodeWarmup
{
    private const int FewestCores = 4;

    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    private static bool _hasBegun;

    public static void Begin()
    {
        if (_hasBegun || !Graphics.IsAvailable || Environment.ProcessorCount < FewestCores)
        {
            return;
        }

        _hasBegun = true;
        new Thread(static () => Guarded.Call(CompileAll)) { Name = nameof(CodeWarmup), IsBackground = true }.Start();
    }

    private static void CompileAll()
    {
        Assembly[] assemblies = [typeof(Graphics).Assembly, typeof(BattleContext).Assembly, typeof(CodeWarmup).Assembly];
        IEnumerable<MethodBase> methods = assemblies.SelectMany(assembly => assembly.GetTypes())
            .Where(type => !type.IsSubclassOf(typeof(Delegate)))
            .SelectMany(type => type.GetMembers(Declared).OfType<MethodBase>())
            .Where(method => !method.IsAbstract && !method.ContainsGenericParameters && method.GetMethodBody() != null);
        foreach (MethodBase method in methods)
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
    }
}
