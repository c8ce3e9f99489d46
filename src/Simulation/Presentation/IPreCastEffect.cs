namespace Vexmoor.Simulation;

/// <summary>The picture and sound of a skill's wind-up. Exactly one of the two calls ends it.</summary>
public interface IPreCastEffect
{
    /// <summary>Takes the picture away and stops the sound at once.</summary>
    void Remove();

    /// <summary>Lets the picture go after so many seconds; the sound plays out.</summary>
    void ReleaseAfter(float seconds);
}
