using System.Collections.Concurrent;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization.Metadata;

namespace Vexmoor.ContentBuilder;

/// <summary>
/// What one step reads, reports and makes; safe for several threads. Paths are relative to content/, with "/".
/// Nothing is written before the step has ended without an error.
/// </summary>
public sealed class BuildContext(string sourceFolder, string outputFolder)
{
    private static readonly string CacheFolder =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            "Vexmoor", "BuildCache");

    private static readonly JsonSerializerOptions Json = new(JsonSerializerOptions.Web) { RespectRequiredConstructorParameters = true };

    private readonly ConcurrentDictionary<string, HashSet<string>?> _knownNames = [];

    public string OutputFolder => outputFolder;

    public ConcurrentQueue<string> Errors { get; } = [];

    public ConcurrentQueue<string> Notices { get; } = [];

    internal ConcurrentDictionary<(string Name, string Kind), BundleItem> Items { get; } = [];

    internal ConcurrentDictionary<string, byte[]> Outputs { get; } = [];

    /// <summary>The bytes that <paramref name="write"/> writes.</summary>
    public static byte[] Bytes(Action<BinaryWriter> write)
    {
        var stream = new MemoryStream();
        using (var writer = new BinaryWriter(stream))
        {
            write(writer);
        }

        return stream.ToArray();
    }

    /// <summary>
    /// Remembers slow work across builds and checkouts. <paramref name="version"/> names the work and is changed
    /// with the code that does it; <paramref name="input"/> is everything else that the result depends on.
    /// </summary>
    public static byte[] Cached(string version, ReadOnlySpan<byte> input, Func<byte[]> make)
    {
        string path = Path.Combine(CacheFolder,
            Convert.ToHexStringLower(SHA256.HashData([.. Encoding.UTF8.GetBytes(version), 0, .. input])));
        if (File.Exists(path))
        {
            return File.ReadAllBytes(path);
        }

        byte[] made = make();
        SafeFile.Write(path, made);
        return made;
    }

    public string FullPath(string path) => Path.Combine(sourceFolder, path);

    /// <summary>The files in and below a folder, in a fixed order.</summary>
    public string[] Files(string folder, string pattern = "*") => !Directory.Exists(FullPath(folder))
        ? []
        : [.. Directory.GetFiles(FullPath(folder), pattern, SearchOption.AllDirectories)
            .Select(file => Path.GetRelativePath(sourceFolder, file).Replace('\\', '/'))
            .Order(StringComparer.Ordinal)];

    public byte[] ReadBytes(string path) =>
        File.Exists(FullPath(path)) ? File.ReadAllBytes(FullPath(path)) : throw new ContentException(path, 0, "The file is missing.");

    public string ReadText(string path) => Encoding.UTF8.GetString(ReadBytes(path)).TrimStart('\uFEFF');

    /// <summary>Reads a JSON file into a record whose members are named like its keys. An unknown or a missing key is an error.</summary>
    public T ReadJson<T>(string path)
    {
        string text = ReadText(path);
        try
        {
            RefuseUnknownKeys(JsonSerializer.Deserialize<JsonElement>(text), Json.GetTypeInfo(typeof(T)));
            return JsonSerializer.Deserialize<T>(text, Json) ?? throw new JsonException("The file is empty.");
        }
        catch (JsonException exception)
        {
            throw new ContentException(path, (int)(exception.LineNumber ?? -1) + 1, exception.Message);
        }
        catch (RecipeException fault)
        {
            throw new ContentException(path, RecipeException.LineOf(text, fault.Word), fault.Message);
        }
    }

    /// <summary>Fails the build once the step has ended. <see cref="Spelling.Unknown"/> words the message for a wrong name.</summary>
    public void Error(string file, int line, string message) => Errors.Enqueue(Describe(file, line, "error", message));

    public void Notice(string file, int line, string message) => Notices.Enqueue(Describe(file, line, "notice", message));

    /// <summary>Adds a built-in asset, which <c>Assets.Load&lt;T&gt;(name)</c> then finds.</summary>
    public void AddAsset<T>(string name, byte[] bytes)
        where T : Asset, IStoredAsset => AddAsset(typeof(T), name, bytes);

    public void AddAsset(Type kind, string name, byte[] bytes)
    {
        if (!Items.TryAdd((name.ToLowerInvariant(), kind.Name), new BundleItem(name, kind.Name, bytes)))
        {
            Error(name, 0, $"There are two of the {kind.Name} '{name}'. Rename one.");
        }
    }

    public void AddAsset<T>(string name, Action<BinaryWriter> write)
        where T : Asset, IStoredAsset => AddAsset<T>(name, Bytes(write));

    /// <summary>Adds a plain file at that path of the output folder.</summary>
    public void AddFile(string path, byte[] bytes) => Outputs[path] = bytes;

    /// <summary>Tells later steps all names of a kind ("text key"), for members marked <see cref="NamesAttribute"/>.</summary>
    public void AddNames(string kind, IEnumerable<string> names) =>
        AddFile(NamesFile(kind), Encoding.UTF8.GetBytes(string.Join('\n', names.Order(StringComparer.Ordinal))));

    /// <summary>None when no earlier step lists that kind.</summary>
    public IReadOnlySet<string>? KnownNames(string kind) => _knownNames.GetOrAdd(
        Path.Combine(outputFolder, NamesFile(kind)), path => File.Exists(path) ? [.. File.ReadAllLines(path)] : null);

    private static void RefuseUnknownKeys(JsonElement value, JsonTypeInfo type)
    {
        if (type is { Kind: JsonTypeInfoKind.Object, UnmappedMemberHandling: null })
        {
            var known = type.Properties.ToDictionary(member => member.Name, member => member.PropertyType);
            foreach (JsonProperty field in value.Only([.. known.Keys]).Fields())
            {
                RefuseUnknownKeys(field.Value, Json.GetTypeInfo(known[field.Name]));
            }
        }
        else if (type.Kind is JsonTypeInfoKind.Dictionary or JsonTypeInfoKind.Enumerable)
        {
            JsonTypeInfo item = Json.GetTypeInfo(type.Type.GetElementType() ?? type.Type.GenericTypeArguments[^1]);
            foreach (JsonElement each in type.Kind == JsonTypeInfoKind.Enumerable ? value.Items() : value.Fields().Select(field => field.Value))
            {
                RefuseUnknownKeys(each, item);
            }
        }
    }

    private static string NamesFile(string kind) => $".names/{kind}";

    private static string Describe(string file, int line, string severity, string message) =>
        $"content/{file}{(line > 0 ? $"({line})" : "")}: {severity}: {message}";
}
