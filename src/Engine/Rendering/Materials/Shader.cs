namespace Vexmoor.Engine;

/// <summary>
/// A named pair of GLSL programs, from an embedded file "*.shader" (see <see cref="ShaderSource"/> for its form).
/// Each set of keywords is compiled when it is first drawn.
/// </summary>
public sealed class Shader
{
    private const string PlaceholderName = "Hidden/Missing";

    private static readonly Dictionary<string, Shader> ByName = [];
    private static readonly HashSet<string> ReportedMissing = [];

    private static bool _areBuiltInLoaded;

    private readonly Dictionary<ulong, ShaderProgram?> _programs = [];
    private readonly ShaderSource _source;
    private int _generation;

    private Shader(ShaderSource source) => _source = source;

    /// <summary>Values for every shader, where neither the draw, the material nor the camera has one.</summary>
    public static PropertyBlock Globals { get; } = new();

    public static IEnumerable<Shader> All
    {
        get
        {
            LoadBuiltIn();
            return ByName.Values;
        }
    }

    public string Name => _source.Name;

    public int RenderQueue => _source.RenderQueue;

    public RenderState State => _source.State;

    internal PropertyBlock Defaults => _source.Defaults;

    public static Shader? Find(string name)
    {
        LoadBuiltIn();
        return ByName.GetValueOrDefault(name);
    }

    /// <summary>The shader that a template names.</summary>
    public static Shader Parse(string name) => Find(name) ?? throw new FormatException(Spelling.Unknown("shader", name, ByName.Keys));

    public bool HasProperty(PropertyId name) => _source.Properties.Contains(name.Value);

    /// <summary>Compiles the material's variant ahead of its first draw. False, with the reason logged, when it does not compile.</summary>
    public bool Compile(Material material, bool forMesh) => Graphics.IsAvailable && Program(material, forMesh) is not null;

    internal static void LoadBuiltIn()
    {
        if (_areBuiltInLoaded)
        {
            return;
        }

        _areBuiltInLoaded = true;
        foreach (ShaderSource source in ShaderSource.ReadAll(typeof(Shader).Assembly))
        {
            ByName[source.Name] = new Shader(source);
        }
    }

    public static Shader FindOrPlaceholder(string name)
    {
        if (Find(name) is { } shader)
        {
            return shader;
        }

        if (ReportedMissing.Add(name))
        {
            Log.Error($"There is no shader '{name}'. There are: {string.Join(", ", ByName.Keys.Order())}.");
        }

        return ByName[PlaceholderName];
    }

    /// <summary>Makes the material's variant the current program and hands it its values; none when it does not compile.</summary>
    internal ShaderProgram? Use(Material material, bool forMesh, in ValueChain values)
    {
        ShaderProgram? program = Program(material, forMesh);
        program?.Use(values, Defaults);
        return program;
    }

    private ShaderProgram? Program(Material material, bool forMesh)
    {
        if (_generation != Graphics.Generation)
        {
            _programs.Clear();
            _generation = Graphics.Generation;
        }

        ulong automatic = (forMesh ? ShaderKeywords.Mesh : 0) | (Quality.MaximumShaderDetail < 200 ? ShaderKeywords.LowDetail : 0);
        ulong keywords = (material.Keywords | automatic) & _source.Keywords;
        if (!_programs.TryGetValue(keywords, out ShaderProgram? program))
        {
            _programs[keywords] = program = ShaderProgram.Compile(_source, ShaderKeywords.Defines(keywords));
        }

        return program;
    }
}
