namespace Vexmoor.Server;

/// <summary>A class that is kept for a player or for the world. Its public properties are saved; start its lists empty.</summary>
/// <param name="kind">Its name in the file, which must never change.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class StoredAttribute(string kind) : Attribute
{
    public string Kind => kind;
}
