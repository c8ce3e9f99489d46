namespace Vexmoor.ContentBuilder;

/// <summary>
/// Builds one kind of content. Implementing it is all the registration it needs. It runs again when its inputs,
/// an earlier step that it names, or the code changed; what takes long goes through <see cref="BuildContext.Cached"/>.
/// </summary>
public interface IContentStep
{
    /// <summary>Also names the bundle that holds the step's assets.</summary>
    string Name { get; }

    /// <summary>The files and folders under content/ that it reads.</summary>
    IReadOnlyList<string> Inputs { get; }

    /// <summary>The steps whose output it reads, through <see cref="Assets"/> or from the output folder.</summary>
    IReadOnlyList<string> After => [];

    void Build(BuildContext context);
}
