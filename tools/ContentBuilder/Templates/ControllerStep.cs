/*
 * Runs each controller source through a ControllerReader, which reports faults with their line as
 * build errors, and stores the markup itself under the file's key, not what the reader made of it.
 */
namespace Vexmoor.ContentBuilder;

/// <summary>Checks and stores the animation controllers.</summary>
public sealed class ControllerStep : IContentStep
{
    public string Name => "controllers";

    public IReadOnlyList<string> Inputs => [Name];

    public bool ReadsClient => true;

    public void Build(BuildContext context)
    {
        foreach (MarkupFile file in MarkupFile.ReadAll(context, Name))
        {
            new ControllerReader((line, message) => context.Error(file.Path, line, message)).Read(file.Markup);
            context.AddAsset<AnimatorController>(file.Key, file.Markup.Write);
        }
    }
}
