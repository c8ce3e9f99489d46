namespace Vexmoor.Simulation;

/// <summary>Something that moves the picture of a board in every drawn frame.</summary>
public interface IPresentationUpdator
{
    void UpdatePresentation(float deltaSeconds);
}
