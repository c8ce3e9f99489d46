namespace Vexmoor.Core;

/// <summary>Where below the data folder a family's record files lie.</summary>
public enum ResStorageType
{
    Resources,
    StreamingAssets,
    Editor,
}

/// <summary>Registers a family of records and names its files for editing tools; the game reads all records from one file.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class ResourceAttribute(string folderName, string suffix = ".bin", ResStorageType t = ResStorageType.Editor)
    : TypeRegisterAttribute
{
    /// <summary>The folder below which editing tools keep the records.</summary>
    public static string DataFolder { get; set; } = Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory);

    public string ResFolderName { get; } = folderName;

    public string Suffix { get; } = suffix;

    public ResStorageType StoregeType { get; } = t;

    public string GetResFolderPath() => StoregeType is ResStorageType.Resources or ResStorageType.StreamingAssets
        ? $"{DataFolder}/{StoregeType}/{ResFolderName}"
        : $"{DataFolder}/{ResFolderName}";

    public string GetResPath(string resName) => $"{GetResFolderPath()}/{resName}{Suffix}";
}
