namespace Vexmoor.Core;

/// <summary>An object that counts how often it was retired, so that handles notice its reuse.</summary>
public interface IVersionObject
{
    uint PoolVersion { get; set; }
}
