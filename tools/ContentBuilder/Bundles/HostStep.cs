namespace Vexmoor.ContentBuilder;

/// <summary>Copies the desktop host's answers to where it looks for them.</summary>
public sealed class HostStep : IContentStep
{
    public string Name => "host";

    public IReadOnlyList<string> Inputs => [DesktopHost.FileName];

    public void Build(BuildContext context) => context.AddFile(DesktopHost.FileName, context.ReadBytes(DesktopHost.FileName));
}
