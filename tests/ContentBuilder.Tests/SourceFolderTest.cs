using System.Text;

namespace Vexmoor.ContentBuilder.Tests;

/// <summary>A test that writes sources into a temporary folder and builds them there.</summary>
public abstract class SourceFolderTest : IDisposable
{
    private readonly StringWriter _report = new();

    /// <summary>The game's own built content.</summary>
    protected string GameContent { get; } = Assets.ContentFolder;

    protected string Sources { get; } = Directory.CreateTempSubdirectory("vexmoor-").FullName;

    protected string Output => Path.Combine(Sources, "out");

    /// <summary>All that the builds so far have said.</summary>
    protected string Report => _report.ToString();

    public virtual void Dispose()
    {
        Assets.ContentFolder = GameContent;
        Directory.Delete(Sources, recursive: true);
    }

    protected void Write(string path, string text) => SafeFile.Write(Path.Combine(Sources, path), Encoding.UTF8.GetBytes(text));

    protected bool Run(params IContentStep[] steps) => new Pipeline(Sources, Output, _report).Run(steps);
}
