namespace Vexmoor.Simulation;

/// <summary>The settings files, by resource key.</summary>
public interface IRecordFiles
{
    /// <summary>Raised after new files have been moved into place.</summary>
    event Action Updated;

    /// <summary>The file's JSON text with every scramble undone; empty when there is no such file.</summary>
    string ReadText(string key);
}
