using Google.Protobuf;

namespace Vexmoor.Client;

/// <summary>
/// One message that a server owns, and its copy on the disk, which counts only while it has the digest that the server names.
/// </summary>
public sealed class PbNetResHolder<T>(string fileName) where T : class, IMessage, new()
{
    private string _destMd5 = "";

    /// <summary>Stays while newer data is awaited.</summary>
    public T? Data { get; private set; }

    public bool NeedUpdate { get; private set; } = true;

    public string FilePath => $"{Folders.Persistent}/Pb/{fileName}.dat";

    /// <summary>Only the first digest is compared with the copy on the disk; a changed one always asks for new data.</summary>
    public void SetMd5(string md5)
    {
        if (md5 == _destMd5)
        {
            return;
        }

        bool isFirst = _destMd5 == "";
        _destMd5 = md5;
        NeedUpdate = !(isFirst && LoadFromCache());
    }

    public void SetData(T data)
    {
        Data = data;
        NeedUpdate = false;
        try
        {
            byte[] bytes = data.ToByteArray();
            ResUtility.XorEncode(bytes);
            SafeFile.Write(FilePath, bytes);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Error($"'{FilePath}' cannot be written, so the next start asks the server again. {fault.Message}");
        }
    }

    private bool LoadFromCache()
    {
        if (!File.Exists(FilePath))
        {
            return false;
        }

        try
        {
            byte[] bytes = File.ReadAllBytes(FilePath);
            ResUtility.XorEncode(bytes);
            if (Utility.GetMd5(bytes).ToLowerInvariant() != _destMd5)
            {
                return false;
            }

            Data = TableFile.Parse<T>(bytes, FilePath);
            return true;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            Log.Error($"'{FilePath}' cannot be read, so the server is asked. {fault.Message}");
            return false;
        }
    }
}
