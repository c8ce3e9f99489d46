/*
 * Gives tests of scene meshes a running application without a display, an orthographic camera, and
 * helpers that turn markup into components and meshes into comparable text. The application starts
 * in a field initializer, so before the base constructor runs, and is disposed last. Static
 * settings and shared materials are reset after each test because they would outlive it.
 */
namespace Vexmoor.Client.Tests;

/// <summary>A camera that sees 20 units around the origin, and ways to make objects and read their meshes.</summary>
public abstract class SceneSpriteTest : ClientTest
{
    private readonly IDisposable _application = Application.Start(new ApplicationOptions(DisplayMode.None, 1334, 750));

    protected SceneSpriteTest() =>
        Camera = Make<Camera>("<Camera orthographic='true' orthographicSize='20' position='0 0 -10' cullingMask='1'/>");

    protected Camera Camera { get; }

    /// <summary>The upper right quarter of its texture, with borders of 30 pixels.</summary>
    protected Sprite Picture { get; } = new(new Texture2D(200, 200), new Rect(100, 100, 100, 100)) { Border = new Edges(30, 30, 30, 30) };

    public override void Dispose()
    {
        SkeletonRenderer.FastMode = false;
        SharedSpriteMaterial.Clear();
        base.Dispose();
        _application.Dispose();
    }

    protected static T Make<T>(string xml)
        where T : class => new Template(MarkupXml.Parse(xml)).Instantiate().GetComponentInChildren<T>(includeInactive: true)!;

    /// <summary>An object with just that component, set as the attributes say.</summary>
    protected static T With<T>(string attributes = "")
        where T : class => Make<T>($"<Node><With.{typeof(T).Name} {attributes}/></Node>");

    /// <summary>
    /// Rebuild follows the setting of the sprite, so a test can read the mesh at once without
    /// running a frame.
    /// </summary>
    protected T WithPicture<T>(string attributes = "")
        where T : SpriteMesh
    {
        T made = With<T>(attributes);
        made.Sprite = Picture;
        made.Rebuild();
        return made;
    }

    /// <summary>
    /// Adding 0 turns a negative zero, which would print as -0, into 0. Rounding to four places
    /// keeps float noise out of the compared text.
    /// </summary>
    protected static string Text(IEnumerable<Vector2> points) =>
        string.Join(", ", points.Select(point => $"{MathF.Round(point.X, 4) + 0} {MathF.Round(point.Y, 4) + 0}"));

    protected static string Points(Mesh mesh) => Text(mesh.GetPositions().Select(point => point.XY));

    protected static Vertex[] VerticesOf(Mesh mesh) => mesh.GetVertices<Vertex>().ToArray();

    protected static string Uvs(Mesh mesh) => Text(VerticesOf(mesh).Select(vertex => vertex.Uv));

    protected static Vector4 ValueOf(Renderer renderer, string name)
    {
        var block = new PropertyBlock();
        renderer.GetPropertyBlock(block);
        return block.GetVector(name);
    }
}
