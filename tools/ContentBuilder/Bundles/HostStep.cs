namespace Vexmoor.ContentBuilder;

/// <summary>Copies the desktop host's answers, and the splash files that they name, to where the game looks for them.</summary>
public sealed class HostStep : IContentStep
{
    public string Name => "host";

    public IReadOnlyList<string> Inputs => [DesktopHost.FileName, InitState.Folder];

    public void Build(BuildContext context)
    {
        foreach (string file in context.Files(InitState.Folder).Prepend(DesktopHost.FileName))
        {
            context.AddFile(file, context.ReadBytes(file));
        }
    }
}
