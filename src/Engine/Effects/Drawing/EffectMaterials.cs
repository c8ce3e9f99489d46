namespace Vexmoor.Engine;

/// <summary>
/// The materials of effects, in their order: what lies on the ground, small meshes, shells, then all else from far to near.
/// </summary>
internal static class EffectMaterials
{
    private const string PictureShader = "Effect/Picture";
    private const string MeshShader = "Effect/Mesh";

    private static readonly Material[] Shells = Array.ConvertAll(Enum.GetValues<ShellKind>(), MakeShell);

    public static Material Flat { get; } = new(PictureShader) { RenderQueue = RenderQueues.LastSolid - 30 };

    public static Material SolidMesh { get; } = new(MeshShader) { RenderQueue = RenderQueues.LastSolid - 20 };

    public static Material FaintMesh { get; } =
        new(MeshShader) { RenderQueue = RenderQueues.LastSolid - 10, State = SolidMesh.State with { DepthWrite = false } };

    public static Material Standing { get; } = new(PictureShader);

    public static Material Shell(ShellKind kind) => Shells[(int)kind];

    public static void Compile()
    {
        SolidMesh.Shader.Compile(SolidMesh, forMesh: true);
        Standing.Shader.Compile(Standing, forMesh: false);
        Array.ForEach(Shells, static shell => shell.Shader.Compile(shell, forMesh: false));
    }

    // Each kind has a queue of its own: among the pictures, every shell would cut their draw call in two.
    private static Material MakeShell(ShellKind kind) =>
        new Material("Effect/Shell") { RenderQueue = RenderQueues.Transparent - 10 + (int)kind }
            .WithKeyword(kind.ToString().ToUpperInvariant());
}
