namespace Vexmoor.Client;

/// <summary>Marks an object with the part of a name that a developer looks for in the images below it.</summary>
public sealed class FindImage : Component
{
    public string m_FindIamgeNameContain = "";
}
