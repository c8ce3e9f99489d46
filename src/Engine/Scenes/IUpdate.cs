namespace Vexmoor.Engine;

/// <summary>Called once a frame while the component is active and enabled, in creation order, from the frame after its enabling.</summary>
public interface IUpdate
{
    void Update();
}
