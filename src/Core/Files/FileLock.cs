namespace Vexmoor.Core;

/// <summary>A file that one process holds at a time. The system frees it when that process ends, even if it is killed.</summary>
public static class FileLock
{
    /// <summary>Null when another process holds it. The folder must be there.</summary>
    public static FileStream? Take(string path)
    {
        try
        {
            return new FileStream(path, FileMode.OpenOrCreate, FileAccess.Write, FileShare.None);
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
    }
}
