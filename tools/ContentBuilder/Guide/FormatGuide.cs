namespace Vexmoor.ContentBuilder;

/// <summary>All that designers can write by name, read from the classes that their files are read into.</summary>
public static class FormatGuide
{
    /// <summary>The group of what stands in a file by itself.</summary>
    public const string Records = "record";

    /// <summary>The group of enumerations.</summary>
    public const string Choices = "choice";

    internal const string Parts = "part";

    /// <summary>Records first, then what they name, and last the parts and choices that come up in fields.</summary>
    public static IReadOnlyList<GuidePage> Pages { get; } =
    [
        .. RecordGuide.Read().Concat(RecipeGuide.Read())
            .OrderBy(page => page.Group switch { Records => 0, Parts => 2, Choices => 3, _ => 1 }),
    ];
}
