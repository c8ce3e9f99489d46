/*
 * Adds a file of two lines to the output, MatchSource's digest and then ClientSource's, so its
 * content changes when either digest does.
 */
using System.Text;

namespace Vexmoor.ContentBuilder;

/// <summary>Writes <see cref="ContentSource.FileName"/>.</summary>
public sealed class SourceStep : IContentStep
{
    public string Name => "source";

    public IReadOnlyList<string> Inputs => [];

    public bool ReadsClient => true;

    public void Build(BuildContext context) =>
        context.AddFile(ContentSource.FileName, Encoding.UTF8.GetBytes($"{MatchSource.Digest}\n{ClientSource.Digest}\n"));
}
