namespace Vexmoor.Engine;

/// <summary>Something that many scene objects share: a picture, a mesh, a sound, a template.</summary>
public abstract class Asset : EngineObject
{
    /// <summary>Frees the graphics device's copy, if there is one. The next drawing makes another.</summary>
    internal virtual void ReleaseDevice()
    {
    }
}

/// <summary>An asset that bundles can hold. The content build writes what <see cref="Read"/> reads.</summary>
public interface IStoredAsset
{
    /// <summary>What a template shows in place of an asset that it names but that is missing.</summary>
    static virtual Asset? Placeholder => null;

    /// <summary>Runs on the main thread, also without graphics. The bundle gives the result its name.</summary>
    static abstract Asset Read(BinaryReader reader);
}
