using System.Reflection;
using System.Text.RegularExpressions;

namespace Vexmoor.ContentBuilder;

/// <summary>Finds text keys that the client's code asks for but no text has.</summary>
public sealed partial class CodeKeysStep : IContentStep
{
    private const byte LoadString = 0x72, Call = 0x28, StringTable = 0x70;
    private const int InstructionLength = 5;

    private const BindingFlags Declared =
        BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    public string Name => "code keys";

    public IReadOnlyList<string> Inputs => [];

    public int Stage => 1;

    public bool ReadsClient => true;

    /// <summary>
    /// The literals shaped like "Feature_Name" in every method that looks a text up. One that begins a known key is taken for
    /// the start of a key that the code completes.
    /// </summary>
    public static IEnumerable<(string Key, MethodBase Method)> MissingKeys(IEnumerable<Type> types, IReadOnlyCollection<string> known) =>
        from type in types
        from method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared))
        let code = method.GetMethodBody()?.GetILAsByteArray() ?? []
        where Operands(code, Call).Any(token => IsLookUp(method.Module, token))
        from token in Operands(code, LoadString).Where(token => token >>> 24 == StringTable)
        let key = Resolve(() => method.Module.ResolveString(token))
        where key != null && KeyShape().IsMatch(key) && !known.Any(other => other.StartsWith(key, StringComparison.Ordinal))
        select (key, method);

    public void Build(BuildContext context)
    {
        string table = Path.Combine(context.OutputFolder, TableFile.Find("languageinfo")!.Path);
        IEnumerable<string> ofTables = Utility.LoadPbRes<LanguageInfo>(Utility.SafeReadAllBytes(table))?.Datas.Select(row => row.Key) ?? [];
        string[] known = [.. context.KnownNames(TextStep.KeyNames)!, .. ofTables];
        foreach ((string key, MethodBase method) in MissingKeys(typeof(Localization).Assembly.GetTypes(), known))
        {
            context.Error("texts/en", 0, $"{method.DeclaringType!.Name}.{method.Name}: {Spelling.Unknown("text key", key, known)}");
        }
    }

    // The code is not decoded, only searched; bytes that merely look like an instruction resolve to nothing.
    private static IEnumerable<int> Operands(byte[] code, byte operation) =>
        Enumerable.Range(0, Math.Max(code.Length - InstructionLength, 0))
            .Where(i => code[i] == operation)
            .Select(i => BitConverter.ToInt32(code, i + 1));

    private static bool IsLookUp(Module module, int token) => token >>> 24 is 0x06 or 0x0A
        && Resolve(() => module.ResolveMethod(token)) is { Name: nameof(Localization.GetText) or nameof(Localization.GetTextSimple) } callee
        && callee.DeclaringType == typeof(Localization);

    private static T? Resolve<T>(Func<T?> resolve)
        where T : class
    {
        try
        {
            return resolve();
        }
        catch (Exception exception) when (exception is ArgumentException or BadImageFormatException)
        {
            return null;
        }
    }

    [GeneratedRegex("^[A-Za-z][A-Za-z0-9]*_[A-Za-z0-9_]*$")]
    private static partial Regex KeyShape();
}
