namespace Vexmoor.Core;

/// <summary>Marks a field that holds the path of a file.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class AssetPathAttribute(string dir, string ext) : Attribute
{
    public string RootDir { get; } = dir;

    public string Extension { get; } = ext;
}
