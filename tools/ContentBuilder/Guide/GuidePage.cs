namespace Vexmoor.ContentBuilder;

/// <summary>Something that designers write by its name, and what can stand in it.</summary>
/// <param name="Group">What it is one of; mostly the name of another page, whose fields can stand here too.</param>
/// <param name="Fields">Those of an enumeration are its choices.</param>
public sealed record GuidePage(string Name, string Group, string Summary, GuideField[] Fields)
{
    /// <summary>The first sentence of the summary.</summary>
    public string Gist => Summary.Split(". ")[0].TrimEnd('.');
}

/// <summary>One field as it is written.</summary>
/// <param name="Form">What kind of value it takes.</param>
/// <param name="Default">What holds when it is left out; empty for nothing.</param>
public sealed record GuideField(string Name, string Form, string Default, string Summary);
