namespace Vexmoor.Engine;

/// <summary>Called once a frame after all updates, routines and animations.</summary>
public interface ILateUpdate
{
    void LateUpdate();
}
