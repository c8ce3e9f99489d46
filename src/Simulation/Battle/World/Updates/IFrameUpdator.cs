namespace Vexmoor.Simulation;

/// <summary>Something with work in every frame of its board.</summary>
public interface IFrameUpdator
{
    void UpdateFrame();
}
