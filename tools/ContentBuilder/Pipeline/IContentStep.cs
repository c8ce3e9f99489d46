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

    /// <summary>A step also comes after all steps of a lower stage: templates (1) may name any plain asset (0).</summary>
    int Stage => 0;

    /// <summary>Whether its result depends on Client's code, which changes far more often than the other projects'.</summary>
    bool ReadsClient => false;

    void Build(BuildContext context);
}
